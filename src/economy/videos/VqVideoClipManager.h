#pragma once

#include <array>
#include <map>

#include "core/config/ConfigListeners.h"
#include "economy/videos/RewardedVideoConfig.h"
#include "economy/videos/VideoFlow.h"
#include "engine/values/DateTime.h"
#include "monetisation/ads/VideoClipManager.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

struct RewardVideoCount {
    Engine::DateTime lastShowTime; // local
    int dailyCount = 0;
};

/// Rewarded videos with a daily cap and a cooldown for each flow, and one callback for whoever waits for a result.
/// States offer them by a `VideoOffer`.
class VqVideoClipManager : public VideoClipManager, public UpdateGridConfigListener {
public:
    // Keys of "ext"."rVC" in the remote configuration. They are not the names of flows.
    static constexpr const char* RandomRewardVideoId = "random-reward";
    static constexpr const char* SaveMeVideoId = "save-me";
    static constexpr const char* RaccoonsBoxVideoId = "raccoons-box";
    static constexpr const char* BuilderVideoId = "builder";
    static constexpr const char* GadgetVideoId = "instant-gadget";
    static constexpr const char* FreeBoxVideoId = "free-box";

    static constexpr const char* RewardVideoLastTimesKey = "reward-video-times";
    static constexpr const char* RewardVideoCountsKey = "reward-video-counts";
    /// For analytics of an offer before any video has run.
    static inline const RewardedAdData EmptyRewardedAdData{AdResult::Success, false, ""};

    Engine::Wired<VqBigQueryTracker> vqBqTracker;
    Engine::Wired<const RewardedVideoConfig> defaultVideoConfig;
    Engine::Wired<ConfigDispatcher> configDispatcher;

    void Init() override;
    void UpdateGridConfig(const Engine::Json& gridData) override;

    /// Throws ArgumentError if the source is no `VideoFlow`.
    bool CheckAndReportVideoClipAvailability(const std::string& source, bool sendEvent);
    bool CheckAndReportVideoClipAvailability(const std::string& source) override {
        return CheckAndReportVideoClipAvailability(source, true);
    }
    /// For a flow that the game itself refuses.
    void ReportCustomOpportunityMissReason(const std::string& reason, const std::string& source) {
        ReportVideoClipOpportunityMissReason(reason, source);
    }
    /// Counts a video against its cap, and starts its cooldown.
    void RewardVideoCompleted(RewardedVideoType type);

    // For `VideoOffer`.

    void SetVideoCompletionCallback(const std::string& videoOffer, const std::string& screenId,
                                    Engine::Callback<const RewardedAdData&> action);
    /// Ends the wait, and counts a video that has earned its reward. Those for free boxes aren't counted.
    void SettleVideo(const RewardedAdData& result);
    /// Takes the callback away. If there was one, a result that still comes is only reported to analytics.
    void ResetCallbackAndTrySetFailCallback();
    /// Calls the callback with that result and no reward, and leaves it set.
    virtual void ForceVideoCompletionCallbackCall(AdResult adResult);
    virtual bool ExistsVideoCompletionCallback() const { return bool(videoClipCompletionCallback); }

private:
    void SetDefaultData();
    void LoadFromPrefs();
    void SaveToPrefs() const;
    /// Why the cap or the cooldown refuses; empty if neither does. Begins a new day's count on the way.
    std::string_view CheckLimits(RewardedVideoType type);
    void VideoClipCallbackFailed(const RewardedAdData& data);

    std::map<RewardedVideoType, RewardedVideoData> rewardVideoDatas;
    std::array<RewardVideoCount, static_cast<size_t>(RewardedVideoType::Last)> rewardVideoCounts;
    std::string currentVideoOffer, currentScreenId;
};

}
