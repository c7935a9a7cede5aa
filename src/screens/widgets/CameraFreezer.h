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

    /// The phone was unfolded, and the scene doesn't rest: whoever has changed it has to bring it back for a new
    /// picture.
    Engine::Callback<> onUnfolded;

    CameraFreezer();
    ~CameraFreezer() override;
    /// Where the scene only rests behind it, the picture is taken anew when the phone is unfolded.
    void FreezeFrame(Engine::Camera& camera, bool enabled, bool sceneRests = false);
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
    bool sceneRests = false;
    float pictureAspect = 1;
    Engine::Matrix filledView{1.0f};
};

}
