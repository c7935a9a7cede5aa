#include "hub/home/HomeUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void HomeUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    goButton->RegisterClick(*gameStateManager, GameAction::Go);
}

void HomeUIController::Register() {
    Engine::Class<HomeUIController, OffsetedUIController>("HomeUIController")
        .Field("GoButton", &HomeUIController::goButton)
        .Call("ChangeStateToCharacterScreen", &HomeUIController::ChangeStateToCharacterScreen, 16585189595826946261u)
        .Call("SetMarkerAnchorInSceneController", &HomeUIController::SetMarkerAnchorInSceneController,
              3280689012251360812u);
}

}
