#pragma once

#include "engine/drawing/Texture.h"

namespace Brenvik::Velmora {

/// Not built yet: one reward of the score event.
struct MilestoneReward {
    std::string title;
    Engine::Ref<Engine::Texture> iconTexture;

    /// Whether its amount is shown as "x3", and that amount.
    std::pair<bool, int> NeedsMultiplier() const { return {false, 0}; }
};

/// Not built yet: one stop on the score event's line.
struct ScoreEventMilestoneData {
    MilestoneReward freeReward;
    MilestoneReward premiumReward;
};

}
