#pragma once

#include <optional>

#include "screens/touch/TouchController.h"

namespace Engine {
class Camera;
class Rectangle;
}

namespace Brenvik::Velmora {

/// Turns a swipe along one axis into a call that says which way to scroll.
class ScrollController : public TouchController {
public:
    enum class SwipeRestrictions : int { Horizontal, Vertical };

    static constexpr const char* Tag = "ScrollController";

    // Content sets these.
    float minimumSwipeDistance = 50; // pixels
    SwipeRestrictions swipeDirection = SwipeRestrictions::Horizontal;
    Engine::Ref<Engine::Rectangle> scrollableArea; // where a swipe has to begin; none for anywhere

    /// `onScroll` gets true for a swipe to the right or down. Given both a camera and a reference, the camera stands
    /// at the reference until `DeInit`. Throws if there is a scrollable area but no camera.
    void Init(Engine::Callback<bool> onScroll, MainTouchController* dispatcher, Engine::Camera* camera,
              Engine::Transform* cameraReference);
    void DeInit();
    void SetUnsetPositionToReferenceCamera(bool set);
    void SetTouchesEnabled(bool enable);
    bool TouchesEnabled() const { return touchesEnabled; }
    void DoIgnoreSwipe(bool ignore) { ignoreSwipe = ignore; }

    bool HandleTouch(const TouchWrapper& touch) override;

    static void Register();

protected:
    bool ignoreTouch = false; // the next touch that ends is no swipe
    bool ignoreSwipe = false; // no touch is

private:
    Engine::Callback<bool> onScrollAction;
    Engine::Ref<Engine::Camera> uiCamera;
    Engine::Ref<Engine::Transform> cameraReferenceTransform;
    Engine::Vector3 originalCameraPosition{0};
    Engine::Rotation originalCameraRotation = Engine::NoRotation;
    std::optional<int>
        finger; // the last that came down, until it is lifted: a thumb that rests is no part of its swipe
    float startPosition = 0;
    bool touchesEnabled = false;
    bool doesHaveScrollableArea = false;
    bool touchStartedInScrollableArea = false;
};

}
