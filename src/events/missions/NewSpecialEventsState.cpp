/*
 * Fills the pop-up of new missions on load and closes it in two steps: back or close starts an
 * animation, and its callback leaves the state.
 */
#include "events/missions/NewSpecialEventsState.h"

#include "events/missions/screens/NewSpecialEventsUIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void NewSpecialEventsState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    dynamic_cast<NewSpecialEventsUIController&>(*uiController).Init(Tag());
}

void NewSpecialEventsState::OnAction(GameAction gameAction, Value data) {
    // Its tickets only inform: the states below know nothing of their actions.
    if (gameAction == GameAction::Buy || gameAction == GameAction::Claim) return;
    if (gameAction != GameAction::BackButton && gameAction != GameAction::Close)
        return BaseGameState::OnAction(gameAction, std::move(data));
    // The exchange sets the flag and returns its old value, so a second press during the animation
    // stops here.
    if (std::exchange(now->animationPlaying, true)) return;
    dynamic_cast<NewSpecialEventsUIController&>(*uiController)
        .StartCloseAnimation({this, &NewSpecialEventsState::CloseNewSpecialEventsStateCallback});
}

void NewSpecialEventsState::CloseNewSpecialEventsStateCallback() {
    now->animationPlaying = false;
    // If another state is on top by now, this one stays, and the cleared flag lets a later press
    // close it.
    if (gameStateManager->CurrentState() == this) ChangeState(nullptr);
}

}
