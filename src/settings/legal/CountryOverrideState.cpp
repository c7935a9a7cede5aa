/*
 * Passes the present country code to the list on entry and stores the code that the player picks.
 * A pick leads on to the legal terms, while going back or closing changes nothing and leaves by
 * ChangeState(nullptr).
 */
#include "settings/legal/CountryOverrideState.h"

#include "core/platform/CountryCodeOverrideManager.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/legal/CountryOverrideUIController.h"

namespace Brenvik::Velmora {

class LegalTermsState;

void CountryOverrideState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    // Passed on without a move, because the next line still reads it.
    BaseGameState::OnEnter(previousState, data);
    dynamic_cast<CountryOverrideUIController&>(*uiController).SetData(data.GetOr<std::string>(""));
}

void CountryOverrideState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        ChangeState(nullptr);
        break;
    case GameAction::CountrySelected:
        // Stored before the legal terms open, since their OnEnter() asks the same manager for the
        // code.
        gameStateManager->countryCodeOverrideManager->SetCountryCode(data.Get<std::string>());
        gameStateManager->Open<LegalTermsState>();
        break;
    case GameAction::OpenUrl:
        OpenUrl(data.Get<std::string>(), false);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
