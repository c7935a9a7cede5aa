#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class ManualNewsManager;

/// Not built yet: what the player does with news opened by hand.
class ManualNewsInteraction : public Engine::Object {
public:
    Engine::Wired<ManualNewsManager> manualNewsManager;
};

}
