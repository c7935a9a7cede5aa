/*
 * Lays a banner over another state, which it keeps updating. Closing only sets a flag, and the
 * next update acts on it, so the state changes in OnUpdate alone.
 */
#include "events/missions/EventsBannerState.h"

#include "events/missions/screens/MissionNotices.h"
#include "kinds/GoalState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void EventsBannerState::OnEnter(BaseGameState* previousState, Value data) {
    // Read before the data is moved into the base call below.
    const auto goal = data.Record<GoalState>();
    BaseGameState::OnEnter(previousState, std::move(data));
    now->isOver = !goal; // a pop-up has covered it, and its time may have run out beneath that
    if (goal) dynamic_cast<EventsBannerUIController&>(*uiController).Init(*goal);
}

void EventsBannerState::OnUpdate() {
    BaseGameState::OnUpdate();
    // Entering without a goal ends here too, on the first update.
    if (now->isOver)
        ChangeState(nullptr);
    else if (BaseGameState* below = gameStateManager->GetParentState())
        below->OnUpdate();
}

void EventsBannerState::OnAction(GameAction gameAction, Value data) {
    if (gameAction == GameAction::CloseEventBanner)
        now->isOver = true;
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
