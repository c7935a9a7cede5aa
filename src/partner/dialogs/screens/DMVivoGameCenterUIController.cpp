/*
 * Sends the dialog's clicks to the game state as actions, and shows the button that fits the
 * status. The state calls Refresh often, so it does nothing but switch objects on and off.
 */
#include "partner/dialogs/screens/DMVivoGameCenterUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

void DMVivoGameCenterUIController::OnAwake() {
    UIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    skipButton->RegisterClick(*gameStateManager, GameAction::Close);
    openGameCenterButton->RegisterClick(*gameStateManager, GameAction::DMOpenVivoGameCenter);
    canGetRewardButton->RegisterClick(*gameStateManager, GameAction::Confirm);
}

void DMVivoGameCenterUIController::Refresh(DMVqManager::VivoGameCenterStatus status) {
    using enum DMVqManager::VivoGameCenterStatus;
    // Relies on the order of the enum's values. A status outside this range leaves the buttons as
    // they last were.
    if (status < NeedopenGameCenter || status > GotReward) return;
    openGameCenterButton->GetObject().SetActive(status == NeedopenGameCenter);
    canGetRewardButton->GetObject().SetActive(status == CanGetReward);
    // This one is a plain scene object without a click action, so it is switched directly.
    gotRewardButton->SetActive(status == GotReward);
}

void DMVivoGameCenterUIController::Register() {
    using This = DMVivoGameCenterUIController;
    Engine::Class<This, UIController>("DMVivoGameCenterUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("SkipButton", &This::skipButton)
        .Field("OpenGameCenterButton", &This::openGameCenterButton)
        .Field("CanGetRewardButton", &This::canGetRewardButton)
        .Field("GotRewardButton", &This::gotRewardButton);
}

}
