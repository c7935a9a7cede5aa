/*
 * Turns the five buttons of the dialog into game actions, sent through gameStateManager; the
 * dialog itself decides nothing and holds no state beyond its buttons.
 */
#include "settings/dialogs/RateAppUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void RateAppUIController::OnAwake() {
    UIController::OnAwake();
    // None of the buttons is checked first, so all five must be filled before this runs.
    buttonRate->RegisterClick(*gameStateManager, GameAction::RateNow);
    buttonLater->RegisterClick(*gameStateManager, GameAction::RateLater);
    buttonDontLike->RegisterClick(*gameStateManager, GameAction::DontLike);
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    // Skipping sends the same action as closing, so whoever receives it cannot tell the two apart.
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
}

void RateAppUIController::Register() {
    using This = RateAppUIController;
    Engine::Class<This, UIController>("RateAppUIController")
        .Field("ButtonRate", &This::buttonRate)
        .Field("ButtonLater", &This::buttonLater)
        .Field("ButtonDontLike", &This::buttonDontLike)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip);
}

}
