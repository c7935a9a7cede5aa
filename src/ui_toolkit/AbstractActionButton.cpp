#include "ui_toolkit/AbstractActionButton.h"

#include "engine/interface/EventSystem.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

namespace {

/// One without actions is a plain button to whoever listens to its clicks.
bool ActsAsPlainButton(const AbstractActionButton& button) {
    const bool isHeard = !button.onClick.Empty() || !button.clickCalls.empty();
    return isHeard && !button.IsDownActionSet() && !button.IsClickActionSet() && button.CanTouch();
}

}

bool AbstractActionButton::DelayTouch() const {
    return delayedTouch && Clock::RealSinceStart() - awakeTime < DefaultDelayTouchTime;
}

bool AbstractActionButton::CanTouch() const { return IsInteractable() && !DelayTouch(); }

void AbstractActionButton::WhenCreated() { awakeTime = Clock::RealSinceStart(); }

void AbstractActionButton::WhenPointerDown(PointerEvent& event) {
    Button::WhenPointerEnters(event);
    hasExitedButtonWhileDown = false;
    const bool isPlain = ActsAsPlainButton(*this);
    if (!isPlain && !CanTriggerPointerDown()) return;
    if (isPlain || (IsDownActionSet() ? FireActionDown() : IsClickActionSet())) {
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
    const bool isPlain = ActsAsPlainButton(*this);
    if (hasExitedButtonWhileDown || (!isPlain && !CanTriggerPointerClick())) return;
    if (isPlain || FireActionClick()) {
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
