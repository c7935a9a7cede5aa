#pragma once

#include <memory>

#include "characters/SkinDeals.h"
#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"
#include "engine/values/Json.h"
#include "kinds/LiveEvents.h"
#include "user/services/ReminderManager.h"

namespace Brenvik {
class CachedImage;
}

namespace Brenvik::Velmora {

class ABTestManager;
class CharacterManager;
class TokenEventConfigParser;
class TutorialManager;
class UIManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqRewardingHelper;

namespace SeasonalTokenEvent {
struct CachedTokenEventStartNotification;
struct Config;
struct Deal;
}

/// The seasonal token event: whether it runs for this player and until when, its payments and its reminders. A
/// player's days count from the moment at which the event is first enabled for them.
class SeasonalTokenEventManager : public Engine::Object,
                                  public INotificationScheduler,
                                  public SkinDeals,
                                  public TokenEvent {
public:
    static constexpr int MaximumDoubleUpNotifications = 3;
    static constexpr int DefaultPersonalisedDuration = 5; // days

    SeasonalTokenEventManager();
    ~SeasonalTokenEventManager() override;
    void ApplyProperties(CharacterManager& characters, VqCurrencyManager& currencies, VqRewardingHelper& rewarding,
                         TutorialManager& tutorials, VqBigQueryTracker& tracker, ReminderManager& reminders,
                         UIManager& ui, VqEventBus&, ABTestManager&);
    void Init();
    /// Takes "ext"."tEs", and returns whether there is an event after it. One that is missing, empty or faulty leaves
    /// the earlier event in force.
    bool UpdateGridConfig(const Engine::Json& node);

    /// True once the character tutorial is done and all art is downloaded, until the player's end date. Asking is what
    /// starts and ends the event: the listeners of the event bus are told from here, and may ask again.
    bool Enabled() override;
    bool IsWaitingForDownload() const override;
    /// Null without an event. It may be there while the event isn't enabled.
    const SeasonalTokenEvent::Config* Configuration() const { return configuration.get(); }
    /// For those who keep it beyond the next remote configuration.
    std::shared_ptr<const SeasonalTokenEvent::Config> SharedConfiguration() const { return configuration; }
    std::optional<std::string> ConfigurationId() const override;
    std::optional<WheelColours> ColoursOnWheel() const override;
    std::string GetTokenId() override;
    /// The player's own end of the event, by the wall clock.
    Engine::DateTime PersonalisedEndDate() const { return personalisedEndDate; }
    float SpawnProbability() const;
    bool DoubleUpEnabled() const;
    /// The local time of day at which tokens stop counting twice.
    std::optional<Engine::TimeSpan> DoubleUpEndTime() const;
    /// Null unless the event is enabled and sells that skin.
    const SeasonalTokenEvent::Deal* TryGetDealForSkin(const std::string& skinId);
    std::optional<Price> PriceOfSkin(const std::string& skinId) override;
    /// Whether the player has the whole outfit that the deal sells.
    bool IsOwned(const SeasonalTokenEvent::Deal& deal) const;
    /// Whether it is a marked deal that the player can pay, and has a use for.
    bool CallsFor(const SeasonalTokenEvent::Deal& deal) const;
    /// Whether such a deal costs what the event gives.
    bool CanShowHomeButtonExclamationMark();

    // What a new event has yet to do. All three are saved when they change.

    bool ForceRouletteTokenReward() const override { return forceRouletteTokenRewardInternal; }
    void SetForceRouletteTokenReward(bool value) override;
    /// Home opens the event's screen by itself. False while the event isn't enabled.
    bool ForceTokenEventScreenOpen() const { return forceTokenEventScreenOpenInternal && phase == Phase::Running; }
    void SetForceTokenEventScreenOpen(bool value);
    void SetStartEventFirstTime(bool value);

    // Payments, which analytics attribute to the event. Each writes at once: a deal needs a `OneSave` around them.

    void TakeCurrencyConversion(const std::string& currencyId, const std::string& trigger, int amount);
    void TakeCurrency(const std::string& currencyId, int amount);
    void GiveCurrencyConversion(const std::string& currencyId, const std::string& trigger, int amount);
    /// Returns how many there were.
    int ResetSeasonalTokensCurrency();

    void EndSeasonalTokenEvent();
    void OnNotificationSchedule(Engine::List<Reminder>& reminders) override;

private:
    enum class Phase { Off, Running, Over }; // over for this player

    bool IsDue(Engine::DateTime now) const;
    Phase PhaseAt(Engine::DateTime now) const;
    void Become(Phase next);
    void TryStartSeasonalTokenEvent();
    void ActivateEventSkins();
    void AddDoubleUpReminders(Engine::List<Reminder>& reminders) const;

    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<ReminderManager> reminderManager;
    Engine::Wired<UIManager> uiManager;

    std::unique_ptr<TokenEventConfigParser> tokenEventConfigParser;
    std::shared_ptr<const SeasonalTokenEvent::Config> configuration;
    std::vector<SeasonalTokenEvent::CachedTokenEventStartNotification> cachedFutureEventStartNotifications;
    Phase phase = Phase::Off; // at the last question
    bool isListKnown = false; // since the start

    // Stored.
    Engine::DateTime personalisedEndDate;
    bool forceRouletteTokenRewardInternal = false, forceTokenEventScreenOpenInternal = false;
    bool startEventFirstTime = false;
};

}
