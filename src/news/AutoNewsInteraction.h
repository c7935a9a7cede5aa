#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class VqAutoNewsManager;

/// Not built yet: what the player does with news that opened by themselves.
class AutoNewsInteraction : public Engine::Object {
public:
    Engine::Wired<VqAutoNewsManager> autoNewsManager;
};

}
