/*
 * Chooses what the next run plays, writes it into one shared `RunnerStateData`, and pays out what
 * that record has collected. `Init` must come first, since it creates the record.
 * `PrepareDataForRun` then fills it, `StartRun` raises `inRunner`, and `EndRun` lowers the flag
 * and settles. `OnAppPause` goes through the same `Settle` in mid-run, which works because paid
 * amounts are marked in the record, so a later settlement finds only what is new.
 */
#include "run/record/RunnerManager.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "characters/roster/SkinData.h"
#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Entries.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/maths/Maths.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/record/RunnerAnalytics.h"
#include "run/track/BossStageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/BuilderStateLogic.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

List<SaveMeConfig> ParseLadder(const Json& steps) {
    if (!steps.IsArray()) return {};
    return ReadEntries(steps, "save-me price", [](const Json& step) {
        const int price = step["p"].AsInt();
        if (price < 0) throw ArgumentError("its price is below 0");
        return SaveMeConfig{.priceInTokens = price, .canShowVideo = step["wV"].AsBool()};
    });
}

/// Returns the amount that is due. It is marked before it is paid, so that a listener that throws can't have it paid
/// twice.
int MarkCredited(int& collected, int& credited) {
    // With 7 collected and 5 credited, it returns 7 and leaves 0 and 12. A second call returns 0,
    // which the callers take as the sign to skip both payment and report.
    if (collected <= 0) return 0;
    credited += collected;
    return std::exchange(collected, 0);
}

}

RunnerManager::RunnerManager() {
    // Doubling from 5 up to and including 1280 gives nine steps: 5, 10, 20, 40, 80, 160, 320, 640
    // and 1280.
    for (int price = 5; price <= 1280; price *= 2)
        saveMeConfiguration.push_back({.priceInTokens = price, .canShowVideo = true});
}

void RunnerManager::Init() {
    runnerStateData = std::make_shared<RunnerStateData>();
    runnerStateData->Init(*universeData, bqTracker);
    ValidateCharactersData(builderProgress->CurrentWorldIndex());
    configDispatcher->AddGridListenerAndUpdate(this);
}

void RunnerManager::UpdateGridConfig(const Json& grid) {
    const Json settings = grid["ext"]["gE"];
    // An empty ladder must not get through: `GetSaveMeConfig` would compute min(1, 0) - 1 and read
    // at index -1.
    if (List<SaveMeConfig> ladder = ParseLadder(settings["sC"]); !ladder.empty())
        saveMeConfiguration = std::move(ladder);
    seasonalConfigType = SeasonOf(grid);
}

void RunnerManager::ValidateCharactersData(int currentWorldIndex) {
    // Index 3 covers the worlds 0, 1 and 2, for which `UnlockCharacter` looks up the skin groups
    // of worlds 1, 2 and 3. The bound of `HeroCount - 1` keeps that shifted index below
    // `HeroCount`.
    for (int world = 0; world < std::min(currentWorldIndex, CharacterTypeUtils::HeroCount - 1); ++world)
        UnlockCharacter(world);
}

void RunnerManager::UnlockCharacter(int worldIndex) {
    const CharacterSkinGroup& freed =
        characterManager->characterCustomizations->GetSkinGroupByWorldIndex(worldIndex + 1);
    characterManager->UnlockCharacter(freed.characterType);
}

UniverseData& RunnerManager::GetActiveUniverse() {
    const std::string chosen = UserPrefs::GetString(DebugUniverseOverrideKey);
    Ref<UniverseData> universe;
    if (chosen == "art") universe = artUniverseData;
    if (chosen == "dev") universe = devUniverseData;
    if (chosen == "qa") universe = qaUniverseData;
    // Catches three cases: no override, an unknown name, and an override whose universe isn't set.
    if (!universe) universe = universeData;
    UniverseData::GetLevelBlockEditorWorldIfExists(universe);
    return *universe;
}

int RunnerManager::GetOverrideWorldIndex() { return UserPrefs::GetInt(DebugWorldOverrideKey, -1); }

bool RunnerManager::GetForceBossFight() { return UserPrefs::GetBool(DebugForceBossFightKey); }

WorldData* RunnerManager::GetActiveWorld(UniverseData& universe, int& worldIndex) const {
    worldIndex = GetOverrideWorldIndex();
    // An overridden index picks from `universeData` even when the dev or QA universe is active;
    // only "ArtUniverse" is searched itself. The returned world may therefore not belong to
    // `universe`.
    if (worldIndex != -1)
        return (universe.Name() == "ArtUniverse" ? universe : *universeData).GetWorldByIndex(worldIndex);
    WorldData* world = universe.GetWorldByIndex(builderProgress->SelectedWorldIndex());
    worldIndex = universe.allWorlds.IndexOf(world);
    return world;
}

bool RunnerManager::IsBossFightDue() const { return builderProgress->IsBossFight() || GetForceBossFight(); }

// The order of the checks is the priority: mission, boss fight, then the debug override or the
// selected world. A due boss fight thus ignores both the override and the selection, and starts in
// the builder's current world.
WorldData* RunnerManager::WorldOfNextRun() {
    UniverseData& universe = GetActiveUniverse();
    if (specialEventsManager->isPlayerInSpecialEventRunner) {
        const auto goal = specialEventsManager->GetCurrentRunningGoal();
        Assert::State(goal != nullptr, "A mission run needs a running goal");
        return GetWorldByWorldType(universe, goal->world);
    }
    if (IsBossFightDue()) return universe.GetWorldByIndex(builderProgress->CurrentWorldIndex());
    int worldIndex = 0;
    return GetActiveWorld(universe, worldIndex);
}

WorldData* RunnerManager::GetWorldByWorldType(const UniverseData& universe, Worlds world) {
    for (WorldData* candidate : universe.allWorlds)
        if (candidate->world == world) return candidate;
    return universe.mainWorld;
}

// `isBossFightActive` comes from the record, so the answer fits a new run only once
// `PrepareMissionRun` or `PrepareNormalRun` has set it.
bool RunnerManager::CanShowHeadStart() const {
    return currencyManager->HeadStartBoostBalance() >= 1 && !specialEventsManager->isPlayerInSpecialEventRunner &&
           tutorialManager->IsRunningTutorialDone() && !runnerStateData->isBossFightActive;
}

std::shared_ptr<RunnerStateData> RunnerManager::PrepareDataForRun(bool restart, bool isTestRun) {
    const bool mustMeasure = performanceManager->MustPerformQualityCheck();
    if (mustMeasure) performanceManager->SetDeviceQuality(Quality::High);
    UniverseData& universe = GetActiveUniverse();

    RunnerStateData& record = *runnerStateData;
    // The character and the tutorial flag lie outside `OneRun`, so they survive the `Reset` below.
    // Members of `OneRun`, such as `startWorld`, have to be written after it.
    record.activeCharacter = characterManager->selectedCharacter;
    record.analyticsStartCharacterName = record.activeCharacter->skinData->id;
    record.isRunnerTutorialActive = !mustMeasure && !tutorialManager->IsRunningTutorialDone();
    LocalUser& user = userManager->GetLocalUser();
    // The run count is passed before it is raised further down: after 4 earlier runs the record
    // holds 4 and the user ends up with 5.
    record.Reset(liveOpsManager->RunnerMultiplier(), user.highScore, restart, user.numberOfAllRuns);

    record.startWorld = record.currentWorld = WorldOfNextRun();
    if (specialEventsManager->isPlayerInSpecialEventRunner)
        PrepareMissionRun();
    else
        PrepareNormalRun(universe);
    record.canShowHeadStart = CanShowHeadStart();
    record.isTestRun = isTestRun;
    record.saveMeConfiguration = saveMeConfiguration;
    record.seasonalConfigType = seasonalConfigType;
    record.currencyState = &currencyManager->GetCurrencyState();
    PrepareEvents();

    record.shouldRunBenchmark = mustMeasure;
    // Starts at 1, not 0, because `GetSaveMeConfig` subtracts 1 to get its index into the ladder.
    record.numberOfRunsInRunSession = 1;
    // `GetRunType` reads this copy, so the reported type stays the same even if
    // `isBossFightActive` changes during the run.
    record.isAnalyticsBossFightActive = record.isBossFightActive;
    if (user.numberOfAllRuns < std::numeric_limits<int>::max()) ++user.numberOfAllRuns;
    return runnerStateData;
}

// `WorldOfNextRun` has already asserted that there is a goal and taken the start world from it, so
// `goal` is used unchecked here.
void RunnerManager::PrepareMissionRun() {
    RunnerStateData& record = *runnerStateData;
    const auto goal = specialEventsManager->GetCurrentRunningGoal();
    if (!goal->stageName.empty()) {
        record.startStage = record.startWorld->GetStageByName(goal->stageName);
        record.isBossFightActive = goal->goalType == GoalType::DefeatRaccoonBoss;
        if (record.isBossFightActive) record.bossStage = dynamic_cast<BossStageData*>(record.startStage.Get());
    }
    record.specialEventGoal = goal->goalType;
    // A mission stays in its one world: portals get no other target, and, unlike in
    // `SetWorldsForPool`, no gadget worlds join the pool.
    record.unlockedWorlds = {record.startWorld};
    record.pooledWorlds = {record.startWorld};
}

void RunnerManager::PrepareNormalRun(const UniverseData& universe) {
    RunnerStateData& record = *runnerStateData;
    record.isBossFightActive = IsBossFightDue() && !record.isRunnerTutorialActive;
    record.bossStage = record.startWorld->bossStage;
    // With an override, `startWorld` may come from `universeData` while `universe` is another one,
    // so the overridden index is taken into account as well. Without an override it is -1 and
    // can't win against a valid index.
    const int start = std::max(universe.allWorlds.IndexOf(record.startWorld), GetOverrideWorldIndex());
    // A normal run that starts in world 1 while the builder is at 3 asks for max(1, 3) = 3, so
    // choosing an earlier world doesn't shrink the choice of portals. A boss fight in world 3 asks
    // for 4.
    const int rebuilt = builderProgress->CurrentWorldIndex();
    // A beaten boss opens the way into the next world.
    record.unlockedWorlds = universe.GetUnlockedWorlds(std::max(start, rebuilt) + (record.isBossFightActive ? 1 : 0));
    SetWorldsForPool(universe, record.unlockedWorlds);
}

void RunnerManager::SetWorldsForPool(const UniverseData& universe, const List<Ref<WorldData>>& unlockedWorlds) {
    runnerStateData->pooledWorlds = unlockedWorlds;
    universe.AddGadgetWorlds(runnerStateData->pooledWorlds);
}

void RunnerManager::PrepareEvents() {
    RunnerStateData& record = *runnerStateData;
    if (record.isTestRun) {
        record.isSeasonalTokenEventActive = true;
        record.seasonalTokenEventTokenId = "fire";
        record.seasonalTokenEventSpawnProbability = 1;
        return;
    }
    ScoreEventManager& scoreEvent = liveOpsManager->GetScoreEventManager();
    record.isDoubleScoreActive = scoreEvent.IsActive() && scoreEvent.HasPurchasedPass();

    SeasonalTokenEventManager& tokenEvent = liveOpsManager->GetSeasonalTokenEventManager();
    record.isSeasonalTokenEventActive = tokenEvent.Enabled();
    if (!record.isSeasonalTokenEventActive) return;
    record.seasonalTokenEventTokenId = tokenEvent.GetTokenId();
    record.isDoubleUpEventActive = tokenEvent.DoubleUpEnabled();
    record.seasonalTokenEventSpawnProbability = tokenEvent.SpawnProbability();
}

void RunnerManager::StartRun() { gameStateManager->inRunner = true; }

void RunnerManager::EndRun() {
    const UserPrefs::OneSave oneSave; // a kill between two would cost a box
    // Lowered before settling, because `TryOweEventScore` reports the run's score only while
    // `inRunner` is false.
    gameStateManager->inRunner = false;
    RunnerStateData& record = *runnerStateData;
    // Compared with the high score from the start of the run. `user.highScore` wouldn't do, as a
    // settlement on pause may already have raised it to this run's score.
    record.isHighScoreReached = record.score > record.highScore;
    FirstError errors;
    errors.Try([&] { Settle(); });
    errors.Try([&] { userManager->SaveState(false, true); });
    errors.Throw();
}

void RunnerManager::OnAppPause() {
    if (!gameStateManager->inRunner) return;
    const UserPrefs::OneSave oneSave;
    FirstError errors;
    errors.Try([&] { Settle(); });
    errors.Try([&] { runnerAnalytics->OnAppPause(*runnerStateData); });
    errors.Throw();
}

// May run several times in one run. Each payout is tried by itself, so that one that fails doesn't
// hold back the others, the high score or the running time; the error is raised at the end.
void RunnerManager::Settle() {
    FirstError errors;
    errors.Try([&] { GiveEarnedCurrencies(); });
    errors.Try([&] { TryOweEventScore(); });
    errors.Try([&] { TryGiveGadgetBoxes(); });
    LocalUser& user = userManager->GetLocalUser();
    user.highScore = std::max(user.highScore, runnerStateData->score);
    runnerStateData->CountRunningTime();
    errors.Throw();
}

void RunnerManager::GiveEarnedCurrencies() {
    FirstError errors;
    errors.Try([&] { GiveEarnedCoins(); });
    errors.Try([&] { GiveEarnedRaccoons(); });
    errors.Try([&] { GiveEarnedSeasonalTokens(); });
    errors.Throw();
}

void RunnerManager::GiveEarnedCoins() {
    RunnerStateData& record = *runnerStateData;
    if (const int coins = MarkCredited(record.coinsCollected, record.coinsAlreadyCredited)) {
        purchaseHelper->GiveEarnedCoins(coins);
        ReportCurrency("coins", coins, "");
    }
    // `skinPartsCollected` lies outside `OneRun`, so parts not yet settled survive `Reset` and are
    // paid by the next settlement.
    if (const int parts = MarkCredited(record.skinPartsCollected, record.skinPartAlreadyCredited)) {
        purchaseHelper->GiveEarnedSkinPart(parts, "run", "", false);
        ReportCurrency("skin-chips", parts, "run");
    }
}

void RunnerManager::GiveEarnedRaccoons() {
    RunnerStateData& record = *runnerStateData;
    if (const int raccoons = MarkCredited(record.raccoons, record.raccoonsAlreadyCredited)) {
        int& hitRaccoons = userManager->GetLocalUser().numberOfAllHitRaccoons;
        hitRaccoons = SaturatedSum(hitRaccoons, raccoons);
        purchaseHelper->GiveEarnedRaccoons(raccoons);
        ReportCurrency("raccoons", raccoons, "");
    }
}

void RunnerManager::GiveEarnedSeasonalTokens() {
    RunnerStateData& record = *runnerStateData;
    if (const int tokens = MarkCredited(record.seasonalTokensCollected, record.seasonalTokensAlreadyCredited)) {
        purchaseHelper->GiveEarnedSeasonalTokens(tokens);
        ReportCurrency("seasonal-tokens", tokens, record.seasonalTokenEventTokenId);
    }
}

void RunnerManager::ReportCurrency(const std::string& currencyId, int amount, const std::string& eventId) {
    // The balance is read at this moment, so callers pay first and report second; the other way
    // round, the event would miss the amount just earned.
    runnerAnalytics->AddRunCurrencyChanged(currencyId, amount, currencyManager->GetBalanceForCurrency(currencyId),
                                           *runnerStateData, eventId);
}

void RunnerManager::TryOweEventScore() {
    ScoreEventManager& scoreEvent = liveOpsManager->GetScoreEventManager();
    // Returning before the exchange leaves the score unmarked. If the event becomes active later
    // in the run, the next settlement owes it the whole score.
    if (!scoreEvent.IsActive()) return;
    RunnerStateData& record = *runnerStateData;
    // Owes only the growth since the last settlement: a run paused at 1000 and ended at 1500 owes
    // 1000 and then 500.
    const int amount = ToInt(static_cast<double>(record.score - std::exchange(record.scoreAlreadyOwed, record.score)));
    if (amount > 0) scoreEvent.OweScore(amount);
    if (gameStateManager->inRunner || record.score <= 0) return; // a run is reported as a whole, at its end
    const int balance = ToInt(static_cast<double>(scoreEvent.GetCumulativeScore()) + scoreEvent.OwedScore());
    runnerAnalytics->AddRunCurrencyChanged("score", ToInt(static_cast<double>(record.score)), balance, record,
                                           scoreEvent.GetId());
}

void RunnerManager::GiveBox(const std::string& boxId, const std::string& source) {
    purchaseHelper->GiveBoxes(boxId, 1, source, gameStateManager->CurrentState()->Tag(), "", true);
    rewardsManager->QueueReward(boxId, 1, source);
}

void RunnerManager::GiveBossBox() {
    // The flag is raised before the box is given, so a second call in the same run does nothing.
    if (!std::exchange(runnerStateData->isBossBoxReceived, true)) GiveBox("premium-box", "boss");
}

void RunnerManager::TryGiveGadgetBoxes() {
    // The count is zeroed before the first box goes out, so a later settlement doesn't give these
    // again. Three boxes make three separate calls, each with its own queued reward.
    for (int boxes = std::exchange(runnerStateData->gadgetBoxesReceived, 0); boxes > 0; --boxes)
        GiveBox("gadget-box", "gadget");
}

bool RunnerManager::TryConsumeHeadStartBoost() {
    if (runnerStateData->headStartUsed || currencyManager->HeadStartBoostBalance() < 1) return false;
    currencyManager->Take({.currency = "headstart-boost", .amount = 1});
    // The flag is part of `OneRun`, so the next `Reset` clears it and the boost can be used again
    // in the new run.
    runnerStateData->headStartUsed = true;
    runnerAnalytics->AddBoostCurrencyConsumed(*runnerStateData, "headstart-boost", "boost");
    return true;
}

bool RunnerManager::TryConsumeGadget(GadgetType gadgetType) {
    purchaseHelper->TakeGadgets(gadgetType, 1, "", runnerStateData->GetRunType());
    runnerStateData->IncreaseGadgetUseCount(gadgetType);
    return true;
}

}
