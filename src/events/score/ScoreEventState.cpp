/*
 * Runs the screen on which milestone rewards are claimed, either on entry or by an action, and
 * videos are watched. OnEnter ties the event to the UI controller, claims a reward passed as data
 * and picks the scroll position. Claim gives the reward through the event, and OnUpdate then
 * brings up what waits to be shown. The blocker in the visit's Progress keeps further claims out
 * while a reward or a video is pending.
 */
#include "events/score/ScoreEventState.h"

#include <cxxabi.h>

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/score/screen/ScoreEventUIController.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class HomeState;
class PurchaseBattlePassState;

using namespace Engine;

namespace {

/// "Brenvik.Velmora.HomeState"
std::string DottedClassName(const BaseGameState& state) {
    // typeid sees the actual class behind the reference. The demangled text is allocated with
    // malloc, hence std::free, and is null on failure, when the tag serves instead.
    const std::unique_ptr<char, void (*)(void*)> readable(
        abi::__cxa_demangle(typeid(state).name(), nullptr, nullptr, nullptr), std::free);
    std::string name = readable ? readable.get() : state.Tag();
    // In "Brenvik::Velmora::HomeState" this replaces at 7, then at 15, and ends when no "::" is
    // left.
    for (size_t at = name.find("::"); at != std::string::npos; at = name.find("::")) name.replace(at, 2, ".");
    return name;
}

}

ScoreEventManager& ScoreEventState::Event() const { return gameStateManager->liveOpsManager->GetScoreEventManager(); }

bool ScoreEventState::CanBeEntered() const { return Event().Configuration() != nullptr; }

void ScoreEventState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, data);
    ScoreEventManager& event = Event();
    event.SetForceScoreEventScreenOpen(false); // first, or an error below would bring the player back for ever
    event.UpdateMilestoneRewardsWithFallbackItems();
    // Must be set before the listener and Claim, as both can lead to ShowProgress. A controller of
    // another type throws std::bad_cast.
    now->scoreEventUiController = &dynamic_cast<ScoreEventUIController&>(*uiController);
    now->scoreEventUiController->Init(event);
    gameStateManager->eventBus->AddListener(GameEvent::ScoreEventPassBought, this, &ScoreEventState::OnPassBought);

    now->rewardSafetyBlocker = false;
    // Claim ignores null, so an entry without a reward passes through. It runs before the
    // scrolling, which then goes by the claims as they stand afterwards.
    Claim(data.Record<MilestoneReward>());
    now->scoreEventUiController->SetScrollToElement(GetScrollIndexToScrollTo(previousState));
    const auto entry = data.Record<ScoreEventData>();
    event.OnScreenEnterAnalytics(previousState ? DottedClassName(*previousState) : "", entry && entry->isAutoTriggered);
}

// A negative reached index means all milestones are done and leads to the last. With 30
// milestones, 7 reached and 3 the first claimable, a usual entry scrolls to 3, but a return from
// the game-over claim to 7.
int ScoreEventState::GetScrollIndexToScrollTo(const BaseGameState* previousState) const {
    const int reached = Event().GetCurrentMilestoneIndex();
    const int last = Event().Progress().MilestonesAmount();
    if (previousState && previousState->GameState() == GameStates::ScoreEventGameOverClaimRewards)
        return reached > 0 ? reached : last;
    const int claimable = Event().GetFirstPossibleClaimableMilestoneIndex(false);
    if (claimable > 0) return claimable;
    return reached >= 0 ? reached : last;
}

void ScoreEventState::OnUpdate() {
    BaseGameState::OnUpdate();
    // A reward that is brought up ends the frame's work, so the video timer stands still
    // meanwhile.
    if (ShowNextReward(*this)) return;
    now->timeSinceBoxesVideoCheck += Clock::FrameStep();
    // The timer starts at 3, so the first frame that gets here checks at once; later checks are at
    // least 3 seconds apart.
    if (now->timeSinceBoxesVideoCheck < VideoCheckSeconds) return;
    now->timeSinceBoxesVideoCheck = 0;
    now->scoreEventUiController->CheckVideoClipAvailability();
}

void ScoreEventState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    if (now->scoreEventUiController) now->scoreEventUiController->DeInit();
    // Needs the same event, object and method as in OnEnter, and runs even without a controller.
    gameStateManager->eventBus->RemoveListener(GameEvent::ScoreEventPassBought, this, &ScoreEventState::OnPassBought);
}

void ScoreEventState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        gameStateManager->Open<HomeState>();
        break;
    case GameAction::Buy:
        gameStateManager->Open<PurchaseBattlePassState>();
        break;
    case GameAction::Info:
        ProbabilityInfoState::OpenFor(*gameStateManager, ProbabilityInfoType::Boxes);
        break;
    case GameAction::JumpToTop:
        now->scoreEventUiController->JumpToTop();
        break;
    case GameAction::GoToNextBigMilestone:
        now->scoreEventUiController->JumpToNextBigMilestone();
        break;
    case GameAction::WatchVideo:
        WatchVideo(data.Record<MilestoneReward>());
        break;
    case GameAction::ClaimReward:
        Claim(data.Record<MilestoneReward>());
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void ScoreEventState::OnPassBought(Value) { now->scoreEventUiController->ShowProgress(); }

void ScoreEventState::Claim(const std::shared_ptr<MilestoneReward>& reward) {
    if (!reward || now->rewardSafetyBlocker) return;
    const bool isPremium = reward->IsPremium();
    // Asked before anything is given, because the steps below no longer check.
    if (!Event().IsRewardClaimable(reward->milestoneIndex, isPremium)) return;
    {
        const UserPrefs::OneSave oneSave; // the claim and all that it gives reach the disk together
        Event().Give(reward->rewardData, Event().Progress().id, Tag());
        Event().AddRewardToRewardsClaimed(*reward, isPremium, reward->rewardType == MilestoneRewardType::Fallback);
    }
    Event().ClaimRewardAnalytics(*reward, isPremium);
    // What the player had already isn't shown, and no screen opens that would lead back here.
    now->rewardSafetyBlocker = gameStateManager->rewardsManager->PeekNextReward() != nullptr;
    // With a reward waiting, the blocker is left for the next OnEnter to clear, and that entry
    // also rebuilds the line. Only when nothing waits must it be redrawn here.
    if (!now->rewardSafetyBlocker) now->scoreEventUiController->ShowProgress();
}

void ScoreEventState::WatchVideo(const std::shared_ptr<MilestoneReward>& reward) {
    if (!reward || !reward->canPickUpThisRewardViaVideo || !gameStateManager->videoClipManager->VideoReady()) return;
    // The blocker and the deal are set before Watch, so that even an answer during the call finds
    // the deal and leaves the blocker cleared.
    now->rewardSafetyBlocker = true;
    now->currentRewardDeal = reward;
    Event().GetScoreEventAnalytics().AddVideoOfferGenericEvent("object-click", reward->milestoneIndex, "");
    milestoneVideo.Watch({this, &ScoreEventState::VideoClipCompletionCallback});
}

// Takes the milestone from the deal that WatchVideo kept. Each result lifts the blocker, or a
// failed video would shut out later claims, but only a completed one is counted.
void ScoreEventState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    const int index = now->currentRewardDeal->milestoneIndex;
    const ScoreEventAnalytics& analytics = Event().GetScoreEventAnalytics();
    now->rewardSafetyBlocker = false;
    if (adData.IsCompleted()) {
        Event().AddVideoShownToCount(index);
        analytics.AddVideoOfferGenericEvent("complete", index, Tag());
    } else {
        const char* step = adData.result == AdResult::Timeout ? "callback-fail" : "fail";
        analytics.AddVideoOfferGenericEvent(step, index, Tag());
    }
}

}
