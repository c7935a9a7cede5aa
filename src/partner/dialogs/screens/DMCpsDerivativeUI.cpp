/*
 * Turns the pop-up's buttons into game actions: close and skip both send Close, and receive sends
 * Buy. Register ties the fields to their names; the buttons must be set by the time OnAwake uses
 * them.
 */
#include "partner/dialogs/screens/DMCpsDerivativeUI.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void DMCpsDerivativeUI::OnAwake() {
    UIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    skipButton->RegisterClick(*gameStateManager, GameAction::Close);
    receiveButton->RegisterClick(*gameStateManager, GameAction::Buy);
}

void DMCpsDerivativeUI::Register() {
    Engine::Class<DMCpsDerivativeUI, UIController>("DMCpsDerivativeUI")
        .Field("CloseButton", &DMCpsDerivativeUI::closeButton)
        .Field("SkipButton", &DMCpsDerivativeUI::skipButton)
        .Field("ReceiveButton", &DMCpsDerivativeUI::receiveButton);
}

}
