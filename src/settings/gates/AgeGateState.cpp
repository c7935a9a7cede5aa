/*
 * Runs the question for the year of birth, from the choice of a starting age to the handing over
 * of the answer. OnLoad fills the picker, OnEnter marks the question as shown, and OnAction either
 * applies the year or leaves without one. Both ways out lead through ExitState to the first state.
 */
#include "settings/gates/AgeGateState.h"

#include "core/platform/AppPlugin.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/gates/AgeGateUIController.h"
#include "user/services/VqAgeGateManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool AgeGateState::CanOpen() const { return gameStateManager->ageGateManager->MustShow() && !shown; }

int AgeGateState::DetermineDefaultAge(const Json& grid, const std::string& deviceCountryCode) {
    // An age of 0 counts as not configured, and the country decides instead.
    if (const int age = grid["pC"]["aGL"].AsInt(); age != 0) return age;
    const Json country = grid["uD"]["cC"];
    return DetermineDefaultAgeFromLocale(country.IsText() ? country.AsText() : deviceCountryCode);
}

int AgeGateState::DetermineDefaultAgeFromLocale(std::string_view countryCode) {
    constexpr std::string_view NonAtCountries[] = {"BE", "BG", "HR", "CY", "CZ", "DK", "EE", "FI", "FR", "DE", "GR",
                                                   "HU", "IS", "IE", "IT", "LV", "LI", "LT", "LU", "MT", "NL", "NO",
                                                   "PL", "PT", "RO", "SK", "SI", "ES", "SE", "CH", "GB"};
    // AT gives 14, DE gives 16, and a code in neither place, such as US, gives 13. The comparison
    // is exact, so codes must come in capitals.
    if (countryCode == "AT" || countryCode == "CN") return 14;
    return std::ranges::count(NonAtCountries, countryCode) > 0 ? 16 : 13;
}

void AgeGateState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    const int age = DetermineDefaultAge(gameStateManager->gridManager->JsonData(), AppPlugin::CountryCode());
    dynamic_cast<AgeGateUIController&>(*uiController).Init(age);
}

void AgeGateState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    // Set on entry and not on the answer, so that leaving without a year also keeps CanOpen false
    // from then on.
    shown = true;
    gameStateManager->ageGateManager->OnShow();
}

void AgeGateState::OnAction(GameAction gameAction, Value data) {
    VqGameStateManager& game = *gameStateManager;
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close) {
        ExitState();
    } else if (gameAction == GameAction::Ok) {
        const int year = dynamic_cast<AgeGateUIController&>(*uiController).GetYear();
        // OK without a year is dropped, and the question stays open.
        if (year == AgeGateScrollerData::NoYear) return;
        game.ageGateManager->ApplyBirthYear(year);
        ExitState();
    } else if (gameAction == GameAction::PrivacyPolicyPressed) {
        game.ageGateManager->OnPrivacyPolicyClick();
        game.gridManager->OpenDefaultPrivacyPolicy();
    } else {
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void AgeGateState::ExitState() { gameStateManager->EnterFirstState(); }

}
