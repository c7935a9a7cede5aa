#include "hub/home/HomeUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void HomeUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    goButton->RegisterClick(*gameStateManager, GameAction::Go);
    currencyUIController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
}

void HomeUIController::WhenDestroyed() {
    if (currencyUIController) currencyUIController->DeInit();
}

void HomeUIController::Register() {
    Engine::Class<HomeUIController, OffsetedUIController>("HomeUIController")
        .Field("GoButton", &HomeUIController::goButton)
        .Field("CurrencyUIController", &HomeUIController::currencyUIController)
        .Call("ChangeStateToCharacterScreen", &HomeUIController::ChangeStateToCharacterScreen, 16585189595826946261u)
        .Call("SetMarkerAnchorInSceneController", &HomeUIController::SetMarkerAnchorInSceneController,
              3280689012251360812u);
}

}
