#include "screens/touch/MainTouchController.h"

#include "core/util/BuildConfig.h"
#include "engine/interface/Button.h"
#include "engine/interface/EventSystem.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void MainTouchController::Register(TouchController* controller) {
    if (touchController)
        throw InvalidOperationError("Touch controller already registered  - only have support for 1! " +
                                    (controller ? controller->Name() : ""));
    touchController = controller;
    ignoreTouches.fill(true); // what came down before, such as on the pause button, isn't meant for it
}

void MainTouchController::Unregister(TouchController* controller) {
    if (BuildConfig::IsProdOrDevel() && touchController && touchController.Get() != controller)
        throw InvalidOperationError("Touch controller is not registered!");
    touchController = nullptr;
}

void MainTouchController::WhenAppPaused(bool paused) {
    if (paused) sendCancelEventOnNextUpdate = true;
}

void MainTouchController::OnUpdate() {
    if (blockTouches) return;
    if (std::exchange(sendCancelEventOnNextUpdate, false)) {
        // Nobody saw what became of the fingers that were down.
        for (TouchWrapper& touch : touches) touch.phase = Touch::Phase::Canceled;
        HandOnTouches();
    }

    ClearTouches();
    for (const Touch& touch : Input::Touches()) AddTouch(touch);
    if (touches.empty()) AddMouseEvent();
    HandOnTouches();
    blockFirstTouches = false;
    if (touchController) touchController->OnUpdate();
}

void MainTouchController::AddTouch(const Touch& touch) {
    touches.push_back({Vector3(touch.position, 0), touch.sinceLast, touch.finger, touch.phase});
}

void MainTouchController::AddMouseEvent() {
    const Vector2 position = Input::MousePosition();
    for (int button = 0; button < MaxNumOfMouseEvents; ++button) {
        Touch::Phase phase;
        if (Input::MouseHeld(button) && Input::MousePressed(button))
            phase = Touch::Phase::Began;
        else if (Input::MouseHeld(button) && mouseDown)
            phase = position == previousInputPosition ? Touch::Phase::Stationary : Touch::Phase::Moved;
        else if (!Input::MouseHeld(button) && Input::MouseReleased(button))
            phase = Touch::Phase::Ended;
        else
            continue;

        mouseDown = phase != Touch::Phase::Ended;
        previousInputPosition = position;
        touches.push_back({Vector3(position, 0), 0, MaxNumOfTouchEvents + button, phase});
        return;
    }
}

void MainTouchController::HandOnTouches() {
    // By index and by value: the controller may change the list.
    for (size_t i = 0; i < touches.size(); ++i) {
        const TouchWrapper touch = touches[i];
        if (touch.fingerId < 0 || touch.fingerId >= MaxNumOfInputEvents) continue;
        bool& ignored = ignoreTouches[touch.fingerId];
        if (touch.phase == Touch::Phase::Began) ignored = false;
        if (blockFirstTouches) ignored = true;
        if (!ignored && touchController) touchController->HandleTouch(touch);
    }
}

bool MainTouchController::WasJustADamnedButton(int fingerId) {
    const EventSystem* events = EventSystem::Current();
    if (!events || !events->IsOverObject(fingerId < MaxNumOfTouchEvents ? fingerId : PointerEvent::Mouse)) return false;
    const SceneObject* selected = events->Selected();
    return selected && selected->tag != ReleaseTouches && selected->GetComponent<Button>();
}

void MainTouchController::Register() { Class<MainTouchController, Component>("MainTouchController"); }

}
