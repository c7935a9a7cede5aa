/*
 * Registers the text names of the GameStates values with the engine. The values tie three things
 * together: the state object that VqGameStateManager makes, the entry that StatesData::Find looks
 * up for it, and the name that is logged when no table has such an entry.
 */
#include "app/states/GameStates.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// A name here makes no state by itself. VqGameStateManager creates the objects one by one, and
// UpdateBanner, for example, gets none.
void RegisterGameStates() {
    using S = GameStates;
    // The texts follow the enumerators exactly, including those that end in State and those that
    // don't, and the capitals of DMSKinPartTipsState. They can differ from the manager's field
    // names: Reward belongs to rouletteState and Banner to eventsBannerState. The display of a
    // state's tag doesn't come from here either, but from the Name in its table entry.
    Engine::Enumeration<S>("GameStates", {
        {"Home", S::Home}, {"Runner", S::Runner}, {"NewsProxy", S::NewsProxy}, {"UpdateBanner", S::UpdateBanner},
        {"Shop", S::Shop}, {"NoConnection", S::NoConnection}, {"Interstitial", S::Interstitial}, {"Nembo", S::Nembo},
        {"Video", S::Video}, {"Reward", S::Reward}, {"AgeGate", S::AgeGate}, {"GenderGate", S::GenderGate},
        {"GDPR", S::GDPR}, {"BuilderState", S::BuilderState}, {"SaveMe", S::SaveMe}, {"GameOver", S::GameOver},
        {"CharacterSelection", S::CharacterSelection}, {"Settings", S::Settings},
        {"BenchmarkRunnerState", S::BenchmarkRunnerState}, {"LegalTerms", S::LegalTerms},
        {"CountryOverride", S::CountryOverride}, {"GiveUp", S::GiveUp}, {"Exit", S::Exit},
        {"BountyBoxes", S::BountyBoxes}, {"GDPR2", S::GDPR2}, {"RateApp", S::RateApp}, {"Events", S::Events},
        {"PrivacyPolicy", S::PrivacyPolicy}, {"ChildSafe", S::ChildSafe}, {"Restore", S::Restore},
        {"RestoreConfirm", S::RestoreConfirm}, {"NotEnoughCurrency", S::NotEnoughCurrency},
        {"VideoGallery", S::VideoGallery}, {"ProbabilityInfo", S::ProbabilityInfo}, {"BoxesReward", S::BoxesReward},
        {"RescueInfo", S::RescueInfo}, {"RewardPopup", S::RewardPopup}, {"NotEnoughGems", S::NotEnoughGems},
        {"Loading", S::Loading}, {"Banner", S::Banner}, {"AutoNewsProxy", S::AutoNewsProxy},
        {"EventsInfo", S::EventsInfo}, {"EnterCoupon", S::EnterCoupon}, {"ZavavoRewardState", S::ZavavoRewardState},
        {"WhatsNew", S::WhatsNew}, {"UnlockSpecialEvents", S::UnlockSpecialEvents},
        {"NewSpecialEvents", S::NewSpecialEvents}, {"SpecialOfferState", S::SpecialOfferState},
        {"SeasonalTokens", S::SeasonalTokens}, {"GadgetSelection", S::GadgetSelection}, {"ScoreEvent", S::ScoreEvent},
        {"PurchaseBattlePass", S::PurchaseBattlePass},
        {"ScoreEventGameOverClaimRewards", S::ScoreEventGameOverClaimRewards},
        {"BattlePassUnlock", S::BattlePassUnlock}, {"DMInterstitial", S::DMInterstitial},
        {"DMSpecialOfferState", S::DMSpecialOfferState}, {"DMFirstSpecialOfferState", S::DMFirstSpecialOfferState},
        {"DMGemsSpecialOfferState", S::DMGemsSpecialOfferState},
        {"DMSaveMeFirstSpecialOfferState", S::DMSaveMeFirstSpecialOfferState},
        {"DMCpsDerivativeState", S::DMCpsDerivativeState},
        {"DMAntiAddictionDialogState", S::DMAntiAddictionDialogState}, {"DMVivoGameCenter", S::DMVivoGameCenter},
        {"UserDataDelAffirmUIState", S::UserDataDelAffirmUIState}, {"DMRoulette", S::DMRoulette},
        {"DMRouletteInfo", S::DMRouletteInfo}, {"DMSKinPartTipsState", S::DMSKinPartTipsState},
        {"DMSkinPartDailyState", S::DMSkinPartDailyState}});
}

}
