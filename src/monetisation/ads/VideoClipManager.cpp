/*
 * Keeps track of whether a rewarded video is loaded, asks the plugin for one when a chance arises,
 * and hands the result of a closed one to whoever set the completion callback. A load request goes
 * out through `videoClipPlugin`, and readiness comes back separately through `SetVideoReady`,
 * which tells the listeners. Showing a video uses up that readiness.
 */
#include "monetisation/ads/VideoClipManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/platform/AppPlugin.h"
#include "core/util/Assert.h"
#include "monetisation/ads/VideoClipPlugin.h"

namespace Brenvik::Velmora {

void VideoClipManager::Init() {
    eventBus->AddListener(CommonEvent::GridChanged, this, &VideoClipManager::OnGridChange);
}

void VideoClipManager::SetVideoReady(bool value) {
    // The new value is stored before the listeners run, so they see it in `VideoReady()`. Setting
    // the same value again tells them nothing.
    if (std::exchange(videoReady, value) != value) onVideoClipAvailabilityChange(value);
}

void VideoClipManager::OnUpdate() {
    const bool isOnline = AppPlugin::IsNetworkAvailable();
    // Only a change of the network gets past this line. As `wasOnline` starts as true, a start
    // with the network up asks for nothing here.
    if (std::exchange(wasOnline, isOnline) == isOnline) return;
    if (isOnline && !videoReady) LoadRewardedAd();
}

void VideoClipManager::LoadRewardedAd() { videoClipPlugin->LoadRewardedAd(); }

void VideoClipManager::ShowVideoClip() {
    Assert::State(VideoReady(), "Video clip is not available");
    videoClipPlugin->ShowRewardedAd();
    SetVideoReady(false);
    lastVideoClipOpportunityMissReason.clear();
}

void VideoClipManager::OnRewardedAdClosed(const RewardedAdData& data) {
    const auto callback = videoClipCompletionCallback; // it replaces itself while it runs
    callback(data);
}

std::string_view VideoClipManager::MissReason() const {
    if (!AppPlugin::IsNetworkAvailable()) return "network not available";
    return VideoReady() ? "" : "no clip data";
}

bool VideoClipManager::CheckAndReportVideoClipAvailability(const std::string& source) {
    const std::string_view reason = MissReason();
    if (!reason.empty()) ReportVideoClipOpportunityMissReason(reason, source);
    return reason.empty();
}

void VideoClipManager::ReportVideoClipOpportunityMissReason(std::string_view reason, const std::string& source) {
    Assert::HasText(reason, "reason");
    Assert::HasText(source, "source");
    // The source isn't compared: "no clip data" at two places in a row is recorded once, with the
    // first place.
    if (reason == lastVideoClipOpportunityMissReason) return;
    lastVideoClipOpportunityMissReason = reason;
    bqTracker->CreateBuilder("ads", "video-opportunity-fail")->SetP1(source).SetP2(std::string(reason)).Add();
}

}
