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
        .Field("GoButton", &HomeUIController::goButton);
}

}
