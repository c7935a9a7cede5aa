#include "screens/widgets/ScreenSwipeController.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScreenSwipeController::OnUpdate() {
    if (timer > -1) timer -= Clock::FrameStep();
}

void ScreenSwipeController::WhenDragEnds(PointerEvent& event) {
    if (!isSwipeInteractable || timer <= 0) return;
    const Vector2 way = event.position - event.pressPosition;
    if (std::abs(way.x) <= std::abs(way.y)) return;
    // The next page to the left comes in when the finger goes right.
    if (way.x > ClickDragThreshold && isSwipeLeftEnabled)
        gameStateManager->FireAction(GameAction::Left);
    else if (way.x < -ClickDragThreshold && isSwipeRightEnabled)
        gameStateManager->FireAction(GameAction::Right);
}

void ScreenSwipeController::WhenClicked(PointerEvent& event) {
    if (areButtonsInteractable && std::abs(event.position.x - event.pressPosition.x) < ClickDragThreshold)
        DidPressButton();
}

void ScreenSwipeController::DidPressButton() {
    if (pressAction != GameAction::None) gameStateManager->FireAction(pressAction);
}

bool ScreenSwipeController::IsRectPressed(Vector2 position, const Rectangle& rectangle, const Camera& uiCamera) {
    const auto corners = rectangle.WorldCorners();
    const Vector3 least = uiCamera.WorldToPixel(corners[0]), most = uiCamera.WorldToPixel(corners[2]);
    return position.x > least.x && position.x < most.x && position.y > least.y && position.y < most.y;
}

void ScreenSwipeController::Register() {
    using This = ScreenSwipeController;
    Class<This, Component>("ScreenSwipeController")
        .Field("PressAction", &This::pressAction)
        .Field("IsSwipeInteractable", &This::isSwipeInteractable)
        .Field("AreButtonsInteractable", &This::areButtonsInteractable)
        .Field("IsSwipeLeftEnabled", &This::isSwipeLeftEnabled)
        .Field("IsSwipeRightEnabled", &This::isSwipeRightEnabled);
}

}
