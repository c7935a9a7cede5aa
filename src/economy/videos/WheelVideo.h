#pragma once

#include "economy/videos/VideoOffer.h"

namespace Brenvik::Velmora {

/// The video for a spin, which a state other than the wheel offers. Once it has been watched, the wheel opens.
class WheelVideo : public VideoOffer {
public:
    explicit WheelVideo(BaseGameState& state) : VideoOffer(state, VideoFlow::RandomReward, LateResult::GivesNothing) {}

    /// Without a video the player is told so. `report` hears how it ended, before the wheel opens. Analytics name the
    /// `source` of the first spin, if there is one.
    void WatchForSpin(bool isStarWheel, Engine::Callback<const RewardedAdData&> report,
                      const Engine::Value& source = {});
};

}
