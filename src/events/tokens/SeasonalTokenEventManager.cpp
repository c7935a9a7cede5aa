/*
 * Works out from the clock, the downloaded configuration, the tutorial and a stored end date
 * whether the token event runs, and tells the event bus when that changes. There is no timer: the
 * phase moves when Enabled is asked, which passes the answer of PhaseAt to Become. ApplyProperties
 * has to come before Init, which uses the services it wires, and Init before UpdateGridConfig,
 * which needs the parser. The flags and the end date live in UserPrefs, while the configuration
 * and the phase start empty in each session.
 */
#include "events/tokens/SeasonalTokenEventManager.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "engine/base/Log.h"
#include "engine/time/Clock.h"
#include "events/tokens/TokenEventConfigParser.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "ui_toolkit/web/CachedImage.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;
using namespace SeasonalTokenEvent;

namespace {

constexpr const char* PersonalisedEndDateKey = "PersonalisedTokenEventEndDate";
constexpr const char* RouletteTokenRewardKey = "TokenEventRouletteTokenReward";
constexpr const char* ForceScreenOpenKey = "ForceScreenOpenKey";
constexpr const char* StartPendingKey = "TokenEventStartPending";

// The exchange sets the flag and yields its old value, so setting what is already there causes no
// write.
void SetStoredFlag(bool& flag, const char* key, bool value) {
    if (std::exchange(flag, value) == value) return;
    UserPrefs::SetBool(key, value);
    UserPrefs::Save();
}

}

// Both are defined here because the header merely declares TokenEventConfigParser, and a
// unique_ptr needs the complete type to delete it.
SeasonalTokenEventManager::SeasonalTokenEventManager() = default;
SeasonalTokenEventManager::~SeasonalTokenEventManager() = default;

void SeasonalTokenEventManager::ApplyProperties(CharacterManager& characters, VqCurrencyManager& currencies,
                                                VqRewardingHelper& rewarding, TutorialManager& tutorials,
                                                VqBigQueryTracker& tracker, ReminderManager& reminders, UIManager& ui,
                                                VqEventBus&, ABTestManager&) {
    characterManager = &characters;
    currencyManager = &currencies;
    rewardingHelper = &rewarding;
    tutorialManager = &tutorials;
    bqTracker = &tracker;
    reminderManager = &reminders;
    uiManager = &ui;
}

void SeasonalTokenEventManager::Init() {
    // Without a stored date the end is taken as five days from now. That default isn't written
    // here; the real date is stored when the event starts for the player.
    personalisedEndDate =
        UserPrefs::GetDateTime(PersonalisedEndDateKey, Clock::LocalNow().AddDays(DefaultPersonalisedDuration));
    forceRouletteTokenRewardInternal = UserPrefs::GetBool(RouletteTokenRewardKey);
    forceTokenEventScreenOpenInternal = UserPrefs::GetBool(ForceScreenOpenKey);
    startEventFirstTime = UserPrefs::GetBool(StartPendingKey);
    tokenEventConfigParser = std::make_unique<TokenEventConfigParser>();
    tokenEventConfigParser->Init(*rewardingHelper, *bqTracker);
    reminderManager->AddNotificationSchedulerListener(this);
}

bool SeasonalTokenEventManager::UpdateGridConfig(const Json& node) {
    // Set even when the node is missing, for that is an answer too: from now on
    // IsWaitingForDownload looks at the event's art instead of waiting for the list.
    isListKnown = true;
    if (!node.Exists() || node.IsNull()) return false;
    try {
        // Parsed into a local first, so that an exception leaves the earlier configuration and its
        // start notifications both untouched.
        auto parsed = tokenEventConfigParser->TryParseCurrentTokenEvent(node);
        cachedFutureEventStartNotifications = std::move(parsed.startNotifications);
        configuration = std::move(parsed.configuration);
    } catch (const FormatError&) { // an empty list
    }
    return configuration != nullptr;
}

// Start and end

bool SeasonalTokenEventManager::IsDue(DateTime now) const {
    return configuration && configuration->CanEnableTokenEvent(now) && tutorialManager->IsCharacterTutorialDone();
}

bool SeasonalTokenEventManager::IsWaitingForDownload() const {
    const DateTime now = Clock::LocalNow();
    // Before the list has come, the missing configuration is itself what is waited for. Afterwards
    // it must be an event that is due and still lacks its creatives.
    const bool isWaiting = isListKnown ? IsDue(now) && !configuration->CreativesReady() : !configuration;
    return isWaiting && now < personalisedEndDate;
}

SeasonalTokenEventManager::Phase SeasonalTokenEventManager::PhaseAt(DateTime now) const {
    if (!IsDue(now) || !configuration->CreativesReady()) return Phase::Off;
    // The days of an event that hasn't started for the player are all to come.
    return startEventFirstTime || now < personalisedEndDate ? Phase::Running : Phase::Over;
}

bool SeasonalTokenEventManager::Enabled() {
    Become(PhaseAt(Clock::LocalNow()));
    return phase == Phase::Running;
}

// The start comes before the phase is set, so that Running is not announced without an end date.
// The phase is set before the bus is told, so a listener that asks Enabled again finds no change
// and sets off no second round.
void SeasonalTokenEventManager::Become(Phase next) {
    if (next != Phase::Off) uiManager->TryCreateSeasonalTokenSprite(configuration->tokenTexture->GetTexture());
    if (next == Phase::Running) TryStartSeasonalTokenEvent();
    const Phase before = std::exchange(phase, next);
    // The phase isn't stored and begins as Off, so this also runs at the first question of a
    // session that begins after the player's end.
    if (next == Phase::Over && before != Phase::Over) EndSeasonalTokenEvent();
    // Going from Running to Over sends both the end and the change; going from Off to Over sends
    // the end alone, as the event wasn't running before either.
    if ((next == Phase::Running) != (before == Phase::Running))
        Guarded("a change of the token event", &VqEventBus::SeasonalTokenEventChanged);
}

void SeasonalTokenEventManager::TryStartSeasonalTokenEvent() {
    if (!startEventFirstTime) return;
    // Holds the cleared flag and the new end date together. If the flag were saved alone, the
    // event would count as started with an old date.
    const UserPrefs::OneSave oneSave;
    SetStartEventFirstTime(false);
    const DateTime now = Clock::LocalNow();
    const int days = configuration->perUserDuration; // may be more than the calendar holds
    // Compared as a number of days before anything is added to a date. With 5 days per player and
    // 3.5 left, the event's own end counts. With 10 left, a start on the 1st at 15:00 ends on the
    // 6th at 0:00, since Date drops the hours: the day of the start counts as a whole one.
    const bool outlastsEvent = days > (configuration->endTime - now).TotalDays();
    const DateTime end = outlastsEvent ? configuration->endTime : now.AddDays(days).Date();
    personalisedEndDate = end.WithKind(DateTime::Kind::Unspecified); // a local time would be stored as UTC
    UserPrefs::SetDateTime(PersonalisedEndDateKey, personalisedEndDate);
    ActivateEventSkins();
    bqTracker->CreateBuilder("token-event", "event-start", true)
        ->SetP2(configuration->endTimeMillis)
        .SetP5(configuration->id)
        .AddAndSend();
}

void SeasonalTokenEventManager::ActivateEventSkins() {
    // Skins that can be shown already are passed over, and the characters are saved once after the
    // loop.
    for (const auto& deal : configuration->skinDeals)
        for (const std::string& skinId : deal->rewardData.skins)
            if (!characterManager->CanShowSkin(skinId))
                characterManager->TryEnableSkin(characterManager->GetSkinProgressionStateBySkinId(skinId), true);
    characterManager->SaveToPrefs();
}

void SeasonalTokenEventManager::EndSeasonalTokenEvent() {
    // The flag is stored, so a request to open the screen that was not used up would otherwise be
    // carried over to a later event.
    SetForceTokenEventScreenOpen(false);
    Guarded("the end of the token event", &VqEventBus::SeasonalTokenEventEnd);
}

void SeasonalTokenEventManager::SetForceRouletteTokenReward(bool value) {
    SetStoredFlag(forceRouletteTokenRewardInternal, RouletteTokenRewardKey, value);
}

void SeasonalTokenEventManager::SetForceTokenEventScreenOpen(bool value) {
    SetStoredFlag(forceTokenEventScreenOpenInternal, ForceScreenOpenKey, value);
}

void SeasonalTokenEventManager::SetStartEventFirstTime(bool value) {
    SetStoredFlag(startEventFirstTime, StartPendingKey, value);
}

// What others ask

std::optional<std::string> SeasonalTokenEventManager::ConfigurationId() const {
    return configuration ? std::optional(configuration->id) : std::nullopt;
}

std::optional<TokenEvent::WheelColours> SeasonalTokenEventManager::ColoursOnWheel() const {
    if (!configuration) return {};
    return WheelColours{configuration->rouletteRewardGrayScaleColor, configuration->rouletteRewardTextOutlineColor};
}

// Goes through Enabled, so even this lookup may start or end the event. ConfigurationId answers
// from the configuration alone, whatever the phase.
std::string SeasonalTokenEventManager::GetTokenId() { return Enabled() ? configuration->tokenId : ""; }

float SeasonalTokenEventManager::SpawnProbability() const {
    return configuration ? configuration->spawnProbability : 1;
}

bool SeasonalTokenEventManager::DoubleUpEnabled() const { return configuration && configuration->DoubleUpEnabled(); }

std::optional<TimeSpan> SeasonalTokenEventManager::DoubleUpEndTime() const {
    return configuration ? configuration->doubleUpEndTime : std::nullopt;
}

// The deal belongs to the configuration: whoever keeps the pointer past the next remote
// configuration must hold SharedConfiguration as well. If several deals sell the skin, the first
// one counts.
const Deal* SeasonalTokenEventManager::TryGetDealForSkin(const std::string& skinId) {
    if (!Enabled()) return nullptr;
    for (const auto& deal : configuration->skinDeals)
        if (deal->rewardData.skins.Contains(skinId)) return deal.get();
    return nullptr;
}

std::optional<SkinDeals::Price> SeasonalTokenEventManager::PriceOfSkin(const std::string& skinId) {
    const Deal* deal = TryGetDealForSkin(skinId);
    if (!deal) return {};
    return Price{deal->priceCurrencyId, deal->priceAmount};
}

// The first skin stands for the whole deal. A deal without skins, such as one for currency,
// doesn't count as owned and can be bought again.
bool SeasonalTokenEventManager::IsOwned(const Deal& deal) const {
    const auto& skins = deal.rewardData.skins;
    return !skins.empty() && characterManager->CharacterHasAllParts(skins[0]);
}

// A balance equal to the price is enough.
bool SeasonalTokenEventManager::CallsFor(const Deal& deal) const {
    return deal.exclamationMark && deal.priceAmount <= currencyManager->GetBalanceForCurrency(deal.priceCurrencyId) &&
           !IsOwned(deal);
}

bool SeasonalTokenEventManager::CanShowHomeButtonExclamationMark() {
    // Enabled comes first, as it also ensures that there is a configuration to read. Deals in
    // other currencies are left out, even if they are marked and can be paid.
    return Enabled() && std::ranges::any_of(configuration->deals, [this](const auto& deal) {
               return deal->priceCurrencyId == VqCurrencyManager::SeasonalTokensCurrencyId && CallsFor(*deal);
           });
}

// Payments

void SeasonalTokenEventManager::TakeCurrencyConversion(const std::string& currencyId, const std::string& trigger,
                                                       int amount) {
    // The id falls back to an empty text, so a payment goes through without a configuration as
    // well.
    currencyManager->TakeCurrencyCustomData(currencyId, amount, "", "conversion", trigger,
                                            ConfigurationId().value_or(""));
}

void SeasonalTokenEventManager::TakeCurrency(const std::string& currencyId, int amount) {
    currencyManager->TakeCurrencyCustomData(currencyId, amount, "", "token-event",
                                            configuration ? configuration->endTimeMillis : "",
                                            ConfigurationId().value_or(""));
}

void SeasonalTokenEventManager::GiveCurrencyConversion(const std::string& currencyId, const std::string& trigger,
                                                       int amount) {
    currencyManager->GotFreeCurrency(currencyId, amount, "conversion", trigger, ConfigurationId().value_or(""));
}

int SeasonalTokenEventManager::ResetSeasonalTokensCurrency() {
    // Read before the taking, which removes exactly this amount.
    const int balance = currencyManager->SeasonalTokensBalance();
    currencyManager->TakeCurrencyCustomData(VqCurrencyManager::SeasonalTokensCurrencyId, balance, "", "reset", "reset",
                                            ConfigurationId().value_or(""));
    return balance;
}

// Reminders

void SeasonalTokenEventManager::OnNotificationSchedule(List<Reminder>& reminders) {
    // These announce events to come and so don't depend on Enabled. A start date at midnight gives
    // a reminder at 10:00.
    for (const CachedTokenEventStartNotification& start : cachedFutureEventStartNotifications)
        ReminderManager::AddEventReminder(reminders, "notification.tokenevent_start_" + start.id, start.message,
                                          start.startDate.AddHours(10), start.endDate);
    // Asking may start the event at this point, which sets the end date used here and by the
    // double-up reminders below.
    if (Enabled())
        ReminderManager::AddEventReminder(reminders, "notification.tokenevent_ending_" + configuration->id,
                                          configuration->notificationEventEnding, personalisedEndDate.AddHours(-24),
                                          personalisedEndDate);
    if (configuration && configuration->HasDoubleUp()) AddDoubleUpReminders(reminders);
}

// Dereferences both double-up times, which is why the caller asks HasDoubleUp first.
void SeasonalTokenEventManager::AddDoubleUpReminders(List<Reminder>& reminders) const {
    const DateTime now = Clock::LocalNow();
    int made = 0;
    // Day 1 is today. At 15:00, a double-up that starts at 18:00 gives reminders 1, 2 and 3; one
    // that starts at 12:00 has passed for today, which is skipped without being counted, and gives
    // 2, 3 and 4. The start moves on by a day each time, so the loop ends at three reminders or at
    // the earlier of the two end dates.
    for (int day = 1; made < MaximumDoubleUpNotifications; ++day) {
        const DateTime start = now.Date().AddDays(day - 1) + *configuration->doubleUpStartTime;
        if (start >= personalisedEndDate || start >= configuration->endTime) return;
        if (start <= now || start <= configuration->startTime) continue;
        // The end is first put on the day of the start. From 22:00 to 1:00 it would lie before the
        // start, so it moves to the next day.
        const DateTime end = start.Date() + *configuration->doubleUpEndTime;
        ReminderManager::AddEventReminder(reminders, "notification.double_up_" + std::to_string(day),
                                          configuration->notificationDoubleUp, start,
                                          end > start ? end : end.AddDays(1));
        ++made;
    }
}

}
