#pragma once

#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// What a video is watched for. Counters are stored in this order.
enum class RewardedVideoType : int {
    RandomReward,
    SaveMe,
    RaccoonBox,
    Builder,
    FreeBox,
    Gadget,
    ScoreEvent,
    Mission,
    Last
};

struct RewardedVideoData {
    RewardedVideoType type = RewardedVideoType::RandomReward;
    int dailyCap = 0;     // completed videos a day; negative: any number
    int cooldownTime = 0; // minutes after a completed one
};

/// The types of video that have caps at all, with their built-in values.
struct RewardedVideoConfig {
    Engine::List<RewardedVideoData> rewardedVideosDatas;

    static void Register();
};

}
