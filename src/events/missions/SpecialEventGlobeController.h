#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Transform.h"

namespace Engine {
class Material;
class Renderer;
}

namespace Brenvik::Velmora {

/// A globe that stands for the missions in a scene: lit and turning while it is on.
class SpecialEventGlobeController : public Engine::Component {
public:
    void ToggleGlobe(bool enable);
    /// Turns it by one step, whatever the frame's length.
    void OnUpdate();

    static void Register();

private:
    Engine::Ref<Engine::Material> activeGlobeMaterial, activeContinentsMaterial;
    Engine::Ref<Engine::Material> inactiveGlobeMaterial, inactiveContinentsMaterial;
    Engine::Ref<Engine::Renderer> globeMeshRenderer, continentsMeshRenderer;
    Engine::Ref<Engine::Transform> globeToRotate;
    Engine::Ref<Engine::SceneObject> globeSparkle;
    Engine::Vector3 rotateVector{0}, rotateVectorStart{0}; // degrees
    bool globeEnabled = false;
};

}
