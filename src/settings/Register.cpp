/*
 * Makes the classes of the settings known to the engine, so that screens, cells and dialogs can be
 * created. Components go through their own static Register, which binds their fields and calls by
 * name, while game states go through the RegisterState template, which ties a class to a text
 * name. RegisterSettings runs straight through both kinds and keeps no state of its own.
 */
#include "settings/Register.h"

#include "screens/states/RegisterState.h"
#include "settings/RateAppState.h"
#include "settings/SettingsDebugSettings.h"
#include "settings/SettingsFooterController.h"
#include "settings/SettingsState.h"
#include "settings/SettingsUIController.h"
#include "settings/account/UserDataDelAffirmUIController.h"
#include "settings/account/UserDataDelAffirmUIState.h"
#include "settings/cells/SettingsCellControllers.h"
#include "settings/dialogs/ExitUIController.h"
#include "settings/dialogs/LoadingUIController.h"
#include "settings/dialogs/NativeUIController.h"
#include "settings/dialogs/RateAppUIController.h"
#include "settings/gates/AdProviderCellView.h"
#include "settings/gates/AdProviderScrollViewController.h"
#include "settings/gates/AgeGateState.h"
#include "settings/gates/AgeGateUIController.h"
#include "settings/gates/GDPRState.h"
#include "settings/gates/GDPRUIController.h"
#include "settings/gates/GenderGateState.h"
#include "settings/gates/GenderGateUIController.h"
#include "settings/legal/ChildSafeState.h"
#include "settings/legal/CountryOverrideState.h"
#include "settings/legal/CountryOverrideUIController.h"
#include "settings/legal/LegalTermsState.h"
#include "settings/legal/PrivacyPolicyState.h"
#include "settings/restore/RestoreConfirmState.h"
#include "settings/restore/RestoreConfirmUIController.h"
#include "settings/restore/RestoreController.h"
#include "settings/restore/RestoreState.h"
#include "settings/restore/RestoreUIController.h"

namespace Brenvik::Velmora {

// A new component or state of the settings needs its line here as well as its own class, since
// each one is listed by hand and nothing is collected automatically.
void RegisterSettings() {
    AdProviderCellView::Register();
    AdProviderScrollViewController::Register();
    // The two age gate views have no header of their own name in the list above. They arrive
    // through another include, as do CountryOverrideCellView and SavedGameCard.
    AgeGateCellView::Register();
    AgeGateScrollViewController::Register();
    AgeGateUIController::Register();
    GDPRUIController::Register();
    GenderGateUIController::Register();
    ExitUIController::Register();
    LoadingUIController::Register();
    NativeUIController::Register();
    RateAppUIController::Register();
    SettingsCellController::Register();
    SettingsFooterController::Register();
    // The settings screen has to serve as both of these classes: SettingsPageState casts it to
    // SettingsPageUIController for the footer, and SettingsState casts it to SettingsUIController
    // for the rows.
    SettingsPageUIController::Register();
    SettingsUIController::Register();
    CountryOverrideCellView::Register();
    CountryOverrideUIController::Register();
    SavedGameCard::Register();
    RestoreController::Register();
    RestoreUIController::Register();
    RestoreConfirmUIController::Register();

    // The text is a key apart from the class name, so renaming the class leaves it as it is, and
    // changing the text changes the name under which the state is registered.
    RegisterState<AgeGateState>("AgeGate");
    RegisterState<GenderGateState>("GenderGate");
    RegisterState<GDPRState>("GDPR");
    RegisterState<SettingsState>("Settings");
    RegisterState<LegalTermsState>("LegalTerms");
    RegisterState<CountryOverrideState>("CountryOverride");
    RegisterState<RateAppState>("RateApp");
    RegisterState<PrivacyPolicyState>("PrivacyPolicy");
    RegisterState<ChildSafeState>("ChildSafe");
    RegisterState<RestoreState>("Restore");
    RegisterState<RestoreConfirmState>("RestoreConfirm");
    UserDataDelAffirmUIController::Register();
    // This state is registered under its full class name, while the states above drop the ending
    // "State" from theirs.
    RegisterState<UserDataDelAffirmUIState>("UserDataDelAffirmUIState");
    SettingsDebugSettings::Register();
}

}
