#pragma once

#include <string>

#include "engine/input/Input.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class MainTouchController;

/// One event of a finger or of a mouse button.
struct TouchWrapper {
    using Phase = Engine::Touch::Phase;

    Engine::Vector3 position{0}; // pixels, y up
    float deltaTime = 0;         // seconds since its last event; 0 for the mouse
    int fingerId = 0;            // 0 to 9 are fingers, 10 to 12 the mouse's buttons
    Phase phase = Phase::Began;

    std::string ToString() const;
};

/// Takes the touches of the whole screen while it is registered with the `MainTouchController`.
class TouchController : public Engine::Component {
public:
    Engine::Ref<MainTouchController> mainTouchController;

    /// Returns whether it had a use for the touch.
    virtual bool HandleTouch(const TouchWrapper&) { return false; }
    /// Called in every frame, after the touches.
    virtual void OnUpdate() {}

    static void Register();
};

}
