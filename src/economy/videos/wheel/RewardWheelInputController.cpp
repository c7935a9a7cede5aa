#include "economy/videos/wheel/RewardWheelInputController.h"

#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "screens/stack/UIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void RewardWheelInputController::WhenClicked(Engine::PointerEvent& event) {
    if (!event.dragging) screen->gameStateManager->FireAction(GameAction::Left);
}

void RewardWheelInputController::WhenDragEnds(Engine::PointerEvent& event) {
    const Engine::Vector2 moved = event.position - startingPoint;
    if (!event.pressCamera || glm::length(moved) < LeastSwipe) return;
    const auto hub = Engine::Vector2(event.pressCamera->WorldToPixel(GetTransform().Position()));
    const Engine::Vector2 arm = startingPoint - hub;
    const bool clockwise = arm.y * moved.x > arm.x * moved.y;
    screen->gameStateManager->FireAction(clockwise ? GameAction::Left : GameAction::Right);
}

void RewardWheelInputController::Register() {
    Engine::Class<RewardWheelInputController, Engine::Component>("RewardWheelInputController")
        .Field("Screen", &RewardWheelInputController::screen);
}

}
