#include "run/movement/input/ScrollController.h"

#include "core/util/Assert.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/EventSystem.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "screens/touch/MainTouchController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScrollController::Init(Callback<bool> onScroll, MainTouchController* dispatcher, Camera* camera,
                            Transform* cameraReference) {
    onScrollAction = std::move(onScroll);
    mainTouchController = dispatcher;
    uiCamera = camera;
    cameraReferenceTransform = cameraReference;
    doesHaveScrollableArea = static_cast<bool>(scrollableArea);
    Assert::IsTrue(!doesHaveScrollableArea || camera, "Cannot acknowledge scrollable area without camera");
    SetUnsetPositionToReferenceCamera(true);
}

void ScrollController::DeInit() {
    if (!uiCamera || !cameraReferenceTransform) return;
    SetUnsetPositionToReferenceCamera(false);
    uiCamera = nullptr;
    cameraReferenceTransform = nullptr;
    mainTouchController = nullptr;
}

void ScrollController::SetUnsetPositionToReferenceCamera(bool set) {
    if (!uiCamera || !cameraReferenceTransform) return;
    Transform& camera = uiCamera->GetTransform();
    if (set) {
        originalCameraPosition = camera.Position();
        originalCameraRotation = camera.WorldRotation();
        camera.SetPosition(cameraReferenceTransform->Position());
        camera.SetWorldRotation(cameraReferenceTransform->WorldRotation());
    } else {
        camera.SetPosition(std::exchange(originalCameraPosition, Zero));
        camera.SetWorldRotation(std::exchange(originalCameraRotation, NoRotation));
    }
}

void ScrollController::SetTouchesEnabled(bool enable) {
    if (touchesEnabled == enable) return;
    if (enable)
        mainTouchController->Register(this);
    else
        mainTouchController->Unregister(this);
    touchesEnabled = enable;
    ignoreTouch = false; // the end of that touch may never be heard, and the next swipe would pay for it
}

bool ScrollController::HandleTouch(const TouchWrapper& touch) {
    if (ignoreSwipe) {
        finger.reset();
        return false;
    }
    const bool vertical = swipeDirection == SwipeRestrictions::Vertical;
    const float position = vertical ? touch.position.y : touch.position.x;
    if (touch.phase == Touch::Phase::Began) {
        if (doesHaveScrollableArea)
            touchStartedInScrollableArea = EventSystem::RectangleContains(*scrollableArea, touch.position, uiCamera);
        finger = touch.fingerId;
        startPosition = position;
    }
    if (touch.phase != Touch::Phase::Ended) return true;

    if (finger != touch.fingerId) return false;
    finger.reset();
    if (doesHaveScrollableArea && !touchStartedInScrollableArea) return false;
    if (std::exchange(ignoreTouch, false)) return false;
    if (std::abs(position - startPosition) < minimumSwipeDistance) return false;
    // A copy, since the handler may set this controller up anew.
    const Callback<bool> onScroll = onScrollAction;
    onScroll(vertical ? position < startPosition : position > startPosition);
    return true;
}

void ScrollController::Register() {
    using This = ScrollController;
    Enumeration<SwipeRestrictions>("SwipeRestrictions", {{"Horizontal", SwipeRestrictions::Horizontal},
                                                         {"Vertical", SwipeRestrictions::Vertical}});
    Class<This, TouchController>("ScrollController")
        .Field("MinimumSwipeDistance", &This::minimumSwipeDistance)
        .Field("SwipeDirection", &This::swipeDirection)
        .Field("ScrollableArea", &This::scrollableArea)
        .Call("SetUnsetPositionToReferenceCamera", &This::SetUnsetPositionToReferenceCamera, 4279305466622113948u);
}

}
