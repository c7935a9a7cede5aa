/*
 * Connects the buttons of the explaining postcard to game actions and fills in its text. OnAwake
 * registers the clicks with the game state manager, which receives the action, so this class
 * closes nothing itself. Init puts the number of stars into the localised text.
 */
#include "economy/partner/roulette/screens/DMRouletteInfoUIController.h"

#include "core/localisation/L10n.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

void DMRouletteInfoUIController::OnAwake() {
    UIController::OnAwake();
    // Close and skip send the same action, so a state can't tell them apart; Ok has one of its
    // own.
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
    buttonOk->RegisterClick(*gameStateManager, GameAction::Ok);
}

void DMRouletteInfoUIController::Init(int maxStar) { infoText->SetText(L10n::GetText("stars.info", maxStar)); }

void DMRouletteInfoUIController::Register() {
    using This = DMRouletteInfoUIController;
    Engine::Class<This, UIController>("DMRouletteInfoUIController")
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("ButtonOk", &This::buttonOk)
        .Field("infoText", &This::infoText);
}

}
