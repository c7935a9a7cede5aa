#pragma once

#include "economy/videos/VideoOffer.h"

namespace Brenvik::Velmora {

/// The video for a spin, which a state other than the wheel offers. Once it has been watched, the wheel opens.
class WheelVideo : public VideoOffer {
public:
    explicit WheelVideo(BaseGameState& state) : VideoOffer(state, VideoFlow::RandomReward) {}

    /// Without a video the player is told so. `report` hears how it ended, before the wheel opens.
    void WatchForSpin(bool isStarWheel, Engine::Callback<const RewardedAdData&> report);
};

}
