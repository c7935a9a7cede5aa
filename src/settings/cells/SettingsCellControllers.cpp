#include "settings/cells/SettingsCellControllers.h"

#include "core/localisation/L10n.h"
#include "engine/content/Content.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/kit/Switch.h"
#include "settings/cells/SettingsCellData.h"

namespace Brenvik::Velmora {

static const char* SignOf(SettingsCellType type) {
    using enum SettingsCellType;
    static const std::map<SettingsCellType, const char*> signs{{Contact, "ui/signs/news"},
                                                               {Music, "ui/signs/music"},
                                                               {SoundFX, "ui/signs/sounds"},
                                                               {InterestAds, "ui/signs/heroes"},
                                                               {Notifications, "ui/signs/bell"},
                                                               {PrivacyPolicy, "ui/signs/privacy"},
                                                               {ChildSafe, "ui/signs/heroes"},
                                                               {ePrivacy, "ui/signs/privacy"},
                                                               {ReminderSound, "ui/signs/clock"},
                                                               {HowToPlay, "ui/signs/go"},
                                                               {HelpAndSupport, "ui/signs/help"},
                                                               {Quality, "ui/signs/worlds"},
                                                               {GooglePlay, "ui/signs/games"},
                                                               {Achievemetns, "ui/signs/best"},
                                                               {RewardProbabilities, "ui/signs/chances"},
                                                               {Country, "ui/signs/missions"},
                                                               {Coupons, "ui/signs/coupon"},
                                                               {HapticFeedback, "ui/signs/vibration"},
                                                               {PermissionManager, "ui/signs/lock"},
                                                               {ResetUser, "ui/signs/leave"}};
    const auto found = signs.find(type);
    return found == signs.end() ? "ui/signs/page" : found->second;
}

template <class Data> const Data& SettingsCellController::Take(const std::shared_ptr<AbstractCellData>& item) {
    const auto& cell = dynamic_cast<const Data&>(*item);
    AbstractCellController::UpdateCell(item);
    GetObject().SetName(std::string(Engine::NameOf(cell.settingsType))); // scripted players find it by that
    row->SetSign(Engine::Content::Load<Engine::Sprite>(SignOf(cell.settingsType)));
    return cell;
}

void CheckboxCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<CheckboxCellData>(item);
    row->SetText(L10n::GetText(cell.localizationKey));
    button->RegisterClick(*cell.gameStateManager, GameAction::ToggleSetting, item);

    // The knob glides only when this very setting changes. A switch that is off duty jumps.
    const bool isSameSetting = std::exchange(shownItem, item).lock() == item;
    checkbox->SetEnabled(isSameSetting);
    checkbox->SetOn(cell.isChecked);
    checkbox->SetEnabled(true);
}

void SettingsButtonCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<SettingsButtonCellData>(item);
    row->SetText(L10n::GetText(cell.localizationKey));
    button->RegisterClick(*cell.gameStateManager, GameAction::ButtonSetting, item);
}

void PerformanceCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<PerformanceCellData>(item);
    const auto show = [&cell](GameActionButton& tab, Quality quality) {
        tab.GetComponent<Piece>()->SetTone(quality == cell.quality ? Tone::Ink : Tone::Bare);
        tab.RegisterClick(*cell.gameStateManager, GameAction::PerformanceSelected, quality);
    };
    show(*buttonLow, Quality::Low);
    show(*buttonMid, Quality::Mid);
    show(*buttonHigh, Quality::High);
}

void GooglePlayCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<GooglePlayCellData>(item);
    const bool connects = !cell.isSignedIn || cell.canTriggerRemoteRestore;
    row->SetText(L10n::GetText(connects ? "settings.gplay_connect" : "settings.gplay_connected"));
    googlePlayButton->SetActive(!cell.isSignedIn);
    checkmark->SetActive(!connects);
    button->RegisterClick(*cell.gameStateManager, GameAction::GooglePlay, connects);
}

void AchievementCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<AchievementCellData>(item);
    achievementsArrow->SetActive(cell.isSignedIn);
    button->SetEnabled(cell.isSignedIn);
    button->RegisterClick(*cell.gameStateManager, GameAction::Achievements, item);
    signInGooglePlayButton->GetObject().SetActive(!cell.isSignedIn);
    signInGooglePlayButton->RegisterClick(*cell.gameStateManager, GameAction::GooglePlay, true);
}

void CountryPreviewCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<CountryPreviewCellData>(item);
    row->SetText(L10n::GetText(cell.localizationKey));
    // The backend also knows territories that the list has no name for.
    const std::string key = CountryCodeLocalizationKey(cell.countryCode);
    const std::string name = L10n::GetText(key);
    countryPreviewText->SetText(name == key ? cell.countryCode : name);
    button->RegisterClick(*cell.gameStateManager, GameAction::CountrySelect, item);
}

static void RegisterCellTypes() {
    using enum SettingsCellType;
    Engine::Enumeration<SettingsCellType>("SettingsCellType", {{"LegalTerms", LegalTerms},
                                                               {"Contact", Contact},
                                                               {"Music", Music},
                                                               {"SoundFX", SoundFX},
                                                               {"InterestAds", InterestAds},
                                                               {"Notifications", Notifications},
                                                               {"Eula", Eula},
                                                               {"PrivacyPolicy", PrivacyPolicy},
                                                               {"ChildSafe", ChildSafe},
                                                               {"ePrivacy", ePrivacy},
                                                               {"ReminderSound", ReminderSound},
                                                               {"HowToPlay", HowToPlay},
                                                               {"HelpAndSupport", HelpAndSupport},
                                                               {"Quality", Quality},
                                                               {"GooglePlay", GooglePlay},
                                                               {"GameCenter", GameCenter},
                                                               {"Achievemetns", Achievemetns},
                                                               {"RewardProbabilities", RewardProbabilities},
                                                               {"Country", Country},
                                                               {"Coupons", Coupons},
                                                               {"HapticFeedback", HapticFeedback},
                                                               {"PermissionManager", PermissionManager},
                                                               {"ResetUser", ResetUser}});
}

void SettingsCellController::Register() {
    RegisterCellTypes();
    using Engine::Class;
    using Base = SettingsCellController;
    Class<Base, AbstractCellController>("SettingsCellController")
        .Field("Row", &Base::row)
        .Field("Button", &Base::button);
    Class<CheckboxCellController, Base>("CheckboxCellController").Field("Checkbox", &CheckboxCellController::checkbox);
    Class<SettingsButtonCellController, Base>("SettingsButtonCellController");
    Class<PerformanceCellController, Base>("PerformanceCellController")
        .Field("ButtonLow", &PerformanceCellController::buttonLow)
        .Field("ButtonMid", &PerformanceCellController::buttonMid)
        .Field("ButtonHigh", &PerformanceCellController::buttonHigh);
    Class<GooglePlayCellController, Base>("GooglePlayCellController")
        .Field("GooglePlayButton", &GooglePlayCellController::googlePlayButton)
        .Field("Checkmark", &GooglePlayCellController::checkmark);
    Class<AchievementCellController, Base>("AchievementCellController")
        .Field("AchievementsArrow", &AchievementCellController::achievementsArrow)
        .Field("SignInGooglePlayButton", &AchievementCellController::signInGooglePlayButton);
    Class<CountryPreviewCellController, Base>("CountryPreviewCellController")
        .Field("CountryPreviewText", &CountryPreviewCellController::countryPreviewText);
}

}
