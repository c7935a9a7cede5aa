#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: the skin parts of a run, on its result.
class DMGameOverCurrencySkin : public Engine::Component {
public:
    void ShowBalance(int /*balance*/) {}
    void SetSkinPartFly(Engine::Transform& /*parent*/) {}
    void PlaySeqSkinFly(Engine::Callback<> /*onEnd*/) {}

    static void Register();
};

}
