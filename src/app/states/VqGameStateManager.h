#pragma once

#include <memory>

#include "app/states/BaseGameState.h"
#include "core/config/ConfigDispatcher.h"
#include "core/state/GameStateManager.h"

namespace Brenvik {
class AppSession;
class EventBus;
class GridManager;
class VideoGalleryManager;
}

namespace Brenvik::Velmora {

class AgeGateState;
class AutoNewsProxyState;
class DMAntiAddictionDialogState;
class ExitState;
class GDPRState;
class GenderGateState;
class HapticManager;
class HomeState;
class InterstitialState;
class LoadingState;
class NoConnectionState;
class PerformanceManager;
class RateAppState;
class StateControllerManager;
class StatesData;
class TutorialManager;
class UIManager;
class UserStateRestoreHelper;
class VideoGalleryState;
class VqAdManager;
class VqBigQueryTracker;
class VqInterstitialAdManager;
class WhatsNewState;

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
/// A change asked for inside `OnExit` or `OnEnter` runs at once, inside the one that is being completed.
class VqGameStateManager : public GameStateManager<BaseGameState, GameAction>, public ConfigStates {
    using Base = GameStateManager<BaseGameState, GameAction>;

public:
    VqGameStateManager();
    ~VqGameStateManager() override;

    // Set by Main; states reach them through this manager.
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<AppSession> appSession;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<HapticManager> hapticManager;
    Engine::Wired<PerformanceManager> performanceManager;
    Engine::Wired<StateControllerManager> sceneControllerManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<UIManager> uIManager;
    Engine::Wired<UserStateRestoreHelper> userStateRestoreHelper;
    Engine::Wired<VideoGalleryManager> videoGalleryManager;
    Engine::Wired<VqInterstitialAdManager> vqInterstitialAdManager;
    Engine::Callback<> onNullStateEnter; // the last state was left
    Engine::Ref<StatesData> stateData;   // an entry here counts before one of the partner edition
    Engine::Ref<StatesData> dMStatesData;

    /// Once, when the game enters its first state after the benchmark.
    Engine::CallbackList<BaseGameState*> onFirstStateChange;

    // In the order in which they are made. Not built yet: the plain BaseGameStates, which refuse to be entered.
    Engine::Wired<HomeState> homeState;
    Engine::Wired<BaseGameState> runnerState, newsProxyState, shopState;
    Engine::Wired<NoConnectionState> noConnectionState;
    Engine::Wired<InterstitialState> interstitialState;
    Engine::Wired<BaseGameState> nemboState, videoState;
    Engine::Wired<VideoGalleryState> videoGalleryState;
    Engine::Wired<BaseGameState> rouletteState;
    Engine::Wired<AgeGateState> ageGateState;
    Engine::Wired<GenderGateState> genderGateState;
    Engine::Wired<GDPRState> gDPRState;
    Engine::Wired<BaseGameState> builderState, saveMeState, giveUpState, gameOverState, settingsState,
        benchmarkRunnerState, legalTermsState, countryOverrideState;
    Engine::Wired<ExitState> exitState;
    Engine::Wired<BaseGameState> bountyBoxesState;
    Engine::Wired<RateAppState> rateAppState;
    Engine::Wired<BaseGameState> eventsState, privacyPolicyState, childSafeState, restoreState, restoreConfirmState,
        notEnoughCurrencyState, probabilityInfoState, boxesRewardState, rescueInfoState, rewardPopupState,
        notEnoughGemsState, characterSelectionState;
    Engine::Wired<LoadingState> loadingState;
    Engine::Wired<BaseGameState> eventsBannerState;
    Engine::Wired<AutoNewsProxyState> autoNewsProxyState;
    Engine::Wired<BaseGameState> eventsInfoState, enterCouponState, zavavoRewardState;
    Engine::Wired<WhatsNewState> whatsNewState;
    Engine::Wired<BaseGameState> unlockSpecialEventsState, newSpecialEventsState, specialOfferState,
        seasonalTokenEventState, gadgetSelectionState, scoreEventState, purchaseBattlePassState, battlePassUnlockState,
        scoreEventGameOverClaimRewardsState;
    // The partner edition's.
    Engine::Wired<BaseGameState> dMFirstSpecialOfferState, dMSaveMeFirstSpecialOfferState, dMIapSpecialOfferState,
        dMGemsSpecialOfferState, dMCpsDerivativeState;
    Engine::Wired<DMAntiAddictionDialogState> dMAntiAddictionDialogState;
    Engine::Wired<BaseGameState> vivoGameCenterState, userDataDelAffirmUIState, dMSKinPartTipsState,
        dMSkinPartDailyState, dMRouletteState, dMRouletteInfoState;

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
    bool ChangeStateDirect(BaseGameState* newState, Engine::Value data = {}) { return ChangeState(newState, std::move(data)); }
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
    void ToNullState() override { onNullStateEnter(); }
    bool CanLoadLevel() override { return false; }
    std::string LoadLevelName() override;
    Pair<BaseGameState*, Engine::Value> GetEntryStateAndData() override;

private:
    void CreateStates();
    void DMInitState();
    template <class T> void Create(Engine::Wired<T>& field, GameStates id);
    void CloseTopState();
    void StartAtTop() { actionHandlingStateIndex = activeStates.Count() - 1; }

    std::vector<std::unique_ptr<BaseGameState>> ownedStates;
    Engine::List<BaseGameState*> allStates, activeStates;
    int actionHandlingStateIndex = -1; // who gets the action next
    GameAction lastAction = GameAction::None;
    bool closeCurrentScene = false; // the next change closes just the top state
    bool firstStateChangeDone = false;
};

}
