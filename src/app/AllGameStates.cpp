/*
 * Makes one state object for each entry in stateClasses, hands their addresses to the named
 * fields, and decides which state the game opens with. Init has to run before the entry choice: it
 * makes the states, then fills the fields, then lets the base manager initialise.
 * GetEntryStateAndData reads those fields and walks a fixed priority, from the quality check
 * through the three gates and a waiting restore down to the home screen. It returns the state
 * together with the data that it is to be entered with.
 */
#include "app/AllGameStates.h"

#include "economy/ads/InterstitialState.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/coupons/EnterCouponState.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/partner/offers/DMFirstSpecialOfferState.h"
#include "economy/partner/offers/DMGemsSpecialOfferState.h"
#include "economy/partner/offers/DMIapSpecialOfferState.h"
#include "economy/partner/offers/DMSaveMeFirstSpecialOfferState.h"
#include "economy/partner/roulette/DMRouletteInfoState.h"
#include "economy/partner/roulette/DMRouletteState.h"
#include "economy/partner/skins/DMSKinPartTipsState.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/ZavavoRewardState.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/NotEnoughGemsState.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/RouletteState.h"
#include "economy/videos/VideoState.h"
#include "engine/content/Content.h"
#include "events/missions/EventsBannerState.h"
#include "events/missions/EventsInfoState.h"
#include "events/missions/EventsState.h"
#include "events/missions/NewSpecialEventsState.h"
#include "events/missions/UnlockSpecialEventsState.h"
#include "events/score/ScoreEventState.h"
#include "events/score/pass/BattlePassUnlockState.h"
#include "events/score/pass/PurchaseBattlePassState.h"
#include "events/tokens/SeasonalTokenEventState.h"
#include "hub/NemboState.h"
#include "hub/builder/BuilderState.h"
#include "hub/game_over/GameOverState.h"
#include "hub/game_over/ScoreEventGameOverClaimRewardsState.h"
#include "hub/home/HomeState.h"
#include "hub/offers/DMSkinPartDailyState.h"
#include "hub/selection/CharacterSelectionState.h"
#include "news/AutoNewsProxyState.h"
#include "news/NewsProxyState.h"
#include "news/WhatsNewState.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "partner/dialogs/DMCpsDerivativeState.h"
#include "partner/dialogs/DMVivoGameCenterState.h"
#include "run/states/BenchmarkRunnerState.h"
#include "run/states/GadgetSelectionState.h"
#include "run/states/GiveUpState.h"
#include "run/states/RescueInfoState.h"
#include "run/states/RunnerState.h"
#include "run/states/SaveMeState.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/shell/ExitState.h"
#include "screens/shell/LoadingState.h"
#include "screens/shell/NoConnectionState.h"
#include "screens/shell/VideoGalleryState.h"
#include "screens/states/RegisterState.h"
#include "screens/states/StatesData.h"
#include "settings/RateAppState.h"
#include "settings/SettingsState.h"
#include "settings/account/UserDataDelAffirmUIState.h"
#include "settings/gates/AgeGateState.h"
#include "settings/gates/GDPRState.h"
#include "settings/gates/GenderGateState.h"
#include "settings/legal/ChildSafeState.h"
#include "settings/legal/CountryOverrideState.h"
#include "settings/legal/LegalTermsState.h"
#include "settings/legal/PrivacyPolicyState.h"
#include "settings/restore/RestoreConfirmState.h"
#include "settings/restore/RestoreState.h"
#include "settings/restore/UserStateRestoreHelper.h"

namespace Brenvik::Velmora {

// Call it once for a manager: ownedStates is appended to and not cleared, so a second call would
// make another set of states beside the first.
void AllGameStates::Init() {
    // Loaded before the loop because each factory receives this manager and may read from it.
    dmStatesData = Engine::Content::Load<StatesData>("DMStatesData");
    // The registered classes, not the fields, decide what exists: a state without a field is still
    // made and owned here.
    for (const StateClass& each : stateClasses) ownedStates.push_back(each.make(*this, each.id));
    // The order of the arguments doesn't matter, since Fill finds the state by the type of the
    // field. A field that is declared but left out of this call stays unset, so adding one means
    // adding it here too.
    Fill(homeState, runnerState, newsProxyState, shopState, noConnectionState, interstitialState, nemboState,
         videoState, videoGalleryState, rouletteState, ageGateState, genderGateState, gdprState, builderState,
         saveMeState, giveUpState, gameOverState, settingsState, benchmarkRunnerState, legalTermsState,
         countryOverrideState, exitState, bountyBoxesState, rateAppState, eventsState, privacyPolicyState,
         childSafeState, restoreState, restoreConfirmState, notEnoughCurrencyState, probabilityInfoState,
         boxesRewardState, rescueInfoState, rewardPopupState, notEnoughGemsState, characterSelectionState, loadingState,
         eventsBannerState, autoNewsProxyState, eventsInfoState, enterCouponState, zavavoRewardState, whatsNewState,
         unlockSpecialEventsState, newSpecialEventsState, specialOfferState, seasonalTokenEventState,
         gadgetSelectionState, scoreEventState, purchaseBattlePassState, battlePassUnlockState,
         scoreEventGameOverClaimRewardsState, dmFirstSpecialOfferState, dmSaveMeFirstSpecialOfferState,
         dmIapSpecialOfferState, dmGemsSpecialOfferState, dmCpsDerivativeState, dmAntiAddictionDialogState,
         vivoGameCenterState, userDataDelAffirmUIState, dmSkinPartTipsState, dmSkinPartDailyState, dmRouletteState,
         dmRouletteInfoState);
    // The base goes last instead of first, so that the states exist and the fields point at them
    // by the time it runs.
    VqGameStateManager::Init();
    // This state has an Init of its own, which runs after that of the base.
    whatsNewState->Init();
}

// The first condition that holds wins. With the quality known, and both the age gate and the
// consent gate able to open, the age gate is returned and consent has to wait for a later call.
Pair<BaseGameState*, Engine::Value> AllGameStates::GetEntryStateAndData() {
    // All are asked each time: they bring themselves up to date.
    const bool isQualityUnknown = performanceManager->MustPerformQualityCheck();
    const bool asksAge = ageGateState->CanOpen();
    const bool asksGender = genderGateState->CanOpen();
    const bool asksConsent = gdprState->CanOpen();
    // Ahead of the gates, so a device that still needs the check is measured before the player is
    // asked anything.
    if (isQualityUnknown) return {benchmarkRunnerState, std::make_shared<BenchmarkRunnerStateData>()};
    if (asksAge) return {ageGateState, {}};
    if (asksGender) return {genderGateState, {}};
    // Unlike the other two gates, which are entered with an empty value, this one supplies its own
    // data.
    if (asksConsent) return {gdprState, gdprState->IntroData()};
    // Asked only when no check or gate is due, so a restore is never offered ahead of them.
    if (userStateRestoreHelper->IsRestoreReady()) return {restoreState, restoreState->WaitingOffer()};
    // The fallback, so there is a state to enter even when nothing else applies.
    return {homeState, std::make_shared<HomeStateData>()};
}

}
