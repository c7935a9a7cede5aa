#pragma once

#include "engine/drawing/Camera.h"

namespace Engine {
class Material;
class Mesh;
}

namespace Brenvik::Velmora {

/// Holds the picture of a camera while its scene changes.
class CameraFreezer : public Engine::Component {
public:
    static constexpr int FREEZE_LAYER = 31;
    static constexpr int FrameOrder = 100; // behind what fits the camera to the display

    CameraFreezer();
    ~CameraFreezer() override;
    void FreezeFrame(Engine::Camera& camera, bool enabled);
    void EachLateFrame() override;

private:
    void Freeze(Engine::Camera& camera);
    void FillView(const Engine::Camera& camera);
    void Unfreeze();
    void MakeBillboard();

    std::unique_ptr<Engine::Texture> picture;
    std::unique_ptr<Engine::Mesh> quad;
    std::unique_ptr<Engine::Material> material;
    Engine::Ref<Engine::SceneObject> billboard; // before the camera
    Engine::Ref<Engine::Camera> frozen;
    uint32_t savedCullingMask = 0;
    float pictureAspect = 1;
    Engine::Matrix filledView{1.0f};
};

}
