#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class CameraFollowPlayer;
class VqCharacterController;

/// Takes the run's camera over for the tap scene, and puts it where the hero's clips say.
class BossFightCameraController : public Engine::Component {
public:
    void Init(CameraFollowPlayer& camera);
    /// Takes the camera, or gives it back.
    void SwitchCamera(bool isQTE);
    void AttachToCharacter(VqCharacterController& character);
    void DetachFromCharacter() { attachedCharacter = nullptr; }
    /// Follows the hero while it has the camera.
    void OnUpdate();
    /// Dips the picture to white, and calls back at the peak.
    void FadeInOut(Engine::Callback<> blankScreenAction);

    static void Register();

private:
    void UpdatePosition();

    Engine::Ref<CameraFollowPlayer> cameraFollowPlayer;
    Engine::Ref<VqCharacterController> attachedCharacter;
    bool cameraControlledByMe = false;
};

}
