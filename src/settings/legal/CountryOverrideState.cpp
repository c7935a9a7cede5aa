#include "settings/legal/CountryOverrideState.h"

#include "core/platform/CountryCodeOverrideManager.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/legal/CountryOverrideUIController.h"
#include "settings/legal/LegalTermsState.h"

namespace Brenvik::Velmora {

void CountryOverrideState::OnEnter(BaseGameState* previousState, Engine::Value data) {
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
        gameStateManager->countryCodeOverrideManager->SetCountryCode(data.Get<std::string>());
        ChangeState(gameStateManager->legalTermsState);
        break;
    case GameAction::OpenUrl:
        OpenUrl(data.Get<std::string>(), false);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
