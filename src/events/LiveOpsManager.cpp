/*
 * Takes each new remote configuration to the token event and the score event, and compares it with
 * the id and start noted in UserPrefs. A new start raises the flags that open the event's screen,
 * while a new id puts the old progress aside, resets it and brings back what was kept for the
 * present event. Restoring a saved game runs through the same update, after preparing it so that
 * restored progress isn't taken for that of another event. ApplyProperties must come before Init,
 * which adds the listener.
 */
#include "events/LiveOpsManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/FirstError.h"
#include "engine/base/Log.h"
#include "events/common/TokenEventUtils.h"
#include "events/score/ScoreEventConfigurationData.h"
#include "events/score/ScoreEventState.h"
#include "events/tokens/SeasonalTokenEventState.h"
#include "events/tokens/TokenEventConfig.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// Stores the start, and answers whether it is another than the one that was stored.
bool NoteEventStart(const char* key, DateTime start) {
    const int stamp = LiveOpsManager::StartStamp(start);
    // A key that isn't there reads as -1, so the first start normally counts as new.
    if (UserPrefs::GetInt(key, -1) == stamp) return false;
    UserPrefs::SetInt(key, stamp);
    UserPrefs::Save();
    return true;
}

bool NoteEventId(const char* key, const std::string& id) {
    // HasKey tells an id never noted from one that is stored as an empty text.
    if (UserPrefs::HasKey(key) && UserPrefs::GetString(key) == id) return false;
    UserPrefs::SetString(key, id);
    UserPrefs::Save();
    return true;
}

/// The event that is noted, by its id and its start.
std::string NotedEvent(const char* idKey, const char* startKey) {
    // Joins both, as in "spring@17", so an id that returns with another start counts as another
    // event in the kept list.
    return Format("{0}@{1}", UserPrefs::GetString(idKey), UserPrefs::GetInt(startKey));
}

/// Keeps what the player had in the event before, and returns what is kept of the present one. There is something if a
/// clock that was ahead, perhaps by several events, has come back to one that isn't over.
Json ExchangeProgress(const char* key, const std::string& before, const std::string& present, const Json& progress) {
    // The event just left goes to the front and the others follow in their order, so beyond 20 the
    // oldest drop out.
    constexpr int MostEvents = 20;
    Json kept, all = Json::Array({Json::Object({{"event", before}, {"progress", progress}})});
    for (const Json& entry : TokenEventUtils::AsList(UserPrefs::GetJson(key))) { // earlier versions kept only one
        const std::string event = entry["event"].AsText();
        // The present event's entry is taken out of the list, as its progress is in use again; an
        // older entry of the event just left gives way to the new one.
        if (event == present) kept = entry["progress"];
        if (event != present && event != before && all.Count() < MostEvents) all.Add(entry);
    }
    UserPrefs::SetJson(key, all);
    return kept;
}

}

void LiveOpsManager::ApplyProperties(VqGameStateManager& states, ConfigDispatcher& dispatcher,
                                     CharacterManager& characters, VqCurrencyManager& currencies,
                                     VqRewardingHelper& rewarding, TutorialManager& tutorials,
                                     VqBigQueryTracker& tracker, ReminderManager& reminders, UIManager& ui,
                                     VqEventBus& bus, ABTestManager& abTests, UserManager& user) {
    gameStateManager = &states;
    configDispatcher = &dispatcher;
    // Only hands the managers on; they start in Init.
    seasonalTokenEventManager.ApplyProperties(characters, currencies, rewarding, tutorials, tracker, reminders, ui, bus,
                                              abTests);
    scoreEventManager.ApplyProperties(rewarding, reminders, tracker, tutorials, characters, user, abTests, states);
    unlockedSkins.Init(characters, scoreEventManager, tracker, user);
}

void LiveOpsManager::Init() {
    seasonalTokenEventManager.Init();
    scoreEventManager.Init();
    // Comes last, so that a configuration arriving through the dispatcher finds both event
    // managers initialised.
    configDispatcher->AddGridListenerAndUpdate(this);
}

void LiveOpsManager::UpdateGridConfig(const Json& grid) {
    const UserPrefs::OneSave oneSave; // a new id must not reach the disk without its reset
    Guarded("the token event", [&] { UpdateTokenEvent(grid["ext"][SeasonalTokenEventString]); });
    Guarded("the score event", [&] { UpdateScoreEvent(grid["ext"][ScoreEventString]); });
}

void LiveOpsManager::RestoreState(const Json& progress, const Json& grid) {
    ScoreEventProgressData scoreEvent;
    // Read before anything is changed, so an error here leaves the present state as it was.
    scoreEvent.FromBEJson(progress);
    FirstError errors;
    errors.Try([&] { scoreEventManager.RestoreState(scoreEvent); });
    // Without a noted id, UpdateTokenEvent takes the next event for the first and leaves the
    // restored tokens alone. So this must precede UpdateGridConfig.
    UserPrefs::Remove(TokenEventIdKey);
    UpdateGridConfig(grid);
    // An error of the score event waits until here, so that the token event and the configuration
    // are still brought up to date.
    errors.Throw();
}

void LiveOpsManager::KeepPassOf(const Json& progress) {
    ScoreEventProgressData other;
    other.FromBEJson(progress);
    scoreEventManager.KeepPassOf(other);
}

void LiveOpsManager::UpdateTokenEvent(const Json& node) {
    SeasonalTokenEventManager& event = seasonalTokenEventManager;
    // Must be read before the notes below overwrite the id and the start.
    const std::string before = NotedEvent(TokenEventIdKey, TokenEventHashIdKey);
    // Everything below reads Configuration(), so it goes on only after an update that was taken.
    if (!event.UpdateGridConfig(node)) return;
    // Looks at the start alone: an event that runs again under the same id opens its screen, but
    // its tokens stay.
    if (NoteEventStart(TokenEventHashIdKey, event.Configuration()->startTime)) {
        event.SetForceTokenEventScreenOpen(true);
        event.SetForceRouletteTokenReward(true);
        event.SetStartEventFirstTime(true);
    }
    // Asked before NoteEventId, which writes the key.
    const bool isFirst = !UserPrefs::HasKey(TokenEventIdKey);
    if (!NoteEventId(TokenEventIdKey, event.Configuration()->id)) return;
    if (isFirst) return; // tokens that no other event has given, as those of a restored game
    const int tokens = event.ResetSeasonalTokensCurrency();
    const std::string present = NotedEvent(TokenEventIdKey, TokenEventHashIdKey);
    // If A is left with 30 tokens for B, the list holds A with 30. If the clock goes back to A
    // while the player has 5 of B, the list holds B with 5, and the 30 are given again.
    const int kept = ExchangeProgress(TokensOfOtherEventKey, before, present, tokens).AsInt();
    if (kept > 0) event.GiveCurrencyConversion(VqCurrencyManager::SeasonalTokensCurrencyId, "reset", kept);
}

void LiveOpsManager::UpdateScoreEvent(const Json& node) {
    ScoreEventManager& event = scoreEventManager;
    const std::string before = NotedEvent(ScoreEventIdKey, ScoreEventHashIdKey);
    if (!event.UpdateGridConfig(node)) return;
    if (NoteEventStart(ScoreEventHashIdKey, event.Configuration()->operationConfiguration.startTime)) {
        event.SetForceScoreEventScreenOpen(true);
        event.SetStartEventFirstTime(true);
    }
    event.CreditOwedScore(); // to the event of that run, even if another follows
    // NoteEventId stands first so that the id is stored even when restored progress forbids the
    // reset. Unlike the token event, the very first id resets too.
    if (NoteEventId(ScoreEventIdKey, event.Configuration()->id) && !event.HasJustRestoredProgress()) {
        const std::string present = NotedEvent(ScoreEventIdKey, ScoreEventHashIdKey);
        // Copies the progress to the list before ResetProgress clears it; what was kept can be
        // taken up only after that.
        const Json kept = ExchangeProgress(ScoreOfOtherEventKey, before, present, event.Progress().ToJson());
        event.ResetProgress();
        if (kept.Exists()) event.TakeUpProgress(kept);
        event.SaveProgress();
    }
    // After a possible reset, so that it works on the progress of the present event.
    event.UseOwedPass();
}

StateDataPair LiveOpsManager::GetTokenEventsActionDestinationStateFromSourceState(BaseGameState& source,
                                                                                  bool isAutoTriggered) {
    auto data = std::make_shared<SeasonalTokenEventData>();
    data->isAutoTriggered = isAutoTriggered;
    data->previousScreen = source.Tag();
    // Set only when the player comes from the character selection; the score event's data has no
    // such choice.
    data->scrollToBottom = source.GameState() == GameStates::CharacterSelection;
    return {gameStateManager->Find<SeasonalTokenEventState>(), data};
}

StateDataPair LiveOpsManager::GetScoreEventsActionDestinationStateFromSourceState(BaseGameState& source,
                                                                                  bool isAutoTriggered) {
    auto data = std::make_shared<ScoreEventData>();
    data->isAutoTriggered = isAutoTriggered;
    data->previousScreen = source.Tag();
    return {gameStateManager->Find<ScoreEventState>(), data};
}

int LiveOpsManager::StartStamp(DateTime start) {
    const auto ticks = static_cast<uint64_t>(start.Ticks());
    // Folds 64 bits into 32 by XOR of the halves: ticks of 0x100000002 give 1 ^ 2 = 3. Unsigned,
    // so that zeros move in from the left; the result may be negative, and two starts may share a
    // stamp.
    return static_cast<int>(static_cast<uint32_t>(ticks ^ (ticks >> 32)));
}

}
