#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

enum class AdResult : int { Success, Timeout, Error };

/// How a video ended.
struct RewardedAdData {
    AdResult result = AdResult::Error;
    bool rewarded = false;
    std::string provider;
};

/// Not built yet: videos that players watch for a reward.
class VideoClipManager : public Engine::Object {
public:
    virtual void ShowVideoClip() {}
    bool VideoReady() const { return false; }

    Engine::CallbackList<bool> onVideoClipAvailabilityChange;
    Engine::Callback<const RewardedAdData&> videoClipCompletionCallback;
};

}
