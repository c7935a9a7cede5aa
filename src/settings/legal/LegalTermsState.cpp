/*
 * Shows the rows of legal pages that suit the store, the backend's configuration and the country,
 * and opens the page behind a pressed row. OnEnter() works out the rows and keeps the country code
 * for the visit; OnAction() later hands that code to the country list. Web pages open by address,
 * while the other pages are states of their own.
 */
#include "settings/legal/LegalTermsState.h"

#include "core/localisation/L10n.h"
#include "core/platform/CountryCodeOverrideManager.h"
#include "core/util/BuildConfig.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/SettingsPageUIController.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

class PrivacyPolicyState;
class CountryOverrideState;
class ChildSafeState;

static std::string ContactPage() {
    // Checked first, because the line below treats every group other than AppStore as Android.
    if (BuildStore::Group() == StoreGroup::Dodirire) return BuildConfig::Site() + "/support/dodirire";
    return BuildConfig::Site() + (BuildStore::Group() == StoreGroup::AppStore ? "/support/ios" : "/support/android");
}

static std::string EulaPage() {
    // This group gets a bare name rather than an address on the site. The store is checked before
    // the language, so only the remaining groups get the Chinese page by language.
    if (BuildStore::Group() == StoreGroup::China) return "eula";
    if (BuildStore::Group() == StoreGroup::Dodirire) return BuildConfig::Site() + "/eula/dodirire";
    return BuildConfig::Site() + (L10n::IsLanguage("zh") ? "/eula/zh" : "/eula");
}

void LegalTermsState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    SettingsPageState::OnEnter(previousState, std::move(data));
    const VqGridManager& grid = *gameStateManager->gridManager;
    // While the grid isn't ready, both flags below are read from an empty Json.
    const Engine::Json configuration = grid.Ready() ? grid.JsonData() : Engine::Json();
    CountryCodeOverrideManager& country = *gameStateManager->countryCodeOverrideManager;
    // Cleared first, so that a code is present only if the selector is to be shown on this entry.
    now->countryCode.reset();
    if (country.ShouldShowCountrySelector()) now->countryCode = country.CountryCode();
    Page().ShowRows(RowsOfLegalTerms(BuildStore::Group(), configuration["cSLT"].AsBool(),
                                     configuration["pC"]["ePLT"].AsBool(), now->countryCode));
}

void LegalTermsState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::ButtonSetting)
        HandleButtonPressed(TypeOfRow<SettingsButtonCellData>(data));
    else if (gameAction == GameAction::CountrySelect)
        gameStateManager->Open<CountryOverrideState>(now->countryCode.value_or(""));
    else
        SettingsPageState::OnAction(gameAction, std::move(data));
}

// A row of another type does nothing here.
void LegalTermsState::HandleButtonPressed(SettingsCellType type) {
    if (type == SettingsCellType::Contact) OpenUrl(ContactPage(), false);
    if (type == SettingsCellType::Eula) OpenUrl(EulaPage(), false);
    if (type == SettingsCellType::ChildSafe) gameStateManager->Open<ChildSafeState>();
    if (type == SettingsCellType::ePrivacy) gameStateManager->Open<PrivacyPolicyState>();
}

}
