#include "ui_toolkit/AbstractActionButton.h"

#include "engine/interface/EventSystem.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

bool AbstractActionButton::DelayTouch() const {
    return delayedTouch && Clock::RealSinceStart() - awakeTime < DefaultDelayTouchTime;
}

bool AbstractActionButton::CanTouch() const { return IsInteractable() && !DelayTouch(); }

void AbstractActionButton::WhenCreated() { awakeTime = Clock::RealSinceStart(); }

void AbstractActionButton::WhenPointerDown(PointerEvent& event) {
    Button::WhenPointerEnters(event);
    hasExitedButtonWhileDown = false;
    if (!CanTriggerPointerDown()) return;
    if (IsDownActionSet() ? FireActionDown() : IsClickActionSet()) {
        Button::WhenPointerDown(event);
        onPointerDownSuccess();
    } else {
        onPointerDownFailed();
    }
}

void AbstractActionButton::WhenPointerLeaves(PointerEvent& event) {
    const bool isLeftWhileDown = IsPressed() || (event.pressed && GetLook() == Look::Highlighted);
    if (!isLeftWhileDown) return Button::WhenPointerLeaves(event);
    if (CanTriggerPointerCancel()) FireActionCancel();
    Button::WhenPointerLeaves(event);
    onPointerUpFailed();
    hasExitedButtonWhileDown = true;
    ClearState();
}

void AbstractActionButton::WhenClicked(PointerEvent& event) {
    if (hasExitedButtonWhileDown || !CanTriggerPointerClick()) return;
    if (FireActionClick()) {
        Button::WhenClicked(event);
        onPointerUpSuccess();
    } else {
        onPointerUpFailed();
    }
    ClearState();
}

void AbstractActionButton::ClearState() {
    ClearLook();
    if (EventSystem* system = EventSystem::Current()) system->Select(nullptr);
}

void AbstractActionButton::Register() {
    Class<AbstractActionButton, Button>("AbstractActionButton")
        .Field("DelayedTouch", &AbstractActionButton::delayedTouch);
}

}
