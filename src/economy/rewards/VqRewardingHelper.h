#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class CharacterManager;
class RewardsManager;

/// Not built yet: turns the rewards of offers and shop items into the game's own.
class VqRewardingHelper : public Engine::Object {
public:
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<CharacterManager> characterManager;
};

}
