/*
 * Leads missions from the tables to their reward and counts their progress. Init restores the
 * stored state and subscribes to news, and the arrival of both tables starts the generator.
 * Between runs OnUpdate calls RefreshEvents, which removes, draws and activates missions, and
 * InitNewGoal gives each activated one its goal. A mission is spread over the state, goal and
 * new-events controllers, tied together by its goal type, so whoever removes one must clear all
 * three. Changes go to the prefs before listeners hear of them.
 */
#include "events/missions/SpecialEventsManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/config/GridManager.h"
#include "core/config/ItemConfig.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxType.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/items/DownloadedTable.h"
#include "economy/purchases/PurchaseHelper.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/missions/MissionTime.h"
#include "events/missions/tables/NameTables.h"
#include "events/missions/tables/SpecialEventsRewardsConfig.h"
#include "events/missions/tables/SpecialEventsWorldsData.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "kinds/BuilderEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"
#include "user/progress/BuilderStateLogic.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// Plain raccoons dress up for the seasons, and their goal calls them by their costume.
std::string TryAdjustGoalL10nForSeasonalConfig(const GoalState& goal, SeasonalConfigType season) {
    switch (season) {
    case SeasonalConfigType::ChineseNewYear:
        return goal.oneRun ? "event.goal_55" : "event.goal_52";
    case SeasonalConfigType::Christmas:
        return goal.oneRun ? "event.goal_54" : "event.goal_51";
    case SeasonalConfigType::Halloween:
        return "event.goal_49";
    default:
        return goal.goalL10N;
    }
}

void AddGoalProgress(GoalState& goal, int amount) {
    // Adds in 64 bits and then clamps, so the sum can't wrap around: 2147483600 plus 100 stays at
    // 2147483647.
    goal.progress = static_cast<int>(std::clamp<int64_t>(int64_t(goal.progress) + amount, INT_MIN, INT_MAX));
}

/// The table that `parse` fills, or `fallback` if it throws.
template <class Config, class Parse>
std::shared_ptr<const Config> ParseMissionTable(const ItemConfig& table, const Config& fallback,
                                                VqBigQueryTracker& tracker, Parse parse) {
    // Each table is a new object that replaces the old one. The state controller shares the old
    // one and can go on reading it until InitSpecialEventsGenerator hands over the new.
    auto config = std::make_shared<Config>();
    if (TryReadTable(table, tracker, [&] { parse(*config); })) return std::make_shared<Config>(fallback);
    config->Init();
    return config;
}

}

void SpecialEventsManager::Init() {
    // Drawing a mission reads its texts and stages through this pointer, so it is set before
    // anything can be drawn.
    stateController.specialEventsGoalsData = specialEventsGoalsData;
    season = SeasonOf(configDispatcher->gridManager->JsonData()); // the first goal's text goes by it
    // Comes before the subscriptions, so that the first news already meets the restored missions
    // and goals.
    LoadFromPrefs();
    BuilderEvents::onAttractionUpgradeStart.Add(this, &SpecialEventsManager::FilterAttractionEvents);
    VqEventBus::onSeasonalTokenEventChanged.Add(this, &SpecialEventsManager::TryRemoveInvalidTokenEventGoals);
    reminderManager->AddNotificationSchedulerListener(this);
    configDispatcher->AddGridListenerAndUpdate(this);
    // Goals come before rewards because OnUpdate takes the presence of the rewards table as the
    // sign that everything has started.
    configDispatcher->AddItemConfigListenerAndUpdate(this, GoalsTable);
    configDispatcher->AddItemConfigListenerAndUpdate(this, RewardsTable);
}

// Storage

void SpecialEventsManager::LoadFromPrefs() {
    goalController.LoadFromPrefs();
    stateController.LoadFromPrefs();
    newEventsController.LoadFromPrefs();
    // Brings the two lists into line in both directions: first goals without a mission go, then
    // missions without a goal get one.
    goalController.RemoveGoalsWithoutEvents(GetActiveSpecialEvents());
    // Walks over a copy, because InitNewGoal may remove a token mission from the list of active
    // ones.
    for (const auto& mission : SpecialEventList(GetActiveSpecialEvents()))
        if (!TryGetActiveGoalState(mission->goalType)) InitNewGoal(mission->goalType);
}

void SpecialEventsManager::SaveToPrefs(bool immediately) {
    goalController.SaveToPrefs();
    stateController.SaveToPrefs();
    newEventsController.SaveToPrefs();
    if (immediately) UserPrefs::Save();
}

void SpecialEventsManager::OnAppPause() {
    // The exchange clears the flag as it reads it, so a second pause without new progress writes
    // nothing.
    if (std::exchange(isSaveOnRunPausePending, false)) SaveToPrefs(true);
}

// Configuration

void SpecialEventsManager::UpdateGridConfig(const Json& grid) {
    season = SeasonOf(grid);
    const Json settings = grid["ext"]["gE"];
    specialEventDisabled = settings["abSE"].AsBool();
    // While missions are disabled the two unlock settings below keep their earlier values.
    if (specialEventDisabled) return;
    specialEventRunsTutorialEnabled = settings["sETC"].AsBool();
    runsCountNeededForSpecialEventToBeUnlocked = settings["rNFSE"].AsInt();
}

void SpecialEventsManager::UpdateItemConfig(const ItemConfig& table) {
    if (table.type == GoalsTable)
        specialEventsGoalsConfig = ParseMissionTable(table, *builtInGoals, *bqTracker, [&](auto& config) {
            SpecialEventsGoalsConfigParser::FromJson(table.data, config, *specialEventsGoalsData);
        });
    if (table.type == RewardsTable)
        specialEventsRewardsConfig = ParseMissionTable(table, *builtInRewards, *bqTracker, [&](auto& config) {
            SpecialEventsRewardsConfigParser::FromJson(table.data, config);
        });
    InitSpecialEventsGenerator();
}

void SpecialEventsManager::UpdateItemConfigToDefault(const std::string& itemId) {
    if (itemId == GoalsTable) specialEventsGoalsConfig = std::make_shared<SpecialEventsGoalsConfig>(*builtInGoals);
    if (itemId == RewardsTable)
        specialEventsRewardsConfig = std::make_shared<SpecialEventsRewardsConfig>(*builtInRewards);
    InitSpecialEventsGenerator();
}

void SpecialEventsManager::InitSpecialEventsGenerator() {
    // The tables arrive one at a time, so the first arrival stops here and the second starts the
    // generator. Every later change of a table comes through here again.
    if (!specialEventsGoalsConfig || !specialEventsRewardsConfig) return;
    const auto& test = abTestManager->GetAbTest<ABTestWatchAdForMissions>();
    areGoalsAndRewardsHidden = test.AreGoalsAndRewardsHidden();
    stateController.InitSpecialEventsGenerator(specialEventsGoalsConfig, specialEventsRewardsConfig,
                                               test.GetFreeMissionsBlocksNumber(),
                                               test.GetPossibleExtraMissionsNumber());
}

bool SpecialEventsManager::SpecialEventRunsTutorialCompleted() const {
    // The comparison is strict: with a count of 3 missions unlock after the fourth run.
    return userManager->GetLocalUser().numberOfAllRuns > runsCountNeededForSpecialEventToBeUnlocked;
}

int SpecialEventsManager::RunsUntilMissions() const {
    // The extra 1 matches the strict comparison above. With a count of 3 and 1 run done, 4 - 1 = 3
    // runs remain. The 64 bits keep the addition from overflowing.
    const int64_t needed = int64_t(runsCountNeededForSpecialEventToBeUnlocked) + 1;
    return static_cast<int>(std::clamp<int64_t>(needed - userManager->GetLocalUser().numberOfAllRuns, 0, INT_MAX));
}

bool SpecialEventsManager::CanShowSpecialEventTutorial(bool secondWorldReached) const {
    if (tutorialManager->IsSpecialEventOpeningDone() || specialEventDisabled || GetNumberOfActiveEvents() < 1)
        return false;
    // Either the number of runs or the second world unlocks missions, never both;
    // SpecialEventsTutorialDone makes the same choice.
    return specialEventRunsTutorialEnabled ? SpecialEventRunsTutorialCompleted() : secondWorldReached;
}

bool SpecialEventsManager::SpecialEventsTutorialDone() const {
    return specialEventRunsTutorialEnabled ? SpecialEventRunsTutorialCompleted()
                                           : builderProgress->CurrentWorldIndex() > 0;
}

// Missions come and go

void SpecialEventsManager::OnUpdate(bool forceUpdate) {
    if (!specialEventsRewardsConfig) return; // not started
    // A forced update stops here too: forceUpdate skips the waiting time and nothing else.
    // Missions must not change under a player who is in a run.
    if (gameStateManager->inRunner || isPlayerInSpecialEventRunner || !SpecialEventsTutorialDone()) return;
    const auto screen = gameStateManager->CurrentState();
    if (screen && screen->GameState() == GameStates::Video) return; // it may open a mission that ends meanwhile
    refreshTime += Clock::FrameStep();
    if (refreshTime < RefreshTreshold && !forceUpdate) return;
    refreshTime = 0;
    RefreshEvents();
}

void SpecialEventsManager::RefreshEvents() {
    // Clears what is kept about a mission outside the state controller. RemoveGoal throws if there
    // is no goal, so each active mission must have one by now.
    const auto onRemoved = [this](GoalType goalType) {
        goalController.RemoveGoal(goalType);
        newEventsController.RemoveExpiredEvent(goalType);
    };
    const auto onActivated = [this](GoalType goalType) {
        InitNewGoal(goalType);
        const auto goal = TryGetActiveGoalState(goalType);
        // The goal is looked up again because InitNewGoal may have refused it. One that returns
        // with progress was seen before and isn't announced as new.
        if (goal && goal->progress == 0) newEventsController.AddNewEvent(goalType);
    };
    // Copies the counts back first, so that a mission that leaves the active list in the steps
    // below takes its progress along.
    for (const auto& mission : GetActiveSpecialEvents())
        if (const auto goal = TryGetActiveGoalState(mission->goalType)) mission->progress = goal->progress;
    const int64_t now = MissionTime::Now();
    bool changed = stateController.TryToRemoveActivePassedEvents(now, onRemoved);
    // The operator |= doesn't short-circuit, so each step runs even when an earlier one has
    // changed something.
    changed |= stateController.TryToReturnToEndedEvents(now, onRemoved, onActivated);
    if (stateController.TryToMoveBackFutureEvents(now, onRemoved)) {
        stateController.TryToRemoveActivePassedEvents(now, onRemoved);
        changed = true;
    }
    // Stores and announces its own change, so it doesn't feed into changed.
    TryRemoveInvalidTokenEventGoals();
    changed |= stateController.TryToActivateNewEvents(now, onActivated); // first, or another one is drawn for today
    changed |= stateController.TryToGenerateNewEvents(now);
    // Stands between drawing and activating, so a new upgrade mission that is out of reach can go
    // before it gets a goal.
    FilterAttractionEvents({});
    // A second pass for missions that were drawn just now and start at once, so that they needn't
    // wait for the next refresh.
    changed |= stateController.TryToActivateNewEvents(now, onActivated);
    if (!changed) return;
    SaveToPrefs(true);
    onEventChanged();
}

void SpecialEventsManager::InitNewGoal(GoalType goalType) {
    // The mission is already active here, so a token mission that can't be played has to be taken
    // out again. The caller then finds no goal for it.
    if (goalType == GoalType::CollectTokens && !CanCollectTokens()) {
        stateController.RemoveEvent(goalType);
        SaveToPrefs(false);
        return;
    }
    auto goal = stateController.GetDataForCurrentGoal(goalType);
    // The text is chosen when the goal is made; a later change of season leaves existing goals as
    // they are.
    if (goalType == GoalType::HitBasicRaccoons) goal->goalL10N = TryAdjustGoalL10nForSeasonalConfig(*goal, season);
    goalController.AddGoal(std::move(goal));
}

bool SpecialEventsManager::CanCollectTokens() const {
    // An event that is still downloading counts, so its mission isn't thrown away in the meantime.
    // CanStart is stricter and lets the player begin only once the event is enabled.
    return seasonalTokenEventManager->Enabled() || seasonalTokenEventManager->IsWaitingForDownload();
}

bool SpecialEventsManager::CanStart(const GoalState& goal) const {
    return goal.goalType != GoalType::CollectTokens || seasonalTokenEventManager->Enabled();
}

void SpecialEventsManager::TryRemoveInvalidTokenEventGoals() {
    // A mission's run and its result rely on the goal; the first refresh after them comes back here.
    if (isPlayerInSpecialEventRunner || !TryGetActiveGoalState(GoalType::CollectTokens)) return;
    // Asking may end the event, whose news then removes the goal before the answer is here.
    if (CanCollectTokens() || !TryGetActiveGoalState(GoalType::CollectTokens)) return;
    ForceDestroyEvent(GoalType::CollectTokens);
    SaveToPrefs(true);
    onEventChanged();
}

void SpecialEventsManager::FilterAttractionEvents(const AttractionUpgradeData&) {
    // Missions that ask for more upgrades than the builder has left can't be completed, hence the
    // remaining count.
    if (stateController.TryToRemoveUnattainableEvents(builderProgress->GetTotalRemainingUpgradesCount()))
        stateController.SaveToPrefs();
}

void SpecialEventsManager::ForceActivateEvent(const std::shared_ptr<SpecialEventState>& mission) {
    stateController.ActivateEvent(mission);
    InitNewGoal(mission->goalType);
}

void SpecialEventsManager::ForceDestroyEvent(GoalType goalType) {
    // Throws ArgumentError if the goal isn't active. As this is the first step, the mission and
    // its mark as new are then still untouched.
    goalController.RemoveGoal(goalType);
    stateController.RemoveEvent(goalType);
    newEventsController.RemoveExpiredEvent(goalType);
}

TimeSpan SpecialEventsManager::GetEarliestSpecialEventEndTime() const {
    const SpecialEventList& missions = GetActiveSpecialEvents();
    // Without this, min_element would return the end of an empty list, which must not be
    // dereferenced.
    if (missions.empty()) return {};
    return MissionTime::Until((*std::ranges::min_element(missions, {}, &SpecialEventState::eventEnd))->eventEnd);
}

bool SpecialEventsManager::AreThereUnseenEvents() const {
    // With no active missions all_of is true, so the answer is false.
    return !std::ranges::all_of(GetActiveSpecialEvents(), &SpecialEventState::wasSeen);
}

void SpecialEventsManager::MarkEventsAsSeen() {
    if (!AreThereUnseenEvents()) return;
    for (const auto& mission : GetActiveSpecialEvents()) mission->wasSeen = true;
    stateController.SaveToPrefs();
    UserPrefs::SaveDelayed();
}

void SpecialEventsManager::OnNotificationSchedule(List<Reminder>& reminders) {
    if (!SpecialEventsTutorialDone() || specialEventDisabled) return;
    int count = 0;
    for (const auto& mission : GetCachedSpecialEvents()) {
        const TimeSpan delay = MissionTime::Until(mission->eventStart);
        // Skips missions whose start has passed, since a reminder announces a start that is still
        // to come.
        if (delay.ticks < 0) continue;
        const std::string& key = mission->goalData.eventL10N.l10NReminder;
        const int priority = mission->goalType == GoalType::BoostRaccoonBoxes ? 0 : 1;
        reminders.push_back(ReminderManager::GetReminder(
            NameOf(mission->goalType), key.empty() ? SpecialEventDefaultNotificationKey : key, delay, priority));
        // Adds the remaining time to the local clock instead of using eventEnd, which is counted
        // in mission time.
        reminders.back().end = Clock::LocalNow() + MissionTime::Until(mission->eventEnd);
        if (++count == MaxSpecialEventsReminders) return;
    }
}

// Goals

void SpecialEventsManager::TryToUpdateGoal(GoalType goalType, int amount) {
    const auto goal = TryGetActiveGoalState(goalType);
    // A finished goal takes no more progress, so onGoalFinished is raised once for it.
    if (amount == 0 || !goal || goal->IsGoalDone()) return;
    const bool isRunning = goal->eventType == EventType::Running;
    if (isRunning && !isPlayerInSpecialEventRunner) return;

    AddGoalProgress(*goal, amount);
    const bool isDone = goal->IsGoalDone();
    goalController.SaveToPrefs();
    // During a run the new count goes to the prefs but the write to disk waits for OnAppPause. For
    // a goal of 100, the first 99 single steps set the flag and the last one saves at once. That
    // save covers earlier steps too, so clearing the flag loses nothing.
    isSaveOnRunPausePending = isRunning && !isDone; // a run can't wait for the disk at every coin
    if (!isSaveOnRunPausePending) UserPrefs::Save();
    onGoalUpdated(goal->progress, amount);
    // The local shared pointer keeps the goal alive even if a listener of the line above has
    // removed it.
    if (isDone) onGoalFinished(goalType, goal->eventType);
}

bool SpecialEventsManager::IsGoalActive(GoalType type) const {
    return std::ranges::count(GetActiveGoals(), type, &GoalState::goalType) > 0;
}

bool SpecialEventsManager::TryToUpdateChestsGoal() {
    const auto goal = TryGetActiveGoalState(GoalType::OpenChests);
    if (!goal) return false;
    const bool wasDone = goal->IsGoalDone();
    AddGoalProgress(*goal, 1);
    SaveToPrefs(true);
    SendSpecialEventBqEvent(SpecialEventBqType::Progress, goal.get(), "", 1);
    // True just for the chest that completes the goal. Further chests are still counted but give
    // false, so the caller can react once. Unlike TryToUpdateGoal, this raises neither
    // onGoalUpdated nor onGoalFinished.
    return !wasDone && goal->IsGoalDone();
}

bool SpecialEventsManager::FinishGoal(GoalType goalType) {
    // The goal must still be active, or this throws before anything is saved or announced.
    ForceDestroyEvent(goalType);
    SaveToPrefs(true);
    onEventCompleted();
    return true;
}

void SpecialEventsManager::TryGiveBoxReward(BoxType boxType, int amount, const std::string& screenId) {
    // Other box types give nothing and report nothing to the caller.
    if (boxType != BoxType::Free && boxType != BoxType::Premium && boxType != BoxType::Raccoon) return;
    purchaseHelper->GiveBoxes(BoxesManager::GetBoxIDFromBoxType(boxType), amount, "mission", screenId, "", true);
}

void SpecialEventsManager::TryResetRunningGoalProgress(GoalState* goal) {
    // Null stands for the current running goal; if there is none either, nothing is reset.
    if (!goal) goal = GetCurrentRunningGoal().get();
    if (goal) goal->TryToResetGoalProgress();
}

void SpecialEventsManager::SetGoalHighScore() {
    if (const auto goal = GetCurrentRunningGoal()) goal->SetGoalHighScore();
}

int SpecialEventsManager::TryToGetActiveGoalAmount(GoalType goalType) const {
    const auto goal = TryGetActiveGoalState(goalType);
    // Tells a missing goal apart from one whose amount is 0.
    return goal ? goal->goalNumber : -1;
}

void SpecialEventsManager::SendSpecialEventBqEvent(SpecialEventBqType type, const GoalState* goal,
                                                   const std::string& screenName, int change) {
    // A null goal is ignored, so callers can pass on a failed lookup. The reporter holds only
    // references and can be made anew for each call.
    if (goal)
        SpecialEventsBqController(*bqTracker, stateController).SendSpecialEventBqEvent(type, *goal, screenName, change);
}

void SpecialEventsManager::Register() {
    Class<SpecialEventsManager, Component>("SpecialEventsManager")
        .Field("SpecialEventsRewardsData", &SpecialEventsManager::specialEventsRewardsData)
        .Field("SpecialEventsEventData", &SpecialEventsManager::specialEventsEventData)
        .Field("SpecialEventsWorldsData", &SpecialEventsManager::specialEventsWorldsData);
}

}
