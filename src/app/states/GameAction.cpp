/*
 * Registers the text names of the GameAction values with the engine. VqGameStateManager asks for
 * an action's name when it logs one that no open state handled, and when it reports which action
 * led to a new screen. Nothing is decided here about what an action does: that is up to the open
 * states, from the top of the stack down.
 */
#include "app/states/GameAction.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// Keeps no flag of having run, unlike RegisterScenery, so a second call would hand over the whole
// table again.
void RegisterGameActions() {
    using A = GameAction;
    // Each text is paired with its value by hand and repeats the enumerator letter for letter, as
    // in VideoGalery. The pairs name their values outright, so their order needn't follow the
    // enum. A new enumerator needs its own pair, since the list isn't derived from the enum. None
    // has a name too: it is what lastAction holds until the first action, so a screen entered
    // before then is reported with it.
    Engine::Enumeration<A>("GameAction", {
        {"None", A::None}, {"BackButton", A::BackButton}, {"Close", A::Close}, {"Go", A::Go}, {"Pause", A::Pause},
        {"Builder", A::Builder}, {"EnterBuilder", A::EnterBuilder}, {"CharacterSelection", A::CharacterSelection},
        {"Shop", A::Shop}, {"BountyBoxes", A::BountyBoxes}, {"ManualNews", A::ManualNews}, {"Cancel", A::Cancel},
        {"Buy", A::Buy}, {"Left", A::Left}, {"Right", A::Right}, {"Character", A::Character}, {"Skin", A::Skin},
        {"Equip", A::Equip}, {"Locked", A::Locked}, {"Nembo", A::Nembo}, {"WatchVideo", A::WatchVideo},
        {"VideoGalery", A::VideoGalery}, {"Ok", A::Ok}, {"EventsDialog", A::EventsDialog},
        {"CloseEventBanner", A::CloseEventBanner}, {"Yes", A::Yes}, {"No", A::No}, {"Skip", A::Skip}, {"End", A::End},
        {"UiButtonDown", A::UiButtonDown}, {"PreviousWorld", A::PreviousWorld}, {"NextWorld", A::NextWorld},
        {"Coupons", A::Coupons}, {"SpecialOffer", A::SpecialOffer}, {"UpdateBannerClick", A::UpdateBannerClick},
        {"UpdateBannerClose", A::UpdateBannerClose}, {"Debug", A::Debug}, {"UpgradeAttraction", A::UpgradeAttraction},
        {"PrivacyPolicyPressed", A::PrivacyPolicyPressed}, {"GenderSelected", A::GenderSelected},
        {"RateNow", A::RateNow}, {"RateLater", A::RateLater}, {"DontLike", A::DontLike}, {"SaveMe", A::SaveMe},
        {"StartCountDown", A::StartCountDown}, {"GameOver", A::GameOver}, {"Restart", A::Restart}, {"Home", A::Home},
        {"ExitGame", A::ExitGame}, {"SpecialEventGameOver", A::SpecialEventGameOver},
        {"RestorePurchases", A::RestorePurchases}, {"RestoreOldGame", A::RestoreOldGame},
        {"KeepCurrentGame", A::KeepCurrentGame}, {"OpenUrl", A::OpenUrl}, {"Udid", A::Udid},
        {"ToggleSetting", A::ToggleSetting}, {"ButtonSetting", A::ButtonSetting}, {"GameCenter", A::GameCenter},
        {"GooglePlay", A::GooglePlay}, {"Settings", A::Settings}, {"CountrySelect", A::CountrySelect},
        {"CountrySelected", A::CountrySelected}, {"PerformanceSelected", A::PerformanceSelected},
        {"SelectAll", A::SelectAll}, {"DeselectAll", A::DeselectAll}, {"Achievements", A::Achievements},
        {"HeadStart", A::HeadStart}, {"MultiplierBoost", A::MultiplierBoost}, {"Info", A::Info}, {"Box", A::Box},
        {"Open", A::Open}, {"OpenRaccoonBox", A::OpenRaccoonBox}, {"NextItem", A::NextItem}, {"Claim", A::Claim},
        {"JumpToTop", A::JumpToTop}, {"GoToNextBigMilestone", A::GoToNextBigMilestone}, {"Decline", A::Decline},
        {"Confirm", A::Confirm}, {"GadgetSelection", A::GadgetSelection},
        {"GadgetSelectionTransition", A::GadgetSelectionTransition}, {"ClaimReward", A::ClaimReward},
        {"TokenEventsDialog", A::TokenEventsDialog}, {"ScoreEventsDialog", A::ScoreEventsDialog},
        {"DMSpecialOffer", A::DMSpecialOffer}, {"DMFirstSpecialOffer", A::DMFirstSpecialOffer},
        {"DMCpsDerivative", A::DMCpsDerivative}, {"DMOpenGameCenterDialog", A::DMOpenGameCenterDialog},
        {"DMOpenVivoGameCenter", A::DMOpenVivoGameCenter}});
}

}
