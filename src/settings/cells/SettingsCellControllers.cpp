/*
 * Fills the rows of the settings from their data. Each UpdateCell first calls Take, which checks
 * the kind of data, passes the item to the base class, and sets the name and sign found in the
 * table of looks. Then it sets what is special to its kind and registers the click with the action
 * and the data that go with it. Rows can be filled repeatedly, so whatever depends on the data is
 * set both ways, not just switched on.
 */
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

// How a type of row looks, apart from its label, which comes from the cell's data or its
// controller.
struct RowLook {
    SettingsCellType type;
    const char* name; // scripted players find the row by that
    const char* sign;
};

// Every SettingsCellType has an entry. The order is free, since LookOf searches by type, and if a
// type were listed twice the first entry would win.
static constexpr RowLook Looks[] = {
    {SettingsCellType::LegalTerms, "LegalTerms", "ui/signs/page"},
    {SettingsCellType::Contact, "Contact", "ui/signs/news"},
    {SettingsCellType::Music, "Music", "ui/signs/music"},
    {SettingsCellType::SoundFX, "SoundFX", "ui/signs/sounds"},
    {SettingsCellType::InterestAds, "InterestAds", "ui/signs/heroes"},
    {SettingsCellType::Notifications, "Notifications", "ui/signs/bell"},
    {SettingsCellType::Eula, "Eula", "ui/signs/page"},
    {SettingsCellType::PrivacyPolicy, "PrivacyPolicy", "ui/signs/privacy"},
    {SettingsCellType::ChildSafe, "ChildSafe", "ui/signs/heroes"},
    {SettingsCellType::ePrivacy, "ePrivacy", "ui/signs/privacy"},
    {SettingsCellType::ReminderSound, "ReminderSound", "ui/signs/clock"},
    {SettingsCellType::HowToPlay, "HowToPlay", "ui/signs/go"},
    {SettingsCellType::HelpAndSupport, "HelpAndSupport", "ui/signs/help"},
    {SettingsCellType::Quality, "Quality", "ui/signs/worlds"},
    {SettingsCellType::GooglePlay, "GooglePlay", "ui/signs/games"},
    {SettingsCellType::GameCenter, "GameCenter", "ui/signs/page"},
    {SettingsCellType::Achievemetns, "Achievemetns", "ui/signs/best"},
    {SettingsCellType::RewardProbabilities, "RewardProbabilities", "ui/signs/chances"},
    {SettingsCellType::Country, "Country", "ui/signs/missions"},
    {SettingsCellType::Coupons, "Coupons", "ui/signs/coupon"},
    {SettingsCellType::HapticFeedback, "HapticFeedback", "ui/signs/vibration"},
    {SettingsCellType::PermissionManager, "PermissionManager", "ui/signs/lock"},
    {SettingsCellType::ResetUser, "ResetUser", "ui/signs/leave"},
};

// A type without an entry throws instead of showing a row with no name or sign, so a new
// enumerator needs a line in the table before a row can use it.
static const RowLook& LookOf(SettingsCellType type) {
    const auto look = std::ranges::find(Looks, type, &RowLook::type);
    if (look == std::end(Looks))
        throw Engine::InvalidOperationError("Give SettingsCellType " + std::to_string(static_cast<int>(type)) +
                                            " a name and a sign in SettingsCellControllers.cpp");
    return *look;
}

template <class Data> const Data& SettingsCellController::Take(const std::shared_ptr<AbstractCellData>& item) {
    // The cast comes first, so that data of the wrong kind throws std::bad_cast before the row has
    // changed. The reference returned points into the item and is good only as long as somebody
    // holds that; the callers do, through their parameter.
    const auto& cell = dynamic_cast<const Data&>(*item);
    AbstractCellController::UpdateCell(item);
    const RowLook& look = LookOf(cell.settingsType);
    GetObject().SetName(look.name);
    row->SetSign(Engine::Content::Load<Engine::Sprite>(look.sign));
    return cell;
}

void CheckboxCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<CheckboxCellData>(item);
    row->SetText(L10n::GetText(cell.localizationKey));
    // The item itself travels with the action, so whoever handles it can tell from the data which
    // setting was meant.
    button->RegisterClick(*cell.gameStateManager, GameAction::ToggleSetting, item);

    // The knob glides only when this very setting changes. A switch that is off duty jumps.
    const bool isSameSetting = std::exchange(shownItem, item).lock() == item;
    // The exchange remembers the new item and hands back the one shown before. If that is the same
    // object, the switch stays enabled and glides. If it is another or already gone, lock gives
    // something else or null, so the switch is disabled, set, and enabled again. The weak pointer
    // also keeps the row from holding old data alive.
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
    // Each tab sends its own Quality with the click, not the item as other rows do. If the cell
    // holds Mid, the middle tab gets Ink and the other two Bare.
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
    // Signed out, the row offers to connect and shows the button. Signed in with a restore
    // available, it still offers to connect, but with neither button nor checkmark. Signed in
    // without one, it says connected, shows the checkmark, and the click sends false.
    const bool connects = !cell.isSignedIn || cell.canTriggerRemoteRestore;
    row->SetText(L10n::GetText(connects ? "settings.gplay_connect" : "settings.gplay_connected"));
    googlePlayButton->SetActive(!cell.isSignedIn);
    checkmark->SetActive(!connects);
    button->RegisterClick(*cell.gameStateManager, GameAction::GooglePlay, connects);
}

void AchievementCellController::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    const auto& cell = Take<AchievementCellData>(item);
    // Signed in, the row itself can be clicked and shows its arrow. Signed out, the row's button
    // is disabled and the sign-in button takes its place, sending the same GooglePlay action with
    // true as the Google Play row does when it connects.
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
    // A text equal to its key is taken to mean that there is no name. For a code XX the key is
    // country.plain.XX, and if that comes back, the row shows plain XX.
    const std::string name = L10n::GetText(key);
    countryPreviewText->SetText(name == key ? cell.countryCode : name);
    button->RegisterClick(*cell.gameStateManager, GameAction::CountrySelect, item);
}

// This is a member of the base class, so the fields that the derived kinds register here have to
// be public; the base has no access to their private ones.
void SettingsCellController::Register() {
    using Engine::Class;
    using Base = SettingsCellController;
    Class<Base, AbstractCellController>("SettingsCellController")
        .Field("Row", &Base::row)
        .Field("Button", &Base::button);
    Class<CheckboxCellController, Base>("CheckboxCellController").Field("Checkbox", &CheckboxCellController::checkbox);
    // Has no fields of its own, but is registered like the others under the shared base, which
    // brings the row and the button.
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
