/*
 * Records what happens in the score event as analytics events. The methods each fill one builder
 * from the tracker and finish with Add, and they put the event's id into the custom data as JSON.
 * Most values come from the caller; the video offer alone reads the id and the video counts from
 * the score event manager.
 */
#include "events/score/ScoreEventAnalytics.h"

#include "events/score/ScoreEventManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr const char* ScoreEventGroup = "score-event";

// For the id "abc" this gives an object with the single field "eventId" set to "abc", as text.
std::string EventIdData(const std::string& eventId) { return Json::Object({{"eventId", eventId}}).ToText(); }

}

void ScoreEventAnalytics::OnScoreEventStart(DateTime end, const std::string& eventId) const {
    tracker.CreateBuilder(ScoreEventGroup, "event-start", true)
        ->SetP2(end.ToText())
        .SetCustomData(EventIdData(eventId))
        .Add();
}

// The end is recorded as a reset in the group "gc", not in the score event's own group: P3 carries
// the score passed in and P4 is 0.
void ScoreEventAnalytics::OnScoreEventEnd(int score, const std::string& eventId) const {
    tracker.CreateBuilder("gc", "reset", true)
        ->SetP1("score")
        .SetP2("reset")
        .SetP3(score)
        .SetP4(0)
        .SetCustomData(EventIdData(eventId))
        .Add();
}

void ScoreEventAnalytics::OnScreenEnter(const std::string& eventId, const std::string& previousScreen, int score,
                                        bool isAuto) const {
    tracker.CreateBuilder(ScoreEventGroup, "screen-enter", true)
        ->SetP1(previousScreen)
        .SetP4(score)
        .SetP5(isAuto ? "auto" : "manual")
        .SetCustomData(EventIdData(eventId))
        .Add();
}

void ScoreEventAnalytics::AddRewardClaimed(const std::string& rewardId, bool isPremium, int milestoneIndex, int amount,
                                           bool hasPass, const std::string& eventId) const {
    // A free reward is recorded as "free" with or without the pass. A premium one is "premium" for
    // an owner of the pass and "hybrid" for a player without it.
    const char* premiumTrack = hasPass ? "premium" : "hybrid";
    tracker.CreateBuilder(ScoreEventGroup, "claim-reward", true)
        ->SetP1(rewardId)
        .SetP2(isPremium ? premiumTrack : "free")
        .SetP3(milestoneIndex)
        .SetP4(amount)
        .SetP5(hasPass ? "true" : "false")
        .SetCustomData(EventIdData(eventId))
        .Add();
}

void ScoreEventAnalytics::AddVideoOfferGenericEvent(const std::string& step, int milestoneIndex,
                                                    const std::string& screen) const {
    // The counts are those at the moment of the call, so whether it comes before or after a change
    // of the progress decides which "videosLeft" is recorded.
    const ScoreEventProgressData& progress = scoreEventManager.Progress();
    const Json data =
        Json::Object({{"eventId", progress.id},
                      {"milestoneId", std::to_string(milestoneIndex)},
                      {"videosNeeded", std::to_string(scoreEventManager.GetVideosNeededForIndex(milestoneIndex))},
                      {"videosLeft", std::to_string(progress.GetVideosLeftForIndex(milestoneIndex))}});
    tracker.CreateBuilder("video-offers", step, true)
        ->SetP2("premium-milestone")
        .SetP5(screen.empty() ? gameStateManager.CurrentState()->Tag() : screen)
        .SetCustomData(data.ToText())
        .Add();
}

}
