#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: the phone's side of playing-time limits.
class AntiAddictionPlugin : public Engine::Component {
public:
    static void Register();
};

}
