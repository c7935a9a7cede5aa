#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Camera;
}

namespace Brenvik::Velmora {

class VqGameStateManager;

/// What a state shows in the world, apart from its screen. The screen stack makes it from a template and calls it.
class SceneController : public Engine::Component {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Ref<Engine::Camera>
        stateCamera; // draws the interface too while the state is current; none: the interface's own

    /// How far in front of the state's camera the interface stands.
    virtual float StateCameraDepth() const { return 1; }
    virtual void OnAwake() {}
    virtual void OnUpdate() {} // while it is visible
    virtual void OnLateUpdate() {}
    virtual void OnUnload();

    static void Register();
};

}
