#pragma once

#include "engine/interface/Button.h"
#include "engine/registry/Value.h"

namespace Brenvik {

/// The base of buttons that fire an action: on press, on leaving while pressed, and on click. What an action is, and
/// whether it may fire now, is told by subclasses.
class AbstractActionButton : public Engine::Button {
public:
    static constexpr float DefaultDelayTouchTime = 0.3f; // seconds

    bool delayedTouch = false; // ignores touches for that long after it was created
    Engine::CallbackList<> onPointerDownSuccess, onPointerDownFailed, onPointerUpSuccess, onPointerUpFailed;
    Engine::Value userActionData; // goes with the action

    virtual void OnStartErrorCheck() = 0;
    virtual bool IsDownActionSet() const = 0;
    virtual bool IsClickActionSet() const = 0;
    virtual bool IsCancelActionSet() const = 0;
    virtual bool CanTriggerPointerDown() const = 0;
    virtual bool CanTriggerPointerCancel() const = 0;
    virtual bool CanTriggerPointerClick() const = 0;
    // True when the action was accepted.
    virtual bool FireActionDown() = 0;
    virtual bool FireActionCancel() = 0;
    virtual bool FireActionClick() = 0;
    virtual bool DelayTouch() const;
    virtual bool CanTouch() const;

    bool HasExitedButtonWhileDown() const { return hasExitedButtonWhileDown; }

    void WhenCreated() override;
    void WhenStarted() override { OnStartErrorCheck(); }
    void WhenPointerDown(Engine::PointerEvent& event) override;
    void WhenPointerEnters(Engine::PointerEvent&) override {} // no look of its own for that
    void WhenPointerLeaves(Engine::PointerEvent& event) override;
    void WhenClicked(Engine::PointerEvent& event) override;

    static void Register();

private:
    void ClearState();

    double awakeTime = 0; // real time
    bool hasExitedButtonWhileDown = false;
};

}
