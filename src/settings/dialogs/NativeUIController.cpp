/*
 * Lets the player out of the dialog through one optional button, tied to the Close action after
 * the base class has awoken; Register exposes three fields by name.
 */
#include "settings/dialogs/NativeUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void NativeUIController::OnAwake() {
    UIController::OnAwake();
    if (buttonBack) buttonBack->RegisterClick(*gameStateManager, GameAction::Close);
}

void NativeUIController::Register() {
    Engine::Class<NativeUIController, UIController>("NativeUIController")
        .Field("Background", &NativeUIController::background)
        .Field("Text", &NativeUIController::text)
        .Field("ButtonBack", &NativeUIController::buttonBack);
}

}
