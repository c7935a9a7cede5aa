#include "app/AllGameStates.h"

#include "economy/ads/InterstitialState.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/coupons/EnterCouponState.h"
#include "economy/offers/SpecialOfferState.h"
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
#include "hub/selection/CharacterSelectionState.h"
#include "news/AutoNewsProxyState.h"
#include "news/NewsProxyState.h"
#include "news/WhatsNewState.h"
#include "partner/dialogs/DMAntiAddictionDialogState.h"
#include "partner/dialogs/DMCpsDerivativeState.h"
#include "partner/dialogs/DMVivoGameCenterState.h"
#include "partner/dialogs/UserDataDelAffirmUIState.h"
#include "partner/offers/DMFirstSpecialOfferState.h"
#include "partner/offers/DMGemsSpecialOfferState.h"
#include "partner/offers/DMIapSpecialOfferState.h"
#include "partner/offers/DMSaveMeFirstSpecialOfferState.h"
#include "partner/roulette/DMRouletteInfoState.h"
#include "partner/roulette/DMRouletteState.h"
#include "partner/skins/DMSKinPartTipsState.h"
#include "partner/skins/DMSkinPartDailyState.h"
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
#include "screens/states/StatesData.h"
#include "settings/RateAppState.h"
#include "settings/SettingsState.h"
#include "settings/gates/AgeGateState.h"
#include "settings/gates/GDPRState.h"
#include "settings/gates/GenderGateState.h"
#include "settings/legal/ChildSafeState.h"
#include "settings/legal/CountryOverrideState.h"
#include "settings/legal/LegalTermsState.h"
#include "settings/legal/PrivacyPolicyState.h"
#include "settings/restore/RestoreConfirmState.h"
#include "settings/restore/RestoreState.h"
#include "user/UserStateRestoreHelper.h"

namespace Brenvik::Velmora {

template <class T> void AllGameStates::Create(Engine::Wired<T>& field, GameStates id) {
    auto state = std::make_unique<T>(*this, id);
    field = state.get();
    allStates.push_back(state.get());
    ownedStates.push_back(std::move(state));
}

void AllGameStates::Init() {
    CreateStates();
    DMInitState();
    VqGameStateManager::Init();
    whatsNewState->Init();
}

void AllGameStates::CreateStates() {
    Create(homeState, GameStates::Home);
    Create(runnerState, GameStates::Runner);
    Create(newsProxyState, GameStates::NewsProxy);
    Create(shopState, GameStates::Shop);
    Create(noConnectionState, GameStates::NoConnection);
    Create(interstitialState, GameStates::Interstitial);
    Create(nemboState, GameStates::Nembo);
    Create(videoState, GameStates::Video);
    Create(videoGalleryState, GameStates::VideoGallery);
    Create(rouletteState, GameStates::Reward);
    Create(ageGateState, GameStates::AgeGate);
    Create(genderGateState, GameStates::GenderGate);
    Create(gdprState, GameStates::GDPR);
    Create(builderState, GameStates::BuilderState);
    Create(saveMeState, GameStates::SaveMe);
    Create(giveUpState, GameStates::GiveUp);
    Create(gameOverState, GameStates::GameOver);
    Create(settingsState, GameStates::Settings);
    Create(benchmarkRunnerState, GameStates::BenchmarkRunnerState);
    Create(legalTermsState, GameStates::LegalTerms);
    Create(countryOverrideState, GameStates::CountryOverride);
    Create(exitState, GameStates::Exit);
    Create(bountyBoxesState, GameStates::BountyBoxes);
    Create(rateAppState, GameStates::RateApp);
    Create(eventsState, GameStates::Events);
    Create(privacyPolicyState, GameStates::PrivacyPolicy);
    Create(childSafeState, GameStates::ChildSafe);
    Create(restoreState, GameStates::Restore);
    Create(restoreConfirmState, GameStates::RestoreConfirm);
    Create(notEnoughCurrencyState, GameStates::NotEnoughCurrency);
    Create(probabilityInfoState, GameStates::ProbabilityInfo);
    Create(boxesRewardState, GameStates::BoxesReward);
    Create(rescueInfoState, GameStates::RescueInfo);
    Create(rewardPopupState, GameStates::RewardPopup);
    Create(notEnoughGemsState, GameStates::NotEnoughGems);
    Create(characterSelectionState, GameStates::CharacterSelection);
    Create(loadingState, GameStates::Loading);
    Create(eventsBannerState, GameStates::Banner);
    Create(autoNewsProxyState, GameStates::AutoNewsProxy);
    Create(eventsInfoState, GameStates::EventsInfo);
    Create(enterCouponState, GameStates::EnterCoupon);
    Create(zavavoRewardState, GameStates::ZavavoRewardState);
    Create(whatsNewState, GameStates::WhatsNew);
    Create(unlockSpecialEventsState, GameStates::UnlockSpecialEvents);
    Create(newSpecialEventsState, GameStates::NewSpecialEvents);
    Create(specialOfferState, GameStates::SpecialOfferState);
    Create(seasonalTokenEventState, GameStates::SeasonalTokens);
    Create(gadgetSelectionState, GameStates::GadgetSelection);
    Create(scoreEventState, GameStates::ScoreEvent);
    Create(purchaseBattlePassState, GameStates::PurchaseBattlePass);
    Create(battlePassUnlockState, GameStates::BattlePassUnlock);
    Create(scoreEventGameOverClaimRewardsState, GameStates::ScoreEventGameOverClaimRewards);
}

void AllGameStates::DMInitState() {
    dmStatesData = Engine::Content::Load<StatesData>("DMStatesData");

    Create(dmFirstSpecialOfferState, GameStates::DMFirstSpecialOfferState);
    Create(dmSaveMeFirstSpecialOfferState, GameStates::DMSaveMeFirstSpecialOfferState);
    Create(dmIapSpecialOfferState, GameStates::DMSpecialOfferState);
    Create(dmGemsSpecialOfferState, GameStates::DMGemsSpecialOfferState);
    Create(dmCpsDerivativeState, GameStates::DMCpsDerivativeState);
    Create(dmAntiAddictionDialogState, GameStates::DMAntiAddictionDialogState);
    Create(vivoGameCenterState, GameStates::DMVivoGameCenter);
    Create(userDataDelAffirmUIState, GameStates::UserDataDelAffirmUIState);
    Create(dmSkinPartTipsState, GameStates::DMSKinPartTipsState);
    Create(dmSkinPartDailyState, GameStates::DMSkinPartDailyState);
    Create(dmRouletteState, GameStates::DMRoulette);
    Create(dmRouletteInfoState, GameStates::DMRouletteInfo);
}

Pair<BaseGameState*, Engine::Value> AllGameStates::GetEntryStateAndData() {
    // All are asked each time: they bring themselves up to date.
    const bool isQualityUnknown = performanceManager->MustPerformQualityCheck();
    const bool asksAge = ageGateState->CanOpen();
    const bool asksGender = genderGateState->CanOpen();
    const bool asksConsent = gdprState->CanOpen();
    if (isQualityUnknown) return {benchmarkRunnerState, std::make_shared<BenchmarkRunnerStateData>()};
    if (asksAge) return {ageGateState, {}};
    if (asksGender) return {genderGateState, {}};
    if (asksConsent) return {gdprState, gdprState->IntroData()};
    if (userStateRestoreHelper->IsRestoreReady()) return {restoreState, restoreState->WaitingOffer()};
    return {homeState, std::make_shared<HomeStateData>()};
}

}
