#include "screens/shell/NoConnectionState.h"

#include "screens/shell/NoConnectionUIController.h"

namespace Brenvik::Velmora {

void NoConnectionState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, data);
    if (auto why = data.Record<NoConnectionData>())
        dynamic_cast<NoConnectionUIController&>(*uiController).Init(why->noConnectionType);
}

void NoConnectionState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close)
        ChangeState(nullptr);
    else
        BaseGameState::OnAction(gameAction, std::move(data));
}

}
