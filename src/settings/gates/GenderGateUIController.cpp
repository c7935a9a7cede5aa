/*
 * Ties three buttons to the same action, GenderSelected, and lets the value sent with it tell the
 * answers apart. GenderGateState reads that value back as a UserGender, so each button has to send
 * one.
 */
#include "settings/gates/GenderGateUIController.h"

#include "engine/registry/Class.h"
#include "monetisation/gates/GatePlugin.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void GenderGateUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonMale->RegisterClick(*gameStateManager, GameAction::GenderSelected, UserGender::Male);
    buttonFemale->RegisterClick(*gameStateManager, GameAction::GenderSelected, UserGender::Female);
    // None is an answer too: it reaches ApplyUserGender(), while closing the screen reaches
    // OnSkip().
    buttonNone->RegisterClick(*gameStateManager, GameAction::GenderSelected, UserGender::None);
}

void GenderGateUIController::Register() {
    Engine::Class<GenderGateUIController, OffsetedUIController>("GenderGateUIController")
        .Field("ButtonMale", &GenderGateUIController::buttonMale)
        .Field("ButtonFemale", &GenderGateUIController::buttonFemale)
        .Field("ButtonNone", &GenderGateUIController::buttonNone);
}

}
