#pragma once

#include "ui_toolkit/AbstractActionButton.h"

namespace Brenvik::Velmora {

/// Calls back, also while states change, and makes no sound.
class GameDelegateButton : public AbstractActionButton {
public:
    // In place of the last one.
    void RegisterDown(Engine::Callback<> callback) { onButtonDown = std::move(callback); }
    void RegisterCancel(Engine::Callback<> callback) { onButtonCancel = std::move(callback); }
    void RegisterClick(Engine::Callback<> callback) { onButtonClick = std::move(callback); }

    void OnStartErrorCheck() override {}
    bool IsDownActionSet() const override { return bool(onButtonDown); }
    bool IsClickActionSet() const override { return bool(onButtonClick); }
    bool IsCancelActionSet() const override { return bool(onButtonCancel); }
    bool CanTriggerPointerDown() const override { return CanTouch(); }
    bool CanTriggerPointerCancel() const override { return CanTouch(); }
    bool CanTriggerPointerClick() const override { return CanTouch(); }
    bool FireActionDown() override { return Call(onButtonDown); }
    bool FireActionCancel() override { return Call(onButtonCancel); }
    bool FireActionClick() override { return Call(onButtonClick); }

    static void Register();

private:
    static bool Call(Engine::Callback<> callback) { // a copy, since it may register another
        if (!callback) return false;
        callback();
        return true;
    }
    Engine::Callback<> onButtonDown, onButtonCancel, onButtonClick;
};

}
