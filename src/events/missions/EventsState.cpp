/*
 * Runs the mission screen: it turns button actions into runs, claims, coin swaps and videos, and
 * refreshes the list after claims, swaps and mission changes. Entering fills the screen and
 * subscribes to the missions manager, and leaving unsubscribes. Goals sent by buttons pass through
 * ActiveGoalOf before anything is paid. Leaving with back or close takes two steps, with an exit
 * animation between them.
 */
#include "events/missions/EventsState.h"

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/missions/ClaimMission.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/screens/EventsUIController.h"
#include "kinds/HomeStateData.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class HomeState;
class NoConnectionState;

using namespace Engine;

// The cast is to a reference, so a controller of another type throws std::bad_cast instead of
// giving null.
EventsUIController& EventsState::Screen() const { return dynamic_cast<EventsUIController&>(*uiController); }

void EventsState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    // Comes before Init, so that the screen is filled from the goals as this call leaves them.
    missions.TryResetRunningGoalProgress(nullptr);
    Screen().Init(Tag());
    missions.MarkEventsAsSeen();
    // Subscribed last, so the calls above cannot set off OnEventChanged while the state is still
    // entering.
    missions.onEventChanged.Add(this, &EventsState::OnEventChanged);
}

void EventsState::OnExit(BaseGameState*, Value) {
    gameStateManager->specialEventsManager->onEventChanged.Remove(this, &EventsState::OnEventChanged);
}

void EventsState::OnUpdate() {
    BaseGameState::OnUpdate();
    // When a reward is shown, the rest of this update is skipped, so the video timer and the cells
    // stand still. No reward is started while the screen is closing.
    if (!Screen().IsClosing() && ShowNextReward(*this)) return;
    // The timer starts at its limit of 3 seconds, so the first update that gets here refreshes the
    // offer at once, and later ones do so about every 3 seconds.
    now->timeSinceBoxesVideoCheck += Clock::FrameStep();
    if (now->timeSinceBoxesVideoCheck >= VideoCheckSeconds) {
        now->timeSinceBoxesVideoCheck = 0;
        Screen().RefreshVideoOffer();
    }
    Screen().UpdateCells();
}

void EventsState::OnEventChanged() {
    Screen().HardRefresh();
    Screen().StartAtLastCell();
    gameStateManager->specialEventsManager->MarkEventsAsSeen();
}

void EventsState::OnAction(GameAction gameAction, Value data) {
    VqGameStateManager& game = *gameStateManager;
    const bool closes = gameAction == GameAction::BackButton || gameAction == GameAction::Close;
    // A close whose data is true leaves immediately. It is tested before IsClosing, or it would be
    // dropped during the exit animation. A close without it starts that animation, and further
    // actions are then ignored.
    if (closes && data.GetOr(false)) {
        // Without an overlay there is no state below to fall back to, so home is entered instead.
        ChangeState(game.IsOverlayPresent() ? nullptr : game.Find<HomeState>());
        return;
    }
    if (Screen().IsClosing()) return;
    if (closes) return Screen().StartExitAnimation();

    switch (gameAction) {
    case GameAction::Go:
        return StartMissionRun();
    case GameAction::WatchVideo:
        return WatchVideo();
    case GameAction::Buy:
        if (const auto goal = ActiveGoalOf(data)) ConvertCoinToGems(*goal);
        return;
    case GameAction::Claim:
        // The goal is tested here whatever the button showed: progress 4 of 5 does nothing, and 5
        // of 5 is paid.
        if (const auto goal = ActiveGoalOf(data); goal && goal->IsGoalDone()) Claim(*goal);
        return;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

std::shared_ptr<GoalState> EventsState::ActiveGoalOf(const Value& data) const {
    const auto goal = data.Record<GoalState>();
    // Data without a goal gives null whichever way Contains answers.
    return gameStateManager->specialEventsManager->GetActiveGoals().Contains(goal) ? goal : nullptr;
}

void EventsState::StartMissionRun() {
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    const auto goal = missions.GetCurrentRunningGoal();
    if (!goal) return;
    // A refused start shows a notice, and no attempt is counted, saved or reported.
    if (!missions.CanStart(*goal)) {
        const NoConnectionData why{NoConnectionType::IsSpecialEvents};
        gameStateManager->Open<NoConnectionState>(std::make_shared<NoConnectionData>(why));
        return;
    }
    // RunnerSpecialEventController::StartRun follows the mission only if this is set, so it has to
    // be set before home opens the runner.
    missions.isPlayerInSpecialEventRunner = true;
    // Counted before the save and the report, so that both see the new number. At the largest int
    // it stays there instead of overflowing.
    goal->goalAttemptSeqNum = Engine::SaturatedSum(goal->goalAttemptSeqNum, 1);
    missions.SaveToPrefs(true);
    missions.SendSpecialEventBqEvent(SpecialEventBqType::Click, goal.get(), Tag(), 0);
    auto home = std::make_shared<HomeStateData>();
    home->scenario = HomeStateScenario::GoDirectlyToRunner;
    gameStateManager->Open<HomeState>(home);
}

void EventsState::Claim(const GoalState& goal) {
    VqGameStateManager& game = *gameStateManager;
    const auto box = ClaimMission(game, goal, Tag());
    Screen().HardRefresh();
    if (!box) return;
    // ClaimMission leaves this field for its caller, so it is filled in before the box state
    // opens.
    box->exitState = this;
    game.Open<BoxesRewardState>(box);
}

// The goal's number is the price and its reward the gain: with goalNumber 500 and rewardAmount 5,
// 500 coins become 5 gems. Too few coins end the call before anything changes.
void EventsState::ConvertCoinToGems(const GoalState& goal) {
    VqGameStateManager& game = *gameStateManager;
    if (!game.purchaseHelper->HasEnoughCoinsToSpend(goal.goalNumber)) return;
    const UserPrefs::OneSave oneSave;
    game.currencyManager->ConvertFromMission("coins", goal.goalNumber, "gems", goal.rewardAmount, "mission");
    // The changed balances have to be written to the prefs before Save is called.
    game.currencyManager->WriteChanges(false);
    UserPrefs::Save();
    game.rewardsManager->QueueReward(RewardItem(goal.rewardType, goal.rewardAmount, 1), "mission");
    Screen().HardRefresh();
}

// The video for an extra mission

void EventsState::WatchVideo() {
    // The click is reported even when no video can be watched.
    AddNewMissionVideoOfferEvent(VideoEventType::CLICK, nullptr);
    if (!missionVideo.IsAvailable()) return missionVideo.ExplainRefusal();
    missionVideo.Watch({this, &EventsState::VideoClipCompletionCallback});
}

void EventsState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    if (adData.result == AdResult::Error) AddNewMissionVideoOfferEvent(VideoEventType::FAIL, nullptr);
    if (adData.result == AdResult::Timeout) AddNewMissionVideoOfferEvent(VideoEventType::CALLBACK_FAIL, nullptr);
    if (!adData.IsCompleted()) return;
    // Unlocked before the report, which names the new goal, and before the save, which has to
    // include it.
    const auto goal = Screen().UnlockMission();
    AddNewMissionVideoOfferEvent(VideoEventType::COMPLETE, goal.get());
    gameStateManager->specialEventsManager->SaveToPrefs(true);
}

void EventsState::ReportVideoOfferShown(const GoalState& goal) {
    AddNewMissionVideoOfferEvent(VideoEventType::SHOW, &goal);
}

void EventsState::AddNewMissionVideoOfferEvent(VideoEventType type, const GoalState* goal) {
    Json details;
    // Clicks and failures pass no goal, so their details stay empty.
    if (goal) {
        details.Set("missionId", NameOf(goal->goalType));
        details.Set("thumbnail",
                    gameStateManager->specialEventsManager->AreGoalsAndRewardsHidden() ? "incognito" : "disclosed");
    }
    gameStateManager->bqTracker->AddVideoOfferEvent(type, VideoFlow::NewMission, std::nullopt, "", 1, std::nullopt,
                                                    Tag(), details, false);
}

}
