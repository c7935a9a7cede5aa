#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Camera;
class Material;
class Shader;
}

namespace Brenvik::Velmora {

/// A debug view of the run camera: the more often a pixel is drawn, the brighter it is.
class CameraOverdrawMonitor : public Engine::Component {
public:
    Engine::Ref<Engine::Material> overdrawMaterial; // "effects/overdraw"

    void OnAwake(Engine::Camera& camera);
    /// Switches the view, not the component.
    void SetEnabled(bool enable);

    static void Register();

private:
    Engine::Ref<Engine::Camera> cameraReference;
    Engine::Ref<Engine::Shader> overdrawShader;
};

}
