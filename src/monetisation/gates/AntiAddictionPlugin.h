#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// The phone's side of limits on playing time. It only says whether there are any; verdicts are logged, not passed on.
class AntiAddictionPlugin : public Engine::Component {
public:
    static inline bool isAntiAddictionSystemEnabled = false;

    static void OnStateTransition(int transition);
    void OnEnabledByNative(const std::string& text);
    void WhenDestroyed() override { isAntiAddictionSystemEnabled = false; }

    static void Register();
};

}
