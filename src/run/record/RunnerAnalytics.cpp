/*
 * Reports a run to analytics while keeping the cost out of play. OnEnter adds the start event
 * directly and then installs a handler that puts later events into the run's record. They leave it
 * when the record is full, when the app pauses or when OnExit has added its closing events. Errors
 * on the way out are collected and thrown at the end, so that one bad event doesn't hold back the
 * others. The Add methods in between take their figures from the record at the moment of the call,
 * not when the event is sent.
 */
#include "run/record/RunnerAnalytics.h"

#include "characters/CharacterInstance.h"
#include "characters/roster/SkinData.h"
#include "core/util/FirstError.h"
#include "economy/boxes/BoxesManager.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "kinds/BoostType.h"
#include "kinds/RaccoonType.h"
#include "run/record/RunnerStateData.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

namespace {

using Engine::Json;

// A run without an active character is reported with an empty id.
std::string SkinIdOf(const RunnerStateData& run) {
    return run.activeCharacter ? run.activeCharacter->skinData->id : "";
}

std::string RunTypeData(const RunnerStateData& run) { return Json::Object({{"RunType", run.GetRunType()}}).ToText(); }

// CountsOf picks among these overloads by key type. The plain functions win over the template
// below, so a GadgetType is written as its currency id and not as its enumerator's name.
std::string KeyText(const std::string& key) { return key; }
std::string KeyText(int key) { return std::to_string(key); }
std::string KeyText(GadgetType key) { return VqCurrencyManager::GetCurrencyIdForGadget(key); }
template <class Enumeration> std::string KeyText(Enumeration key) { return Engine::NameOf(key); }

// By default all counts go in, zero included. With a least of 1, a tally of 3 and 0 keeps just the
// 3.
template <class Key> Json CountsOf(const Tally<Key>& tally, int least = std::numeric_limits<int>::min()) {
    Json counts = Json::Object();
    for (const auto& [key, count] : tally)
        if (count >= least) counts.Set(KeyText(key), count);
    return counts;
}

// Builds a list of objects with one key each, with the count as text: two shields and no magnet
// give one entry, "S" with "2". Boosts outside the table are left out.
Json PickupsOf(const RunnerStateData& run) {
    constexpr std::pair<BoostType, const char*> reported[] = {{BoostType::Shield, "S"},
                                                              {BoostType::Magnet, "M"},
                                                              {BoostType::DoubleCoins, "DC"},
                                                              {BoostType::SuperJump, "SP"}};
    Json pickups = Json::Array();
    for (const auto& [type, count] : run.powerupsPickupCount)
        for (const auto& [reportedType, key] : reported)
            if (type == reportedType && count > 0) pickups.Add(Json::Object({{key, std::to_string(count)}}));
    return pickups;
}

// Portals that were not spawned are left out. One spawned three times and used once is reported as
// offered 3, taken 1.
Json PortalsOf(const RunnerStateData& run) {
    Json portals = Json::Object();
    for (const auto& [id, portal] : run.portalInfos)
        if (portal.spawnedCount > 0)
            portals.Set(id, Json::Object({{"offered", portal.spawnedCount}, {"taken", portal.usedCount}}));
    return portals;
}

// Hands the waiting events on in the order they were raised. The list is emptied before the first
// error is thrown, so a failed event isn't tried again and the others aren't handed over twice.
void ReleaseCachedEvents(RunnerStateData& run) {
    FirstError errors;
    auto& cached = run.cachedBigQueryEventBuilders;
    for (int i = 0; i < cached.Count(); ++i) {
        const auto event = std::static_pointer_cast<VqBigQueryEventBuilder>(cached[i]);
        // With the handler still in place, the event would come back to the record instead of
        // going on to the tracker.
        event->bqAddCustomHandler = nullptr;
        errors.Try([&] { event->Add(); });
    }
    cached.Clear();
    errors.Throw();
}

}

// The elapsed time is set at creation, so an event that waits in the record still carries the
// moment it was raised.
std::shared_ptr<IBigQueryEventBuilder> RunnerAnalytics::CreateRunBuilder(const char* groupId,
                                                                         const std::string& eventId, bool force,
                                                                         const RunnerStateData& run) {
    auto event = bqTracker->CreateBuilder(groupId, eventId, force);
    event->SetElapsedTime(run.runDurationMs);
    return event;
}

// Start and end

void RunnerAnalytics::OnEnter(const std::shared_ptr<RunnerStateData>& run) {
    bqTracker->SetCustomAddEventHandler(nullptr); // of a run that never ended
    // No handler is set at this point, so the start event doesn't wait in the record.
    bqTracker->CreateBuilder("run", "start", true)
        ->SetElapsedTime(0)
        .SetP1(SkinIdOf(*run))
        .SetP2(run->analyticsLastWorldName)
        .SetP3(run->multiplier)
        .SetP4(run->timeAtStart)
        .SetP5(run->restart ? "restart" : "start")
        .SetCustomData(RunTypeData(*run))
        .Add();
    // The record keeps the events, so they must not keep the record.
    bqTracker->SetCustomAddEventHandler([record = std::weak_ptr(run)](const auto& event) {
        // The handler stays with the tracker and may outlive the run, so it has to check on each
        // event that the record still exists.
        const auto alive = record.lock();
        if (!alive) { // the run was dropped without an end
            // The qualified name calls the base class's Add itself and passes over any override,
            // as there is no record left to keep the event.
            event->BigQueryEventBuilder::Add();
            return;
        }
        const auto& cached = alive->cachedBigQueryEventBuilders;
        // Emptying a full list before adding keeps it within its capacity. With room for 64
        // events, the 65th first sends the earlier ones on and then becomes the first in the list.
        if (cached.Count() == cached.Capacity()) ReleaseCachedEvents(*alive);
        alive->AddAnalyticsEvents(event);
    });
}

// The three closing events are made while the handler is still set, so they join the record behind
// those already waiting, and the fourth step hands over all of them. Each step has its own Try, so
// a failure in the statistics doesn't lose the durations.
void RunnerAnalytics::OnExit(RunnerStateData& run) {
    FirstError errors;
    errors.Try([&] { RunFinish(run); });
    errors.Try([&] { AddRunDuration(run); });
    errors.Try([&] { AddBlockDetails(run); });
    errors.Try([&] { AddAndSendCachedBQEvents(run); });
    // This has to happen even after an error, or events raised after the run would go into a
    // finished record.
    bqTracker->SetCustomAddEventHandler(nullptr);
    errors.Throw();
}

// Also used when the app pauses. The handler is left in place here, so a run that goes on collects
// events again. Sending is asked for even if handing over failed, and the error is thrown after
// that.
void RunnerAnalytics::AddAndSendCachedBQEvents(RunnerStateData& run) {
    FirstError errors;
    errors.Try([&] { ReleaseCachedEvents(run); });
    bqTracker->SendEventsToBackend(true, true);
    errors.Throw();
}

void RunnerAnalytics::RunFinish(const RunnerStateData& run) {
    CreateRunBuilder("run", "finish", true, run)
        ->SetP1(SkinIdOf(run))
        .SetP2(run.analyticsLastWorldName)
        .SetP3(run.multiplier)
        .SetP4(run.score)
        .SetP5(run.finishType)
        .SetCustomData(Statistics(run).ToText())
        .Add();
}

// Reads the record as it stands, so it belongs at the end of a run. The tallies per raccoon type
// omit zeros, while the gadget tally keeps them. NumContinueRuns is a sum: two videos and one
// purchase give 3, and both parts are reported beside it.
Json RunnerAnalytics::Statistics(const RunnerStateData& run) const {
    return Json::Object({
        {"NumOfSuperpowersUsed", run.numSuperpowersUsed},
        {"NumOfGadgetsUsed", run.numGadgetsUsed},
        {"PickupsCollected", PickupsOf(run)},
        {"BoostersUsed", Json::Object({{"headstart-boost", run.headStartUsed ? 1 : 0}})},
        {"BoostersBalance", Json::Object({{"headstart-boost", currencyManager->HeadStartBoostBalance()}})},
        {"GadgetPodsSpawned", run.gadgetPodsSpawned},
        {"GadgetsUsed", CountsOf(run.usedGadgets)},
        {"NumShockWavesTriggered", run.numShockWavesTriggered},
        {"NumOfRaccoonsHit", run.RaccoonsCollectedAndCredited()},
        {"NumOfRaccoonsHitPerType", CountsOf(run.raccoonTypesHitCount, 1)},
        {"ImprsOfRaccoonsPerType", CountsOf(run.raccoonTypesImprCount, 1)},
        {"NumOfSeasonalTokens", Json::Object({{"spawned", run.seasonalTokensSpawned},
                                              {"collected", run.SeasonalTokensCollectedAndCredited()}})},
        {"Portals", PortalsOf(run)},
        {"NumOfRaccoonsNeeded", RaccoonsNeeded(run)},
        {"SegmentType", Engine::NameOf(run.currentSegmentType)},
        {"ObstacleId", run.crashedObstacleId},
        {"SpeedAtCrash", run.speedAtCrash},
        {"NumOfBlocks", run.numOfLevelBlocksRunTrough},
        {"NumOfCoinsEarned", run.CoinsCollectedAndCredited()},
        {"RunSequence", run.numberOfAllRuns},
        {"NumContinueRuns", run.numOfSaveMeVideoViews + run.numOfSaveMePurchases},
        {"NumContinueRunRewardedVideos", run.numOfSaveMeVideoViews},
        {"NumContinueRunPurchases", run.numOfSaveMePurchases},
        {"RunType", run.GetRunType()},
        {"BlockId", run.currentBlockId},
    });
}

// How many raccoons are missing until the next box. With 10 per box, 23 raccoons give 7, and 20
// give 10 rather than 0, since a new box has just begun. The result is 0 when there are no more
// boxes to earn; the test for less than 1 also keeps the remainder from dividing by zero.
int RunnerAnalytics::RaccoonsNeeded(const RunnerStateData& run) const {
    const int perBox = boxesManager->RaccoonsPerBox();
    return boxesManager->HasMaxRaccoonBoxes() || perBox < 1 ? 0 : perBox - run.raccoons % perBox;
}

void RunnerAnalytics::AddRunDuration(const RunnerStateData& run) {
    const Json data = Json::Object({{"WorldDuration", CountsOf(run.analyticsWorldDurations)},
                                    {"SpeedDuration", CountsOf(run.analyticsSpeedDurations)},
                                    {"SeasonalTokensEarned", CountsOf(run.analyticsWorldSeasonalTokens)}});
    CreateRunBuilder("run-info", "duration", false, run)->SetP5(run.GetRunType()).SetCustomData(data.ToText()).Add();
}

void RunnerAnalytics::AddBlockDetails(const RunnerStateData& run) {
    // The block id is set on the same level as the durations, after them.
    const Json data = CountsOf(run.analyticsBlockDurations).Set("BlockId", run.currentBlockId);
    CreateRunBuilder("run-info", "blocks", false, run)
        ->SetP1(SkinIdOf(run))
        .SetP2(run.analyticsStartWorldName)
        .SetP5(run.GetRunType())
        .SetCustomData(data.ToText())
        .Add();
}

// On the way

void RunnerAnalytics::AddBoostCurrencyConsumed(const RunnerStateData& run, const std::string& currencyId,
                                               const std::string& eventId) {
    // The balance is read while the event is made. Whether it already lacks the boost thus depends
    // on whether the caller spends before or after this call; the amount is fixed at -1, for one
    // boost.
    CreateRunBuilder("gc", eventId, true, run)
        ->SetP1(currencyId)
        .SetP2(run.analyticsLastWorldName)
        .SetP3(-1)
        .SetP4(currencyManager->GetBalanceForCurrency(currencyId))
        .SetP5(SkinIdOf(run))
        .SetCustomData(RunTypeData(run))
        .Add();
}

// The price goes out as given, with its sign, so the caller has to negate it. The second parameter
// tells how often the offer was shown, as text.
void RunnerAnalytics::AddContinueRunCurrencyEvent(const RunnerStateData& run, int price) {
    const Json data = Json::Object({{"SegmentType", Engine::NameOf(run.currentSegmentType)},
                                    {"ObstacleId", run.crashedObstacleId},
                                    {"SpeedAtCrash", run.speedAtCrash},
                                    {"Raccoons", run.raccoons},
                                    {"BlockId", run.currentBlockId}});
    CreateRunBuilder("gc", "continue-run", true, run)
        ->SetP1(VqCurrencyManager::TokenCurrencyId)
        .SetP2(std::to_string(run.numOfContinueRunShown))
        .SetP3(price)
        .SetP4(currencyManager->TokensBalance())
        .SetP5(run.analyticsLastWorldName)
        .SetCustomData(data.ToText())
        .Add();
}

// The third parameter changes its meaning with the offer: for a video it is the number of videos
// watched so far, for tokens the number of times the offer was shown.
void RunnerAnalytics::AddAndSendContinueRunInfoEvent(const RunnerStateData& run, bool videoOffer) {
    const Json data = Json::Object({{"HighScore", run.highScore},
                                    {"Score", run.score},
                                    {"Multiplier", run.multiplier},
                                    {"CharacterId", SkinIdOf(run)},
                                    {"WorldId", run.analyticsStartWorldName},
                                    {"SegmentType", Engine::NameOf(run.currentSegmentType)},
                                    {"BlockId", run.currentBlockId}});
    CreateRunBuilder("run-info", "continue-run", false, run)
        ->SetP2(videoOffer ? "video" : "tokens")
        .SetP3(videoOffer ? run.numOfSaveMeVideoViews : run.numOfContinueRunShown)
        .SetP5(run.GetRunType())
        .SetCustomData(data.ToText())
        .AddAndSend();
}

void RunnerAnalytics::AddHighscoreEvent(const RunnerStateData& run) {
    CreateRunBuilder("run-info", "highscore", false, run)->SetP3(run.score).SetP5(run.GetRunType()).Add();
}

void RunnerAnalytics::AddRunCurrencyChanged(const std::string& currencyId, int64_t amount, int64_t balance,
                                            const RunnerStateData& run, const std::string& eventId) {
    // Each doubling belongs to one currency. With both active, seasonal tokens and score are
    // marked, but coins are not. The mark is just a label: the amount is reported as the caller
    // gave it.
    const bool isDouble = (run.isDoubleUpEventActive && currencyId == VqCurrencyManager::SeasonalTokensCurrencyId) ||
                          (run.isDoubleScoreActive && currencyId == VqCurrencyManager::ScoreCurrencyId);
    const Json data = Json::Object({{"RunType", run.GetRunType()}, {"EventID", eventId}});
    CreateRunBuilder("gc", "run", true, run)
        ->SetP1(currencyId)
        .SetP3(amount)
        .SetP4(balance)
        .SetP5(isDouble ? "double" : "")
        .SetCustomData(data.ToText())
        .Add();
}

void RunnerAnalytics::AddRunDMSkinPartChanged(int amount, const std::string& source, const RunnerStateData& run) {
    const char* id = VqCurrencyManager::DMSkinPartCurrencyId;
    // Parts collected in this run are added to the stored balance, and the result is capped at the
    // maximum: 90 stored and 20 collected with a maximum of 100 are reported as 100. The saturated
    // sum keeps very large values from overflowing before the cap applies.
    const int balance = Engine::SaturatedSum(currencyManager->GetBalanceForCurrency(id), run.skinPartsCollected);
    // Made by the tracker directly, so this event carries no elapsed time of the run.
    bqTracker->CreateBuilder("gc", "gadget-level", true)
        ->SetP1(id)
        .SetP2(source)
        .SetP3(amount)
        .SetP4(std::min(balance, currencyManager->dmSkinPartCurrencyMaxNum))
        .Add();
}

}
