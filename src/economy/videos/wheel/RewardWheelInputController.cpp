/*
 * Compares the end of a drag with the point where the pointer went down, and fires an action for a
 * swipe that is long and level enough.
 */
#include "economy/videos/wheel/RewardWheelInputController.h"

#include "engine/registry/Class.h"
#include "screens/stack/UIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void RewardWheelInputController::WhenDragEnds(Engine::PointerEvent& event) {
    const Engine::Vector2 moved = event.position - startingPoint;
    // 80 across and 50 down counts; 80 across and 90 down doesn't, nor does exactly 60 across.
    if (std::abs(moved.x) > std::max(std::abs(moved.y), LeastSwipe))
        screen->gameStateManager->FireAction(moved.x > 0 ? GameAction::Left : GameAction::Right);
}

void RewardWheelInputController::Register() {
    Engine::Class<RewardWheelInputController, Engine::Component>("RewardWheelInputController")
        .Field("Screen", &RewardWheelInputController::screen);
}

}
