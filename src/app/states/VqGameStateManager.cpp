/*
 * Makes the game's states, ties each to its table entry, and keeps the stack of open ones. A
 * change passes through ChangeState or one of its closing variants to the base class, which can be
 * held back by BlockStateChange; StartStateChange then closes, opens and loads screens. Actions
 * start at the top of the stack and walk down through FireUnhandledAction. Init has to run before
 * any change, because changes read the mode and name from the table entries.
 */
#include "app/states/VqGameStateManager.h"

#include "app/home/HomeState.h"
#include "app/performance/PerformanceManager.h"
#include "app/screens/StateControllerManager.h"
#include "app/shell/ExitState.h"
#include "app/shell/LoadingState.h"
#include "app/shell/NoConnectionState.h"
#include "app/shell/VideoGalleryState.h"
#include "app/states/StatesData.h"
#include "app/states/UnbuiltState.h"
#include "core/logging/KvLog.h"
#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "monetisation/InterstitialState.h"
#include "partner/DMAntiAddictionDialogState.h"
#include "settings/AgeGateState.h"
#include "settings/AutoNewsProxyState.h"
#include "settings/GDPRState.h"
#include "settings/GenderGateState.h"
#include "settings/RateAppState.h"
#include "settings/WhatsNewState.h"
#include "user/UserStateRestoreHelper.h"
#include "user/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

VqGameStateManager::VqGameStateManager() = default;
VqGameStateManager::~VqGameStateManager() = default;

// A field typed as plain BaseGameState gets an UnbuiltState, any other field an object of its own
// type.
template <class T>
void VqGameStateManager::Create(Engine::Wired<T>& field, GameStates id) {
    using Made = std::conditional_t<std::is_same_v<T, BaseGameState>, UnbuiltState, T>;
    auto state = std::make_unique<Made>(*this, id);
    field = state.get();
    allStates.push_back(state.get());
    // Moved last, because the raw pointers above have to be taken while the local still holds the
    // object. The field and allStates only refer to it; ownedStates keeps it alive as long as the
    // manager.
    ownedStates.push_back(std::move(state));
}

// States have to exist before they can be given entries, and DMInitState also loads the second
// table that the loop falls back on.
void VqGameStateManager::Init() {
    CreateStates();
    DMInitState();
    for (BaseGameState* state : allStates) {
        const StateData* entry = stateData ? stateData->Find(state->GameState()) : nullptr;
        // Asked only if the main table is absent or has no entry, so a state listed in both takes
        // the main one.
        if (!entry && dMStatesData) entry = dMStatesData->Find(state->GameState());
        if (!entry) KvLog::ErrorT(Tag(), "The table of states has no entry {0}", Engine::NameOf(state->GameState()));
        state->data = entry;
    }
    Base::Init();
    whatsNewState->Init();
}

// The order of these calls becomes the order of AllStates, with the states of DMInitState after
// them.
void VqGameStateManager::CreateStates() {
    using S = GameStates;
    Create(homeState, S::Home);
    Create(runnerState, S::Runner);
    Create(newsProxyState, S::NewsProxy);
    Create(shopState, S::Shop);
    Create(noConnectionState, S::NoConnection);
    Create(interstitialState, S::Interstitial);
    Create(nemboState, S::Nembo);
    Create(videoState, S::Video);
    Create(videoGalleryState, S::VideoGallery);
    Create(rouletteState, S::Reward);
    Create(ageGateState, S::AgeGate);
    Create(genderGateState, S::GenderGate);
    Create(gDPRState, S::GDPR);
    Create(builderState, S::BuilderState);
    Create(saveMeState, S::SaveMe);
    Create(giveUpState, S::GiveUp);
    Create(gameOverState, S::GameOver);
    Create(settingsState, S::Settings);
    Create(benchmarkRunnerState, S::BenchmarkRunnerState);
    Create(legalTermsState, S::LegalTerms);
    Create(countryOverrideState, S::CountryOverride);
    Create(exitState, S::Exit);
    Create(bountyBoxesState, S::BountyBoxes);
    Create(rateAppState, S::RateApp);
    Create(eventsState, S::Events);
    Create(privacyPolicyState, S::PrivacyPolicy);
    Create(childSafeState, S::ChildSafe);
    Create(restoreState, S::Restore);
    Create(restoreConfirmState, S::RestoreConfirm);
    Create(notEnoughCurrencyState, S::NotEnoughCurrency);
    Create(probabilityInfoState, S::ProbabilityInfo);
    Create(boxesRewardState, S::BoxesReward);
    Create(rescueInfoState, S::RescueInfo);
    Create(rewardPopupState, S::RewardPopup);
    Create(notEnoughGemsState, S::NotEnoughGems);
    Create(characterSelectionState, S::CharacterSelection);
    Create(loadingState, S::Loading);
    Create(eventsBannerState, S::Banner);
    Create(autoNewsProxyState, S::AutoNewsProxy);
    Create(eventsInfoState, S::EventsInfo);
    Create(enterCouponState, S::EnterCoupon);
    Create(zavavoRewardState, S::ZavavoRewardState);
    Create(whatsNewState, S::WhatsNew);
    Create(unlockSpecialEventsState, S::UnlockSpecialEvents);
    Create(newSpecialEventsState, S::NewSpecialEvents);
    Create(specialOfferState, S::SpecialOfferState);
    Create(seasonalTokenEventState, S::SeasonalTokens);
    Create(gadgetSelectionState, S::GadgetSelection);
    Create(scoreEventState, S::ScoreEvent);
    Create(purchaseBattlePassState, S::PurchaseBattlePass);
    Create(battlePassUnlockState, S::BattlePassUnlock);
    Create(scoreEventGameOverClaimRewardsState, S::ScoreEventGameOverClaimRewards);
}

void VqGameStateManager::DMInitState() {
    dMStatesData = Engine::Content::Load<StatesData>("DMStatesData");

    using S = GameStates;
    Create(dMFirstSpecialOfferState, S::DMFirstSpecialOfferState);
    Create(dMSaveMeFirstSpecialOfferState, S::DMSaveMeFirstSpecialOfferState);
    Create(dMIapSpecialOfferState, S::DMSpecialOfferState);
    Create(dMGemsSpecialOfferState, S::DMGemsSpecialOfferState);
    Create(dMCpsDerivativeState, S::DMCpsDerivativeState);
    Create(dMAntiAddictionDialogState, S::DMAntiAddictionDialogState);
    Create(vivoGameCenterState, S::DMVivoGameCenter);
    Create(userDataDelAffirmUIState, S::UserDataDelAffirmUIState);
    Create(dMSKinPartTipsState, S::DMSKinPartTipsState);
    Create(dMSkinPartDailyState, S::DMSkinPartDailyState);
    Create(dMRouletteState, S::DMRoulette);
    Create(dMRouletteInfoState, S::DMRouletteInfo);
}

Pair<BaseGameState*, Engine::Value> VqGameStateManager::GetEntryStateAndData() {
    // All are asked each time: they bring themselves up to date.
    const bool isQualityUnknown = performanceManager->MustPerformQualityCheck(), asksAge = ageGateState->CanOpen(),
               asksGender = genderGateState->CanOpen(), asksConsent = gDPRState->CanOpen();
    // The first that applies wins, so with both age and consent outstanding the age gate comes
    // first, and consent follows when EnterFirstState is called again.
    if (isQualityUnknown) return {benchmarkRunnerState, {}};
    if (asksAge) return {ageGateState, {}};
    if (asksGender) return {genderGateState, {}};
    if (asksConsent) return {gDPRState, {}};
    // Asked only once the check and the gates have nothing left to do.
    if (userStateRestoreHelper->IsRestoreReady()) return {restoreState, {}};
    return {homeState, std::make_shared<HomeStateData>()};
}

void VqGameStateManager::EnterFirstState() {
    auto [state, entryData] = GetEntryStateAndData();
    ChangeState(state, entryData);
    // Asked again after the change: while the quality check is still due, this entry doesn't count
    // as the first.
    if (firstStateChangeDone || performanceManager->MustPerformQualityCheck()) return;
    // Set before the listeners run, so one that calls EnterFirstState again can't trigger a second
    // round.
    firstStateChangeDone = true;
    onFirstStateChange(state);
}

BaseGameState* VqGameStateManager::GetParentState() const {
    // The size check keeps the index in range: X Y Z gives Y, while X alone or an empty stack
    // gives null.
    return IsOverlayPresent() ? activeStates[activeStates.size() - 2] : nullptr;
}

bool VqGameStateManager::FireAction(GameAction gameAction, Engine::Value actionData) {
    return !actionProcessing && Base::FireAction(gameAction, std::move(actionData));
}

void VqGameStateManager::HandleFireAction(GameAction gameAction, Engine::Value actionData) {
    lastAction = gameAction;
    StartAtTop(); // whatever the last action or a closed screen left behind
    // Needs at least one open state, since an empty stack would leave the index at -1.
    activeStates[static_cast<size_t>(actionHandlingStateIndex)]->OnAction(gameAction, std::move(actionData));
}

void VqGameStateManager::FireUnhandledAction(GameAction gameAction, Engine::Value actionData) {
    // Lowered before use, so the state that passed the action on isn't asked again. With three
    // open states the index goes 2, 1, 0, and at -1 the action is logged as unhandled.
    if (--actionHandlingStateIndex >= 0)
        activeStates[static_cast<size_t>(actionHandlingStateIndex)]->OnAction(gameAction, std::move(actionData));
    else
        KvLog::ErrorT(Tag(), "Unhandled action {0} in {1}", Engine::NameOf(gameAction), currentState ? currentState->Tag() : "");
}

// True stops the change. A null state with one screen left means quitting, and there the ad
// manager's answer decides.
bool VqGameStateManager::BlockStateChange(BaseGameState* newState) {
    if (newState && !newState->CanBeEntered()) return true;
    if (!newState && activeStates.size() == 1) return interstitialAdManager->QuitWithPostitial();
    return stateChanging;
}

bool VqGameStateManager::ChangeState(BaseGameState* newState, Engine::Value changeData) {
    // Null means going back: from X Y Z the target becomes Y. With only X open it stays null,
    // which BlockStateChange treats as quitting.
    if (!newState) newState = GetParentState();
    bqTracker->StartScreenChange(newState);
    return Base::ChangeState(newState, std::move(changeData));
}

bool VqGameStateManager::CloseAndChangeState(BaseGameState* newState, Engine::Value changeData) {
    bqTracker->StartScreenChange(newState);
    // StartStateChange runs inside the base call and picks this up there, so it has to be set
    // first.
    closeCurrentScene = true;
    const bool changed = Base::ChangeState(newState, std::move(changeData));
    closeCurrentScene = false; // a change that didn't happen leaves nothing for the next one
    return changed;
}

bool VqGameStateManager::CloseAllAndChangeState(BaseGameState* newState, Engine::Value changeData) {
    // Asked before anything closes, because a refusal after the loop would leave the player
    // without a screen.
    if (BlockStateChange(newState)) return false;
    while (!activeStates.empty()) CloseTopState();
    forceStateReload = true; // the current state gets a new screen too
    bqTracker->StartScreenChange(newState);
    return Base::ChangeState(newState, std::move(changeData));
}

void VqGameStateManager::CloseAllOverlyingStates() {
    while (IsOverlayPresent()) CloseTopState();
}

void VqGameStateManager::CloseTopState() {
    BaseGameState* top = activeStates.back();
    // Taken off the stack before its screen is destroyed. If that fails, the stack is still
    // shorter, so the loops in StartStateChange come to an end.
    activeStates.pop_back();
    sceneControllerManager->DestroyState(*top);
}

void VqGameStateManager::StartStateChange() {
    BaseGameState* next = nextState;
    // Noted before anything closes, as the steps below depend on how the stack looked at the
    // start.
    const bool isOpen = activeStates.Contains(next);
    // The flag is cleared even when the state is open, so a change nested inside this one doesn't
    // inherit it.
    const bool closeOne = std::exchange(closeCurrentScene, false) && !isOpen;

    FirstError errors;
    if (closeOne) {
        // An open target stops the loop once it is on top, so X Y Z with target Y becomes X Y. A
        // target that isn't open is never met, so Default mode empties the stack. Stack mode skips
        // this and leaves all open.
        if (!activeStates.empty()) errors.Try([&] { CloseTopState(); });
    } else if (isOpen || next->data->mode == Modes::Default) {
        while (!activeStates.empty() && activeStates.back() != next) errors.Try([&] { CloseTopState(); });
    }

    // The current state asked for again is left to the base class. After CloseAllAndChangeState
    // the stack is empty, so even the same state takes the other branch and gets a new screen.
    if (isOpen && next == currentState) {
        errors.Try([&] { Base::StartStateChange(); });
    } else {
        // A state that was merely covered keeps its screen and isn't loaded again. A new one is on
        // the stack before its screen is made, and OnLoad follows because it works with the
        // controllers.
        if (!isOpen) {
            activeStates.push_back(next);
            errors.Try([&] { sceneControllerManager->InstantiateState(*next); });
            errors.Try([&] { next->OnLoad(currentState, data); });
        }
        errors.Try([&] { OnStateChanged(); });
    }
    // The stack has changed, so the old index may point past its end or at another state. Errors
    // are thrown only after this.
    StartAtTop();
    errors.Throw();
}

void VqGameStateManager::OnStateChanged() {
    // The first change has no previous state, so StartUp takes its place.
    bqTracker->TryAddScreenEnterEvent(previousState ? previousState->Tag() : "StartUp", nextState ? nextState->Tag() : "",
                                      Engine::NameOf(lastAction));
    Base::OnStateChanged();
}

std::string VqGameStateManager::LoadLevelName() { return nextState->Tag(); }

// Before the first state is entered nothing can object, so the answer is yes.
bool VqGameStateManager::CanLoadGrid() const { return !currentState || currentState->CanLoadGrid(); }

void VqGameStateManager::ListenToStateEnter(Engine::Callback<> callback) {
    // The callback is copied into the listener, which drops the state and data it is given.
    onStateEnter.Add([callback](BaseGameState*, Engine::Value) { callback(); });
}

}
