/*
 * Decides whether a rewarded video may be offered, counts the completed ones and keeps the
 * callback that waits for a result. Limits start from built-in values, which the remote grid may
 * override; counts and last times are saved as two parallel lists indexed by `RewardedVideoType`.
 * An offer is checked first, then `SetVideoCompletionCallback` remembers its name, and
 * `SettleVideo` uses that name to count the result. If the player leaves earlier, the callback is
 * swapped for one that only reports.
 */
#include "economy/videos/VqVideoClipManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/LastTime.h"
#include "engine/time/Clock.h"
#include "engine/values/Json.h"
#include "engine/values/Numbers.h"
#include "kinds/LiveEvents.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

RewardedVideoType TypeOfVideoFlow(const std::string& flow) {
    if (flow == VideoFlow::RandomReward) return RewardedVideoType::RandomReward;
    if (flow == VideoFlow::ContinueRun) return RewardedVideoType::SaveMe;
    if (flow == VideoFlow::RaccoonsBox) return RewardedVideoType::RaccoonBox;
    if (flow == VideoFlow::RepairMonument) return RewardedVideoType::Builder;
    if (flow == VideoFlow::FreeBox) return RewardedVideoType::FreeBox;
    if (flow == VideoFlow::InstantGadget) return RewardedVideoType::Gadget;
    if (flow == VideoFlow::NewMission) return RewardedVideoType::Mission;
    throw ArgumentError("Unsupported video flow: " + flow);
}

/// The score event's videos have no flow.
RewardedVideoType TypeOfVideoOffer(const std::string& offer) {
    return offer == ScoreEvent::Source ? RewardedVideoType::ScoreEvent : TypeOfVideoFlow(offer);
}

// Types without a remote key get an empty text and are meant to keep their built-in limits.
const char* RemoteKeyOfVideoType(RewardedVideoType type) {
    switch (type) {
    case RewardedVideoType::RandomReward:
        return VqVideoClipManager::RandomRewardVideoId;
    case RewardedVideoType::SaveMe:
        return VqVideoClipManager::SaveMeVideoId;
    case RewardedVideoType::RaccoonBox:
        return VqVideoClipManager::RaccoonsBoxVideoId;
    case RewardedVideoType::Builder:
        return VqVideoClipManager::BuilderVideoId;
    case RewardedVideoType::FreeBox:
        return VqVideoClipManager::FreeBoxVideoId;
    case RewardedVideoType::Gadget:
        return VqVideoClipManager::GadgetVideoId;
    default:
        return "";
    }
}

/// Forgets the videos of another day, and returns whether there were any.
bool BeginDay(RewardVideoCount& count, DateTime now) {
    // Any other date counts as a new day, even an earlier one after the clock was set back. The
    // last time is kept, so a cooldown begun at 23:50 still runs after midnight.
    if (count.dailyCount == 0 || count.lastShowTime.Date() == now.Date()) return false;
    count.dailyCount = 0;
    return true;
}

}

void VqVideoClipManager::Init() {
    VideoClipManager::Init();
    SetDefaultData();
    LoadFromPrefs();
    configDispatcher->AddGridListenerAndUpdate(this);
}

// Caps and cooldowns

void VqVideoClipManager::SetDefaultData() {
    rewardVideoDatas.clear();
    for (const RewardedVideoData& data : defaultVideoConfig->rewardedVideosDatas) rewardVideoDatas[data.type] = data;
}

void VqVideoClipManager::UpdateGridConfig(const Json& gridData) {
    // Starting from the defaults drops overrides that a newer grid no longer contains. Only types
    // with built-in limits can be overridden, since the loop runs over those.
    SetDefaultData();
    for (auto& [type, data] : rewardVideoDatas) {
        const Json entry = gridData["ext"]["rVC"][RemoteKeyOfVideoType(type)];
        if (!entry.IsObject()) continue;
        data.dailyCap = entry["dC"].AsInt();
        data.cooldownTime = entry["c"].AsInt();
    }
}

void VqVideoClipManager::LoadFromPrefs() {
    rewardVideoCounts.fill({});
    const auto times = UserPrefs::GetCollectionAsList(RewardVideoLastTimesKey);
    const auto counts = UserPrefs::GetCollectionAsList(RewardVideoCountsKey);
    if (times.empty() || counts.empty()) return;
    for (size_t i = 0; i < rewardVideoCounts.size(); ++i) {
        // Shorter lists leave the remaining types at their initial values, and an unreadable entry
        // falls back to the earliest time, or to a count of 0 below.
        if (i < times.size()) rewardVideoCounts[i].lastShowTime = DateTime::Parse(times[i]).value_or(DateTime::Least);
        if (i < counts.size()) rewardVideoCounts[i].dailyCount = ParseInt(counts[i]).value_or(0);
    }
}

void VqVideoClipManager::SaveToPrefs() const {
    std::vector<std::string> times, counts;
    for (const RewardVideoCount& count : rewardVideoCounts) {
        times.push_back(count.lastShowTime.ToText());
        counts.push_back(ToText(count.dailyCount));
    }
    UserPrefs::SetCollection(RewardVideoLastTimesKey, times);
    UserPrefs::SetCollection(RewardVideoCountsKey, counts);
}

// Returns the reason for a refusal, or an empty text if the video is allowed. A type without
// limits is always allowed.
std::string_view VqVideoClipManager::CheckLimits(RewardedVideoType type) {
    const auto found = rewardVideoDatas.find(type);
    if (found == rewardVideoDatas.end()) return "";
    const RewardedVideoData& limits = found->second;
    RewardVideoCount& count = rewardVideoCounts.at(static_cast<size_t>(type));
    const DateTime now = Clock::LocalNow();
    if (BeginDay(count, now)) SaveToPrefs();
    // With a cap of 3 the fourth video is refused, as the count is then 3. A cap of 0 refuses
    // every video, a negative one none.
    if (limits.dailyCap >= 0 && count.dailyCount >= limits.dailyCap) return "dailyCap exceeded";
    if (LastTime(count.lastShowTime).IsWithin(TimeSpan::FromMinutes(limits.cooldownTime), now))
        return "cooldown not yet done";
    return "";
}

bool VqVideoClipManager::CheckAndReportVideoClipAvailability(const std::string& source, bool sendEvent) {
    std::string_view reason = CheckLimits(TypeOfVideoFlow(source));
    // The limits go first, so their reason is the one reported even if there is no video either.
    if (reason.empty()) reason = MissReason();
    if (!reason.empty() && sendEvent) ReportVideoClipOpportunityMissReason(reason, source);
    return reason.empty();
}

void VqVideoClipManager::RewardVideoCompleted(RewardedVideoType type) {
    RewardVideoCount& count = rewardVideoCounts.at(static_cast<size_t>(type));
    const DateTime now = Clock::LocalNow();
    BeginDay(count, now); // the video may have begun before midnight
    count.lastShowTime = now;
    // Stops at the largest int instead of overflowing, which matters for types without a cap.
    if (count.dailyCount < std::numeric_limits<int>::max()) ++count.dailyCount;
    SaveToPrefs();
}

// The callback

void VqVideoClipManager::SetVideoCompletionCallback(const std::string& videoOffer, const std::string& screenId,
                                                    Callback<const RewardedAdData&> action) {
    videoClipCompletionCallback = std::move(action);
    currentVideoOffer = videoOffer;
    currentScreenId = screenId;
}

// Only a completed video is counted. After any other result the waiting callback is replaced, so a
// further result for the same video is reported but gives nothing.
void VqVideoClipManager::SettleVideo(const RewardedAdData& result) {
    if (!result.IsCompleted()) return ResetCallbackAndTrySetFailCallback();
    videoClipCompletionCallback = nullptr;
    const RewardedVideoType type = TypeOfVideoOffer(currentVideoOffer);
    if (type != RewardedVideoType::FreeBox) RewardVideoCompleted(type); // the box has a timer of its own
}

void VqVideoClipManager::ResetCallbackAndTrySetFailCallback() {
    // Swaps only a callback that is still waiting. After a settled video there is none, and
    // setting one here would make `ExistsVideoCompletionCallback` wait for a result that has
    // already come.
    if (videoClipCompletionCallback) videoClipCompletionCallback = {this, &VqVideoClipManager::VideoClipCallbackFailed};
}

void VqVideoClipManager::VideoClipCallbackFailed(const RewardedAdData& data) {
    vqBqTracker->ReportVideoOfferEvent(currentVideoOffer, VideoEventType::CALLBACK_FAIL, data, std::nullopt,
                                       currentScreenId);
    videoClipCompletionCallback = nullptr;
    currentScreenId.clear();
}

// Passes on a result made up here, so a timeout or a cancel is handled like an ad that closed
// without a reward.
void VqVideoClipManager::ForceVideoCompletionCallbackCall(AdResult adResult) {
    OnRewardedAdClosed({adResult, false, ""});
}

}
