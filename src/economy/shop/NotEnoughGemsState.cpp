#include "economy/shop/NotEnoughGemsState.h"

#include "economy/boxes/BountyBoxesState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void NotEnoughGemsState::OnAction(GameAction gameAction, Engine::Value actionData) {
    if (gameAction == GameAction::Box) {
        gameStateManager->CloseAndOpen<BountyBoxesState>(BountyBoxesStateData::Entrance());
    } else {
        ClosableState::OnAction(gameAction, std::move(actionData));
    }
}

}
