#pragma once

#include <deque>

#include "core/config/ConfigDispatcher.h"
#include "core/state/GameStateManager.h"
#include "engine/content/Held.h"
#include "screens/states/BaseGameState.h"

namespace Brenvik {
class CountryCodeOverrideManager;
class UserSupportManager;
class VideoGalleryManager;
}

namespace Brenvik::Velmora {

class ABTestManager;
class AchievementManager;
class ActiveMissions;
class AutoNewsInteraction;
class BannerSpace;
class BossCharacterManager;
class BoxesManager;
class BuilderManager;
class CameraFollowPlayer;
class CharacterManager;
class DMSkinPartManager;
class DMSpecialOfferManager;
class DMVqManager;
class DmStarRouletteManager;
class EnvironmentShaderController;
class GadgetsManager;
class GameAudioEventManager;
class GdprConsentManager;
class GenderGateManager;
class HapticManager;
class LiveOpsManager;
class ManualNewsInteraction;
class NewsStateManager;
class NewsUIProxy;
class PerformanceManager;
class PurchaseHelper;
class ReachedWorld;
class RewardVideoManager;
class RewardsManager;
class RunnerAnalytics;
class RunnerManager;
class ScreenTracker;
class SpecialEventsManager;
class StateControllerManager;
class StatesData;
class StoreIapPackManager;
class StoreManager;
class TokenEvent;
class TutorialManager;
class UIManager;
class UniverseData;
class UserManager;
class UserStateRestoreHelper;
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
class ZavavoManager;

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
///
/// A state is named by its class, for which `class ShopState;` is enough:
///
///     gameStateManager->Open<ShopState>(data);
///     if (gameStateManager->IsCurrent<ShopState>()) ...
///     gameStateManager->Of<ShopState>().ShowGoods(); // only this needs the header
class VqGameStateManager : public GameStateManager<BaseGameState, GameAction>, public ConfigStates {
    using Base = GameStateManager<BaseGameState, GameAction>;

public:
    bool inRunner = false; // a run is on, and nothing may lead out of it

    // Set by Main; states reach them through this manager.
    Engine::Wired<ABTestManager> abTestManager;
    Engine::Wired<AchievementManager> achievementManager;
    Engine::Wired<ActiveMissions> activeMissions;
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
    Engine::Wired<ReachedWorld> builderRunnerProgressionBridgeHelper;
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
    Engine::Wired<NewsUIProxy> newsUIProxy; // nobody asks it yet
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
    Engine::Wired<TokenEvent> tokenEvent;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<UIManager> uiManager;
    Engine::Wired<UniverseData> universeData;
    Engine::Wired<VqUpdateBannerManager> updateBannerManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<UserStateRestoreHelper> userStateRestoreHelper;
    Engine::Wired<UserSupportManager> userSupportManager;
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

    std::string Tag() const override { return "VqGameStateManager"; }

    /// The state of that class, for those who go by what all states have.
    template <class TState> BaseGameState* Find() const { return Find(&StateKey<TState>); }
    template <class TState> TState& Of() const { return static_cast<TState&>(*Find<TState>()); }
    template <class TState> bool IsCurrent() const { return Is<TState>(currentState); }
    template <class TState> bool Open(Engine::Value data = {}) { return ChangeState(Find<TState>(), std::move(data)); }
    template <class TState> bool CloseAndOpen(Engine::Value data = {}) {
        return CloseAndChangeState(Find<TState>(), std::move(data));
    }
    template <class TState> bool CloseAllAndOpen(Engine::Value data = {}) {
        return CloseAllAndChangeState(Find<TState>(), std::move(data));
    }
    /// Makes a state known by its class, before `Init`.
    template <class TState> void Add(TState& state) {
        state.key = &StateKey<TState>;
        allStates.push_back(&state);
    }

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

private:
    BaseGameState* Find(void (*key)()) const;
    bool Change(BaseGameState* newState, Engine::Value data);
    /// For what is asked for while the stack is between two states.
    bool Postpone(std::function<void()> request);
    void RunPostponed();
    void CloseTopState();
    void StartAtTop() { actionHandlingStateIndex = activeStates.Count() - 1; }

    Engine::List<BaseGameState*> allStates, activeStates;
    int actionHandlingStateIndex = -1; // who gets the action next
    GameAction lastAction = GameAction::None;
    bool isBetweenStates = false;
    std::deque<std::function<void()>> postponed;
    bool closeCurrentScene = false; // the next change closes just the top state
    bool firstStateChangeDone = false;
};

}
