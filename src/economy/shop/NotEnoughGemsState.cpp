#include "economy/shop/NotEnoughGemsState.h"

#include "economy/boxes/BountyBoxesState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void NotEnoughGemsState::OnAction(GameAction gameAction, Engine::Value actionData) {
    if (gameAction == GameAction::BackButton || gameAction == GameAction::Close) {
        ChangeState(nullptr);
    } else if (gameAction == GameAction::Box) {
        const auto entry = std::make_shared<BountyBoxesStateData>();
        entry->init = true;
        gameStateManager->CloseAndChangeState(gameStateManager->bountyBoxesState, entry);
    } else {
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

}
