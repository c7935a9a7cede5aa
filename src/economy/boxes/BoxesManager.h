#pragma once

#include "core/config/ConfigListeners.h"
#include "economy/boxes/FreeBoxUnlockManager.h"
#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "engine/content/Held.h"
#include "user/progress/TutorialManager.h"
#include "user/services/ReminderManager.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class ActiveMissions;
class PurchaseHelper;
class ScoreEvent;
class TokenEvent;
class TutorialBoxesConfig;
class VqBigQueryTracker;
class VqGameStateManager;
class VqVideoClipManager;

/// The player's boxes, which are balances like any other, and what they hold. Raccoon boxes crack one at a time before
/// they open. Drawing and crediting rewards is in BoxesManagerRewards.cpp.
class BoxesManager : public Engine::Object,
                     public UpdateGridConfigListener,
                     public UpdateItemConfigurationListener,
                     public INotificationScheduler,
                     public OpenedBoxes {
public:
    static constexpr int MaxRaccoonBoxes = 4;
    static constexpr int FreeBoxItems = 3, RaccoonBoxItems = 3, PremiumBoxItems = 5, GadgetBoxItems = 3;

    Engine::CallbackList<Engine::DateTime> onFreeBoxUnlocked; // when it was due

    void ApplyProperties(VqCurrencyManager& currencies, PurchaseHelper& purchases, CharacterManager& characters,
                         ConfigDispatcher& dispatcher, VqVideoClipManager& videos, TutorialManager& tutorials,
                         ActiveMissions& activeMissions, VqGameStateManager& states, VqBigQueryTracker& tracker,
                         ReminderManager& reminders, ABTestManager& abTests, TokenEvent& tokens, ScoreEvent& scores,
                         BoxesManagerConfig& builtIn);
    void Init();
    void OnUpdate();
    void OnAppResume() { freeBoxUnlockManager.UnlockBoxesUnlockedDuringApplicationPause(); }
    /// The player has taken a saved game from the backend.
    void OnRestore();

    void UpdateGridConfig(const Engine::Json& grid) override;
    /// A table with a mistake is reported, and the built-in one takes its place.
    void UpdateItemConfig(const ItemConfig& table) override;
    void UpdateItemConfigToDefault(const std::string& itemId) override;
    void OnNotificationSchedule(Engine::List<Reminder>& reminders) override;

    int RaccoonBoxPrice() const { return config.boxesParametersConfig.raccoonBoxPrice; } // coins
    int PremiumBoxPrice() const { return config.boxesParametersConfig.premiumBoxPrice; } // tokens
    int RaccoonsPerBox() const { return config.boxesParametersConfig.raccoonsPerBox; }
    bool HasGadgetBox() const;
    /// Whether a mission doubles what boxes hold.
    bool CheckDoubleBoxEvent() const;

    // Free boxes.
    /// False in the one sales channel that has none.
    static bool DMcanShowFreeBox();
    bool HasFreeBoxes() const;
    bool CanOpenFreeBoxWithoutVideo() const { return false; }
    std::optional<Engine::TimeSpan> TimeUntilNextFreeBoxUnlock() const {
        return freeBoxUnlockManager.TimeUntilNextUnlock();
    }
    /// For the builder's tutorial. Does nothing while the timer may give no more.
    void GiveFreeBoxAndStartCountdown();

    // Raccoon boxes.
    bool HasMaxRaccoonBoxes() const;
    bool CanBuyRaccoonBox() const { return !HasMaxRaccoonBoxes(); }
    /// Gives as many of them as there is room for.
    void GiveRaccoonBoxes(int amount, const std::string& source);
    /// Does nothing while one is cracking.
    void StartOpeningRaccoonBox(bool fromTutorial);
    /// Also once it is ready, until it is opened.
    bool IsRaccoonBoxOpening() const { return raccoonBoxOpening; }
    /// Negative once the time is over.
    Engine::TimeSpan GetRaccoonBoxTimeLeft() const;
    /// How far the box has cracked, 0 to 1.
    float GetRaccoonBoxProgress() const;
    bool RaccoonBoxReadyToOpen() const { return raccoonBoxOpening && GetRaccoonBoxTimeLeft().ticks < 0; }
    bool IsRaccoonBoxReadyImmediately() const;
    /// Whether the next one is the super box, which cracks quickly and opens for nothing.
    bool CanOfferSuperForFree() const { return canOfferSuperFreeBox && !restoredBoxes; }
    bool WasBoxOpenedButPrizeNotClaimed() const override;
    /// In tokens. It falls to 0 as the box cracks, and never passes the price of the whole time.
    int GetOpenNowPrice() const;
    /// A refusal is reported as a missed offer.
    bool CanWatchVideoForRaccoonBox();

    // Opening a box takes these three steps, in this order. The caller makes one save of the last two.
    /// The rewards are sorted by type, and parts of outfits are the last.
    RewardList GetBoxRewards(BoxType type);
    /// Takes one from the balance, if there is one. Throws ArgumentError for a type that is no box.
    void OpenBox(BoxType type, const std::string& source);
    void AwardItems(const RewardList& rewards, BoxType type);

    /// The id of the box's account, or "ERROR".
    static std::string GetBoxIDFromBoxType(BoxType type);
    static BoxType GetBoxTypeFromRewardType(RewardType type);
    /// The name of the current state, or else of the one that is being entered, or else empty.
    std::string CurrentStateName() const;

private:
    Engine::TimeSpan RaccoonBoxTimeToOpen() const;
    Engine::TimeSpan CrackingTime(bool fromTutorial) const;
    void GiveFreeBox(Engine::DateTime unlockTime, const std::string& source);
    void StartUnlockingFreeBox(Engine::DateTime nextUnlockTime);
    void OnRaccoonBoxOpened(const std::string& source, bool isFromEvent);
    std::string GetEventIdFromSource(const std::string& source) const;
    void StoreState() const;

    bool IsFirstSkinRewardEnabled() const;
    /// True for the first boxes that a player opens. What they hold isn't drawn.
    bool HasFixedContents(BoxType type) const;
    RewardList GetTutorialBoxRewards(BoxType type, bool isFirst);
    RewardList GetOtherBoxRewards(BoxType type);
    BoxRewardConfig& ResetTable(BoxType type);

    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqVideoClipManager> videoClipManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<ActiveMissions> specialEventsManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<ReminderManager> reminderManager;
    Engine::Wired<ABTestManager> abTestManager;
    Engine::Wired<TokenEvent> tokenEvent;
    Engine::Wired<ScoreEvent> scoreEvent;
    Engine::Wired<BoxesManagerConfig> builtInConfig;

    FreeBoxUnlockManager freeBoxUnlockManager;
    BoxesManagerConfig config; // in force
    Engine::Held<TutorialBoxesConfig> tutorialBoxesConfig;

    // Stored.
    Wait raccoonBoxOpeningWait; // it stays when the box is opened
    bool raccoonBoxOpening = false;
    int boxCountSinceVideo = 0;
    bool restoredBoxes = false; // then there are neither fixed contents nor a super box
    bool canOfferSuperFreeBox = true;
};

}
