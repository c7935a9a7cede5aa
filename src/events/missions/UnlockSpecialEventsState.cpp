#include "events/missions/UnlockSpecialEventsState.h"

#include "events/missions/screens/MissionNotices.h"
#include "screens/states/GameAction.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UnlockSpecialEventsState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, data);
    dynamic_cast<UnlockSpecialEventsUIController&>(*uiController).Init(data.GetOr(0));
}

void UnlockSpecialEventsState::OnAction(GameAction gameAction, Value data) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
        ChangeState(nullptr);
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
