#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Camera;
class SoundListener;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class BuilderData;
class BuilderShaderController;
class HomeController;
class VqGameStateManager;

/// The hub's camera: it looks at the ship or at the heroes, and flies to the builder's island.
class HomeCameraController : public Engine::Component {
public:
    enum class CameraMode : int { Home, CharacterSelection };

    Engine::Ref<Pentaro::Orrin::OrrinSequence> cameraToBuilderTransitionSequence;
    Engine::Ref<Engine::Camera> camera;
    Engine::Ref<Engine::SoundListener> audioListener;
    CameraMode cameraMode = CameraMode::Home;

    void Init(VqGameStateManager& states, HomeController& home, BuilderShaderController& builderShading,
              const BuilderData& builderData);
    void OnUpdate();
    bool CameraEnabled() const;
    void SetCameraEnabled(bool enable);
    /// Throws ArgumentError for an unknown mode.
    void SetCameraMode(CameraMode mode);
    /// Answers the seconds that the flight takes. Its end fires `EnterBuilder`.
    float ToBuilderStart();

    static void Register();

private:
    void ApplyCameraMode(CameraMode mode);
    void SetCameraModeHome() { SetCameraMode(CameraMode::Home); }
    void SetCameraModeCharacterSelection() { SetCameraMode(CameraMode::CharacterSelection); }
    void OnToBuilderFinish(Pentaro::Orrin::OrrinSequence&);

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Ref<HomeController> homeController;
    Engine::Ref<BuilderShaderController> builderShaderController;
    float initialCameraZCoordinate = 0, finalCameraZCoordinate = 0;
    bool mustEnterBuilder = false; // the flight is over, and the action hasn't got through yet
};

}
