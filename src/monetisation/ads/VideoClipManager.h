#pragma once

#include "core/events/EventBus.h"
#include "monetisation/ads/RewardedAdData.h"

namespace Brenvik {
class BigQueryTracker;
}

namespace Brenvik::Velmora {

class VideoClipPlugin;

/// Has the phone load and show videos that players watch for a reward. It knows nothing of the rewards.
class VideoClipManager : public Engine::Object {
public:
    Engine::Wired<VideoClipPlugin> videoClipPlugin;
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<BigQueryTracker> bqTracker;

    Engine::CallbackList<bool> onVideoClipAvailabilityChange;
    /// Gets the result of every video until it is cleared or replaced, which it may do itself.
    Engine::Callback<const RewardedAdData&> videoClipCompletionCallback;

    /// A loaded video waits to be shown.
    virtual bool VideoReady() const { return videoReady; }
    virtual void SetVideoReady(bool value);

    virtual void Init();
    /// Each frame. While no video is ready, it asks for one as the network is back.
    void OnUpdate();
    virtual void LoadRewardedAd();
    /// Throws InvalidOperationError if no video is ready.
    virtual void ShowVideoClip();
    virtual void OnRewardedAdLoaded() { SetVideoReady(true); }
    virtual void OnRewardedAdClosed(const RewardedAdData& data);
    virtual void OnAppStartOrResume() { LoadRewardedAd(); }
    virtual void OnGridChange(Engine::Value) { LoadRewardedAd(); }

    /// Whether a video may be offered now at the place named `source`. A refusal is reported.
    virtual bool CheckAndReportVideoClipAvailability(const std::string& source);
    /// Records an analytics event, unless the last one had the same reason and no video was shown since.
    virtual void ReportVideoClipOpportunityMissReason(std::string_view reason, const std::string& source);

protected:
    /// Why no video can be shown now; empty if one can.
    std::string_view MissReason() const;

private:
    bool videoReady = false, wasOnline = true;
    std::string lastVideoClipOpportunityMissReason;
};

}
