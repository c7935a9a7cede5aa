#pragma once

#include "monetisation/ads/VideoClipManager.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class DefaultGridConfiguration;
class VideoClipPlugin;
class VqBigQueryTracker;
class VqEventBus;

enum class RewardedVideoType : int { RandomReward, SaveMe, Gadget = 5 };

/// Not built yet: knows who waits for the result of a video.
class VqVideoClipManager : public VideoClipManager {
public:
    Engine::Wired<VideoClipPlugin> videoClipPlugin;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<DefaultGridConfiguration> defaultGridConfiguration;

    void Init() {}
    void OnAppStartOrResume() {}

    virtual bool ExistsVideoCompletionCallback() const { return false; }
    virtual void ForceVideoCompletionCallbackCall([[maybe_unused]] AdResult adResult) {}

    bool CheckAndReportVideoClipAvailability(const std::string& /*offerName*/, bool /*report*/ = true) { return false; }
    void SetVideoCompletionCallback(const std::string& /*offerName*/, const std::string& /*screenId*/,
                                    Engine::Callback<const RewardedAdData&>) {}
    void ResetCallbackAndTrySetFailCallback() {}
    void RewardVideoCompleted(RewardedVideoType) {}
};

}
