/*
 * Connects the buttons of two postcards to game actions. A click isn't handled here but goes to
 * the game's states as a GameAction, so a new button needs both a registration in OnAwake and a
 * state that understands its action.
 */
#include "economy/partner/skins/DMSkinPartScreens.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMSKinPartTipsController::OnAwake() {
    OffsetedUIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
    // DMSKinPartTipsState answers Confirm by opening the shop, and leaves other actions, such as
    // Close from the two buttons above, to ClosableState.
    lookButton->RegisterClick(*gameStateManager, GameAction::Confirm);
}

void DMSKinPartTipsController::Register() {
    using This = DMSKinPartTipsController;
    Class<This, OffsetedUIController>("DMSKinPartTipsController")
        .Field("CloseButton", &This::closeButton)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("LookButton", &This::lookButton);
}

void DMSkinPartDailyController::OnAwake() {
    OffsetedUIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
    goButton->RegisterClick(*gameStateManager, GameAction::Go);
    eventButton->RegisterClick(*gameStateManager, GameAction::Open);
}

// The tip fills the gap only when neither button is shown: (false, false) shows the tip, while
// (false, true) shows the go button alone.
void DMSkinPartDailyController::SetBtnsShow(bool eventState, bool goState) {
    eventButton->GetObject().SetActive(eventState);
    goButton->GetObject().SetActive(goState);
    tipDescContent->SetActive(!eventState && !goState);
}

void DMSkinPartDailyController::Register() {
    using This = DMSkinPartDailyController;
    Class<This, OffsetedUIController>("DMSkinPartDailyController")
        .Field("CloseButton", &This::closeButton)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("GoButton", &This::goButton)
        .Field("EventButton", &This::eventButton)
        .Field("TipDescContent", &This::tipDescContent);
}

}
