#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class AgeGateManager;

/// Not built yet: the phone's side of the age and gender gates.
class GatePlugin : public Engine::Component {
public:
    Engine::Wired<AgeGateManager> ageGateManager;

    static void Register();
};

}
