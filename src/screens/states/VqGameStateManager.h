#pragma once

#include <deque>

#include "core/config/ConfigDispatcher.h"
#include "core/state/GameStateManager.h"
#include "engine/content/Content.h"
#include "screens/states/BaseGameState.h"

namespace Brenvik {
class CountryCodeOverrideManager;
class VideoGalleryManager;
}

namespace Brenvik::Velmora {

class ABTestManager;
class AchievementManager;
class AgeGateState;
class AutoNewsInteraction;
class AutoNewsProxyState;
class BannerSpace;
class BattlePassUnlockState;
class BenchmarkRunnerState;
class BossCharacterManager;
class BountyBoxesState;
class BoxesManager;
class BoxesRewardState;
class BuilderManager;
class BuilderRunnerProgressionBridgeHelper;
class BuilderState;
class CameraFollowPlayer;
class CharacterManager;
class CharacterSelectionState;
class ChildSafeState;
class CountryOverrideState;
class DMAntiAddictionDialogState;
class DMCpsDerivativeState;
class DMFirstSpecialOfferState;
class DMGemsSpecialOfferState;
class DMIapSpecialOfferState;
class DMRouletteInfoState;
class DMRouletteState;
class DMSKinPartTipsState;
class DMSaveMeFirstSpecialOfferState;
class DMSkinPartDailyState;
class DMSkinPartManager;
class DMSpecialOfferManager;
class DMVivoGameCenterState;
class DMVqManager;
class DmStarRouletteManager;
class EnterCouponState;
class EnvironmentShaderController;
class EventsBannerState;
class EventsInfoState;
class EventsState;
class ExitState;
class GDPRState;
class GadgetSelectionState;
class GadgetsManager;
class GameAudioEventManager;
class GameOverState;
class GdprConsentManager;
class GenderGateManager;
class GenderGateState;
class GiveUpState;
class HapticManager;
class HomeState;
class InterstitialState;
class LegalTermsState;
class LiveOpsManager;
class LoadingState;
class ManualNewsInteraction;
class NemboState;
class NewSpecialEventsState;
class NewsProxyState;
class NewsStateManager;
class NewsUIProxy;
class NoConnectionState;
class NotEnoughCurrencyState;
class NotEnoughGemsState;
class PerformanceManager;
class PrivacyPolicyState;
class ProbabilityInfoState;
class PurchaseBattlePassState;
class PurchaseHelper;
class RateAppState;
class RescueInfoState;
class RestoreConfirmState;
class RestoreState;
class RewardPopupState;
class RewardVideoManager;
class RewardsManager;
class RouletteState;
class RunnerAnalytics;
class RunnerManager;
class RunnerState;
class SaveMeState;
class ScoreEventGameOverClaimRewardsState;
class ScoreEventState;
class ScreenTracker;
class SeasonalTokenEventState;
class SettingsState;
class ShopState;
class SpecialEventsManager;
class SpecialOfferState;
class StateControllerManager;
class StatesData;
class StoreIapPackManager;
class StoreManager;
class TutorialManager;
class UIManager;
class UniverseData;
class UnlockSpecialEventsState;
class UserDataDelAffirmUIState;
class UserManager;
class UserStateRestoreHelper;
class VideoGalleryState;
class VideoState;
class VqAdManager;
class VqAgeGateManager;
class VqAutoNewsManager;
class VqBigQueryTracker;
class VqCouponManager;
class VqCurrencyManager;
class VqEventBus;
class VqEventingAppSession;
class VqGameCenterManager;
class VqGameWallManager;
class VqGridManager;
class VqInterstitialAdManager;
class VqMasterPopUpManager;
class VqPurchasingManager;
class VqPushManager;
class VqRewardingHelper;
class VqShopItemConfig;
class VqSpecialOfferConfig;
class VqUpdateBannerManager;
class VqVideoClipManager;
class WhatsNewConfiguration;
class WhatsNewState;
class ZavavoManager;
class ZavavoRewardState;

/// The states of the game, and the stack of those that are open: the lowest fills the screen, pop-ups lie over it, and
/// the top one is current.
///
/// | change                | to a state that is | the stack X Y Z becomes                       |
/// |-----------------------|--------------------|-----------------------------------------------|
/// | `ChangeState`         | open: Y            | X Y                                           |
/// |                       | a pop-up           | X Y Z N                                       |
/// |                       | any other          | N                                             |
/// |                       | none               | X Y; with one left the game quits             |
/// | `CloseAndChangeState` | not open           | X Y N                                         |
/// | `CloseAllAndChangeState` | any             | N                                             |
///
/// Screens of states that go are closed from the top. Only the state that was current gets `OnPreExit` and `OnExit`.
/// **A change is whole**: one that is asked for on the way, from a pre-exit to the exit, waits until the new state has
/// been entered, and there is nothing to close then. From `OnEnter` on it runs at once.
class VqGameStateManager : public GameStateManager<BaseGameState, GameAction>, public ConfigStates {
    using Base = GameStateManager<BaseGameState, GameAction>;

public:
    bool inRunner = false; // a run is on, and nothing may lead out of it

    // Set by Main; states reach them through this manager.
    Engine::Wired<ABTestManager> abTestManager;
    Engine::Wired<AchievementManager> achievementManager;
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<VqAgeGateManager> ageGateManager;
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<AutoNewsInteraction> autoNewsInteraction;
    Engine::Wired<VqAutoNewsManager> autoNewsManager;
    Engine::Wired<BannerSpace> bannerSpace;
    Engine::Wired<BossCharacterManager> bossCharacterManager;
    Engine::Wired<BoxesManager> boxesManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<BuilderManager> builderManager;
    Engine::Wired<BuilderRunnerProgressionBridgeHelper> builderRunnerProgressionBridgeHelper;
    Engine::Wired<CameraFollowPlayer> cameraFollowPlayer;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<CountryCodeOverrideManager> countryCodeOverrideManager;
    Engine::Wired<VqCouponManager> couponManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<DmStarRouletteManager> dmRouletteManager;
    Engine::Wired<DMSkinPartManager> dmSkinPartManager;
    Engine::Wired<DMSpecialOfferManager> dmSpecialOfferManager;
    Engine::Wired<DMVqManager> dmVqManager;
    Engine::Wired<EnvironmentShaderController> environmentShaderController;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<GadgetsManager> gadgetsManager;
    Engine::Wired<GameAudioEventManager> gameAudioEventManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<VqGameWallManager> gameWallManager;
    Engine::Wired<GdprConsentManager> gdprConsentManager;
    Engine::Wired<GenderGateManager> genderGateManager;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<HapticManager> hapticManager;
    Engine::Wired<LiveOpsManager> liveOpsManager;
    Engine::Wired<ManualNewsInteraction> manualNewsInteraction;
    Engine::Wired<VqMasterPopUpManager> masterPopUpManager;
    Engine::Wired<NewsStateManager> newsStateManager;
    Engine::Wired<NewsUIProxy> newsUIProxy;
    Engine::Wired<PerformanceManager> performanceManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<VqPurchasingManager> purchasingManager;
    Engine::Wired<VqPushManager> pushManager;
    Engine::Wired<RewardVideoManager> rewardVideoManager;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<RunnerAnalytics> runnerAnalytics;
    Engine::Wired<RunnerManager> runnerManager;
    Engine::Wired<StateControllerManager> sceneControllerManager;
    Engine::Wired<ScreenTracker> screenTracker;
    Engine::Wired<VqShopItemConfig> shopItemConfig;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<VqSpecialOfferConfig> specialOfferConfig;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<StoreManager> storeManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<UIManager> uiManager;
    Engine::Wired<UniverseData> universeData;
    Engine::Wired<VqUpdateBannerManager> updateBannerManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<UserStateRestoreHelper> userStateRestoreHelper;
    Engine::Wired<VqVideoClipManager> videoClipManager;
    Engine::Wired<VideoGalleryManager> videoGalleryManager;
    Engine::Wired<VqInterstitialAdManager> vqInterstitialAdManager;
    Engine::Wired<WhatsNewConfiguration> whatsNewConfiguration;
    Engine::Wired<ZavavoManager> zavavoManager;
    Engine::Callback<> onNullStateEnter; // the last state was left
    Engine::Ref<StatesData> stateData;   // an entry here counts before one of the partner edition
    Engine::Held<StatesData> dmStatesData;

    /// Once, when the game enters its first state after the benchmark.
    Engine::CallbackList<BaseGameState*> onFirstStateChange;

    // In the order in which they are made.
    Engine::Wired<HomeState> homeState;
    Engine::Wired<RunnerState> runnerState;
    Engine::Wired<NewsProxyState> newsProxyState;
    Engine::Wired<ShopState> shopState;
    Engine::Wired<NoConnectionState> noConnectionState;
    Engine::Wired<InterstitialState> interstitialState;
    Engine::Wired<NemboState> nemboState;
    Engine::Wired<VideoState> videoState;
    Engine::Wired<VideoGalleryState> videoGalleryState;
    Engine::Wired<RouletteState> rouletteState;
    Engine::Wired<AgeGateState> ageGateState;
    Engine::Wired<GenderGateState> genderGateState;
    Engine::Wired<GDPRState> gdprState;
    Engine::Wired<BuilderState> builderState;
    Engine::Wired<SaveMeState> saveMeState;
    Engine::Wired<GiveUpState> giveUpState;
    Engine::Wired<GameOverState> gameOverState;
    Engine::Wired<SettingsState> settingsState;
    Engine::Wired<BenchmarkRunnerState> benchmarkRunnerState;
    Engine::Wired<LegalTermsState> legalTermsState;
    Engine::Wired<CountryOverrideState> countryOverrideState;
    Engine::Wired<ExitState> exitState;
    Engine::Wired<BountyBoxesState> bountyBoxesState;
    Engine::Wired<RateAppState> rateAppState;
    Engine::Wired<EventsState> eventsState;
    Engine::Wired<PrivacyPolicyState> privacyPolicyState;
    Engine::Wired<ChildSafeState> childSafeState;
    Engine::Wired<RestoreState> restoreState;
    Engine::Wired<RestoreConfirmState> restoreConfirmState;
    Engine::Wired<NotEnoughCurrencyState> notEnoughCurrencyState;
    Engine::Wired<ProbabilityInfoState> probabilityInfoState;
    Engine::Wired<BoxesRewardState> boxesRewardState;
    Engine::Wired<RescueInfoState> rescueInfoState;
    Engine::Wired<RewardPopupState> rewardPopupState;
    Engine::Wired<NotEnoughGemsState> notEnoughGemsState;
    Engine::Wired<CharacterSelectionState> characterSelectionState;
    Engine::Wired<LoadingState> loadingState;
    Engine::Wired<EventsBannerState> eventsBannerState;
    Engine::Wired<AutoNewsProxyState> autoNewsProxyState;
    Engine::Wired<EventsInfoState> eventsInfoState;
    Engine::Wired<EnterCouponState> enterCouponState;
    Engine::Wired<ZavavoRewardState> zavavoRewardState;
    Engine::Wired<WhatsNewState> whatsNewState;
    Engine::Wired<UnlockSpecialEventsState> unlockSpecialEventsState;
    Engine::Wired<NewSpecialEventsState> newSpecialEventsState;
    Engine::Wired<SpecialOfferState> specialOfferState;
    Engine::Wired<SeasonalTokenEventState> seasonalTokenEventState;
    Engine::Wired<GadgetSelectionState> gadgetSelectionState;
    Engine::Wired<ScoreEventState> scoreEventState;
    Engine::Wired<PurchaseBattlePassState> purchaseBattlePassState;
    Engine::Wired<BattlePassUnlockState> battlePassUnlockState;
    Engine::Wired<ScoreEventGameOverClaimRewardsState> scoreEventGameOverClaimRewardsState;

    // The partner edition's.
    Engine::Wired<DMFirstSpecialOfferState> dmFirstSpecialOfferState;
    Engine::Wired<DMSaveMeFirstSpecialOfferState> dmSaveMeFirstSpecialOfferState;
    Engine::Wired<DMIapSpecialOfferState> dmIapSpecialOfferState;
    Engine::Wired<DMGemsSpecialOfferState> dmGemsSpecialOfferState;
    Engine::Wired<DMCpsDerivativeState> dmCpsDerivativeState;
    Engine::Wired<DMAntiAddictionDialogState> dmAntiAddictionDialogState;
    Engine::Wired<DMVivoGameCenterState> vivoGameCenterState;
    Engine::Wired<UserDataDelAffirmUIState> userDataDelAffirmUIState;
    Engine::Wired<DMSKinPartTipsState> dmSkinPartTipsState;
    Engine::Wired<DMSkinPartDailyState> dmSkinPartDailyState;
    Engine::Wired<DMRouletteState> dmRouletteState;
    Engine::Wired<DMRouletteInfoState> dmRouletteInfoState;

    std::string Tag() const override { return "VqGameStateManager"; }
    const Engine::List<BaseGameState*>& AllStates() const { return allStates; }
    const Engine::List<BaseGameState*>& ActiveStates() const { return activeStates; } // the lowest first
    GameAction LastAction() const { return lastAction; }
    bool IsOverlayPresent() const { return activeStates.size() > 1; }
    /// The one below the top; none when there is just one.
    BaseGameState* GetParentState() const;

    void Init() override;
    /// Benchmark, gates, consent, a stored game to restore, or home: called again whenever one of them is done.
    void EnterFirstState();

    /// Goes to the top state, and down from there until one handles it. False while another is being handled, a change
    /// runs, or one came in this frame already.
    bool FireAction(GameAction gameAction, Engine::Value data = {}) override;
    /// A state doesn't handle it: on to the one below.
    void FireUnhandledAction(GameAction gameAction, Engine::Value data);
    bool OnBackPress() override { return FireAction(GameAction::BackButton); }

    bool ChangeState(BaseGameState* newState, Engine::Value data = {}) override;
    bool ChangeStateDirect(BaseGameState* newState, Engine::Value data = {}) {
        return ChangeState(newState, std::move(data));
    }
    bool CloseAndChangeState(BaseGameState* newState, Engine::Value data = {});
    bool CloseAllAndChangeState(BaseGameState* newState, Engine::Value data = {});
    /// Without a change of state: nobody is told.
    void CloseAllOverlyingStates();

    // Fresh configurations wait for a state that can take them.
    bool CanLoadGrid() const override;
    void ListenToStateEnter(Engine::Callback<> callback) override;

protected:
    void HandleFireAction(GameAction gameAction, Engine::Value data) override;
    bool BlockStateChange(BaseGameState* newState) override;
    void StartStateChange() override;
    void OnStateChanged() override;
    void OnStateEnterEvent(BaseGameState* newState, BaseGameState* state, Engine::Value data) override;
    void ToNullState() override;
    bool CanLoadLevel() override { return false; }
    std::string LoadLevelName() override;
    Pair<BaseGameState*, Engine::Value> GetEntryStateAndData() override { return {}; }

    Engine::List<BaseGameState*> allStates; // filled before `Init` by the subclass that makes them

private:
    bool Change(BaseGameState* newState, Engine::Value data);
    /// For what is asked for while the stack is between two states.
    bool Postpone(std::function<void()> request);
    void RunPostponed();
    void CloseTopState();
    void StartAtTop() { actionHandlingStateIndex = activeStates.Count() - 1; }

    Engine::List<BaseGameState*> activeStates;
    int actionHandlingStateIndex = -1; // who gets the action next
    GameAction lastAction = GameAction::None;
    bool isBetweenStates = false;
    std::deque<std::function<void()>> postponed;
    bool closeCurrentScene = false; // the next change closes just the top state
    bool firstStateChangeDone = false;
};

}
