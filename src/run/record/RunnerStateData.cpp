/*
 * Keeps the numbers of the run in progress and turns some of them into analytics events. `Init`
 * fills the lists of kinds and the portal table once, and has to precede the first `Reset`, which
 * walks over them to zero the tallies. During the run the small adders update score, durations and
 * counts, from which the event methods build their reports. The stored running time is the one
 * value here that is written to `UserPrefs`.
 */
#include "run/record/RunnerStateData.h"

#include "animation/GameTime.h"
#include "core/analytics/BigQueryTracker.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/TimeUtils.h"
#include "economy/gadgets/GadgetsManager.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "kinds/BoostType.h"
#include "kinds/RaccoonType.h"
#include "run/track/LevelBlockData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Includes both ends. It counts through the integer values, so the kinds must be numbered without
// gaps; a gap would yield a value that has no enumerator.
template <class Kind> List<Kind> AllKinds(Kind first, Kind last) {
    List<Kind> kinds;
    for (int value = static_cast<int>(first); value <= static_cast<int>(last); ++value)
        kinds.push_back(static_cast<Kind>(value));
    return kinds;
}

}

void GadgetInfo::Reset() {
    gadgetType = GadgetType::None;
    speedAtPickup = 0;
    numberOfSaveMe = 0;
}

void RunnerStateData::Init(const UniverseData& universeData, BigQueryTracker* tracker) {
    bigQueryTracker = tracker;
    powerupsCollected = AllKinds(BoostType::Coin, BoostType::SeasonalToken);
    possibleRaccoonTypes = AllKinds(RaccoonType::Basic, RaccoonType::Cocoking);
    portalInfos.clear();
    for (const auto& world : universeData.allWorlds) portalInfos[world->Name()] = PortalInfo();
    cummulativeRunDuration = UserPrefs::GetLong(CumulativeRunDurationKey);
}

void RunnerStateData::Reset(int64_t newMultiplier, int64_t newHighScore, bool isRestart, int allRuns) {
    // Assigns only the `OneRun` part of the object. The lists, the portal table and the other
    // members of `RunnerStateData` itself stay as they are.
    static_cast<OneRun&>(*this) = OneRun();
    multiplier = newMultiplier;
    highScore = newHighScore;
    restart = isRestart;
    numberOfAllRuns = allRuns;
    timeAtStart = TimeUtils::CurrentTimeMillis();
    // Has to follow the assignment above, which replaces the string and may take its capacity with
    // it.
    currentBlockId.reserve(64); // it is written for each block, which mustn't allocate
    // Writes a 0 for each kind, so that kinds never met in the run have an entry too.
    for (BoostType boost : powerupsCollected) powerupsPickupCount[boost] = 0;
    for (RaccoonType raccoon : possibleRaccoonTypes) {
        raccoonTypesHitCount[raccoon] = 0;
        raccoonTypesImprCount[raccoon] = 0;
    }
    for (auto& [world, portals] : portalInfos) portals.Reset();
}

void RunnerStateData::CountRunningTime() {
    // Whole seconds are always taken from the start of the run, so fractions aren't lost between
    // calls: at 1.6 s it counts 1, at 3.2 s it adds 3 - 1 = 2.
    const int64_t seconds = (TimeUtils::CurrentTimeMillis() - timeAtStart) / 1000;
    const int64_t added = seconds - std::exchange(secondsAlreadyCounted, seconds);
    // The player may have set the clock back meanwhile.
    cummulativeRunDuration = Engine::SaturatedSum(cummulativeRunDuration, std::max<int64_t>(added, 0));
    UserPrefs::SetLong(CumulativeRunDurationKey, cummulativeRunDuration);
    UserPrefs::SaveDelayed();
}

// Needs a ladder with at least one step and a run number of at least 1. With nine steps, run 3
// reads index 2, and run 12 is held at index 8.
const SaveMeConfig& RunnerStateData::GetSaveMeConfig() const {
    return saveMeConfiguration[std::min(numberOfRunsInRunSession, saveMeConfiguration.Count()) - 1];
}

// The order matters: a tutorial during the run outranks the mission's goal, and that outranks a
// boss fight.
std::string RunnerStateData::GetRunType() const {
    if (didTutorialHappenDuringRun) return "tutorial";
    if (IsSpecialEvent()) return NameOf(specialEventGoal);
    return isAnalyticsBossFightActive ? "boss-fight" : "basic";
}

void RunnerStateData::AddScore(int distance) {
    constexpr int64_t Largest = std::numeric_limits<int64_t>::max();
    // Dividing tests for overflow without causing one. With 50 left to the limit and a multiplier
    // of 20, 50 / 20 = 2, so distance 2 adds 40 and distance 3 goes to the limit. A multiplier of
    // 0 never reaches the division.
    const bool overflows = multiplier > 0 && distance > (Largest - score) / multiplier;
    score = overflows ? Largest : score + distance * multiplier;
}

void RunnerStateData::AddSeasonalTokenCollectedInWorld(const std::string& worldName, int amount) {
    analyticsWorldSeasonalTokens[worldName] += amount;
}

void RunnerStateData::AddBlockDuration(LevelBlockData::Types blockType, int milliseconds) {
    analyticsBlockDurations[blockType] += milliseconds;
    // Two special blocks and then another type give 1, 2 and 0, so blocks have to be reported in
    // the order they are run.
    numOfLastSpecialLevelBlocks = blockType == LevelBlockData::Types::Special ? numOfLastSpecialLevelBlocks + 1 : 0;
}

void RunnerStateData::IncreaseGadgetUseCount(GadgetType gadgetType) {
    ++numGadgetsUsed;
    ++usedGadgets[gadgetType];
}

void RunnerStateData::UpdateRunDuration() { runDurationMs = ToInt(GameTime::nonScaledTime * 1000); }

// Needed before `AddBossFightQTE`, which divides by `healthPerPunch`: a total of 100 at 10 per
// punch is reported as 10 punches.
void RunnerStateData::SetBossHealth(float maxHealth, float currentHealth, float perPunch) {
    totalBossHealth = maxHealth;
    remainingBossHealth = currentHealth;
    healthPerPunch = perPunch;
}

void RunnerStateData::AddBossFightQTE(float duration, bool won) {
    if (!bigQueryTracker->IsGroupActive("boss-fight")) return;
    bigQueryTracker->CreateBuilder("boss-fight", "boss-qte", true)
        ->SetElapsedTime(int64_t{ToInt(duration)} * 1000)
        .SetP1(std::to_string(ToInt(numberOfHits)))
        .SetP2(std::to_string(ToInt(totalBossHealth / healthPerPunch)))
        .SetP4(won ? 1 : 0)
        .SetP5(GetRunType())
        .SetCustomData(Json::Object({{"seqNum", ++bossQTESeqNum}}).ToText())
        .Add();
    // Cleared once reported, so that the next event counts only its own hits.
    numberOfHits = 0;
}

void RunnerStateData::OnBossFightEnd(float duration) {
    if (!bigQueryTracker->IsGroupActive("run")) return;
    Json outcome;
    // `isBossFightWon` and the matching ids or health values must be set before the call, since
    // they decide what the event carries.
    if (isBossFightWon)
        outcome.Set("unlockedCharacter", bossFightUnlockedCharacterId).Set("unlockedWorld", bossFightUnlockedWorldId);
    else
        outcome.Set("remainingHealth", ToInt(remainingBossHealth)).Set("totalHealth", ToInt(totalBossHealth));
    bigQueryTracker->CreateBuilder("run", "boss-fight", true)
        ->SetElapsedTime(ToInt64(duration * 1000))
        .SetP1(analyticsStartCharacterName)
        .SetP2(analyticsStartWorldName)
        .SetP4(isBossFightWon ? 1 : 0)
        .SetP5(finishType)
        .SetCustomData(outcome.ToText())
        .Add();
}

void RunnerStateData::AddAnalyticsEvents(std::shared_ptr<IBigQueryEventBuilder> event) {
    // Stamped on entry, so the event keeps the time at which it happened, however long it is held.
    event->SetTime(TimeUtils::CurrentTimeMillis());
    cachedBigQueryEventBuilders.Add(std::move(event));
}

void RunnerStateData::AddRunInfoSnowballEvent() {
    bigQueryTracker->CreateBuilder("run-info", "snowball")
        ->SetElapsedTime(runDurationMs)
        .SetP2(analyticsLastWorldName)
        .SetP3(numOfLastSpecialLevelBlocks)
        .SetP5(GetRunType())
        .Add();
}

void RunnerStateData::AddRunInfoGadgetActivatedEvent() {
    const auto idOf = [](GadgetType gadget) -> std::string {
        return gadget == GadgetType::None ? "no-gadget" : GadgetsManager::GetGadgetCurrencyId(gadget);
    };
    Json displayed = Json::Array();
    for (const std::string& gadget : gadgetInfo.gadgetsDisplayed) displayed.Add(gadget);
    const Json details = Json::Object({{"SpeedAtPickup", gadgetInfo.speedAtPickup},
                                       {"NumberOfSaveMe", gadgetInfo.numberOfSaveMe},
                                       {"GadgetsDisplayed", displayed},
                                       {"FirstGadgetShown", idOf(gadgetInfo.firstGadgetShown)}});
    bigQueryTracker->CreateBuilder("run-info", "gadget-activated")
        ->SetElapsedTime(TimeUtils::CurrentTimeMillis() - gadgetInfo.gadgetStartTime)
        .SetP1(idOf(gadgetInfo.gadgetType))
        .SetP2(gadgetInfo.worldId)
        .SetP5(GetRunType())
        .SetCustomData(details.ToText())
        .Add();
    // Comes last, because the event above still reads these values. It clears the kind, speed and
    // save-me count; the other members keep theirs until they are set again.
    gadgetInfo.Reset();
}

}
