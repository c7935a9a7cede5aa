#include "news/WhatsNewUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void WhatsNewUIController::OnAwake() {
    UIController::OnAwake();
    for (const auto& button : closeButtons) button->RegisterClick(*gameStateManager, GameAction::Close);
}

void WhatsNewUIController::Register() {
    Engine::Class<WhatsNewUIController, UIController>("WhatsNewUIController")
        .Field("CloseButtons", &WhatsNewUIController::closeButtons);
}

}
