#pragma once

#include <array>
#include <vector>

#include "screens/touch/TouchController.h"

namespace Brenvik::Velmora {

/// Hands each frame's touches to the one registered `TouchController`. Without touches, the mouse stands in for them.
class MainTouchController : public Engine::Component {
public:
    static constexpr const char* Tag = "MainTouchController";
    static constexpr const char* ReleaseTouches = "ReleaseTouches"; // the tag of buttons that let touches through
    static constexpr int MaxNumOfTouchEvents = 10;
    static constexpr int MaxNumOfMouseEvents = 3;
    static constexpr int MaxNumOfInputEvents = MaxNumOfTouchEvents + MaxNumOfMouseEvents;

    /// While this is set, nothing is read or handed on.
    bool blockTouches = false;

    MainTouchController() { touches.reserve(MaxNumOfInputEvents); }

    /// It gets the touches that begin from now on. Throws if a controller is already registered.
    void Register(TouchController* controller);
    /// Outside release builds it throws if another controller is registered.
    void Unregister(TouchController* controller);

    void OnUpdate();
    /// Touches that are down in the next update are ignored until they are lifted.
    void OnSceneLoaded() { blockFirstTouches = true; }
    void WhenAppPaused(bool paused) override;

    void AddTouch(const Engine::Touch& touch);
    void ClearTouches() { touches.clear(); }
    /// Whether that finger is on the interface while a button that keeps its touches is selected.
    static bool WasJustADamnedButton(int fingerId);

    static void Register();

private:
    void AddMouseEvent();
    void HandOnTouches();

    Engine::Ref<TouchController> touchController;
    std::vector<TouchWrapper> touches;
    std::array<bool, MaxNumOfInputEvents> ignoreTouches{};
    Engine::Vector2 previousInputPosition{0};
    bool blockFirstTouches = false;
    bool sendCancelEventOnNextUpdate = false;
    bool mouseDown = false;
};

}
