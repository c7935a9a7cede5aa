/*
 * Turns the four buttons of the exit question into two answers: one fires Ok, and the other three
 * all fire Cancel.
 */
#include "settings/dialogs/ExitUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void ExitUIController::OnAwake() {
    UIController::OnAwake();
    buttonYes->RegisterClick(*gameStateManager, GameAction::Ok);
    // The list holds copies of the references, but the clicks are registered on the buttons they
    // refer to.
    for (auto& button : {buttonNo, buttonClose, buttonSkip})
        button->RegisterClick(*gameStateManager, GameAction::Cancel);
}

void ExitUIController::Register() {
    Engine::Class<ExitUIController, UIController>("ExitUIController")
        .Field("ButtonYes", &ExitUIController::buttonYes)
        .Field("ButtonNo", &ExitUIController::buttonNo)
        .Field("ButtonClose", &ExitUIController::buttonClose)
        .Field("ButtonSkip", &ExitUIController::buttonSkip);
}

}
