/*
 * Lets either CameraFollowPlayer or the hero's clips drive one and the same camera. Init comes
 * first, since switching, attaching and fading all use the reference it stores. While the tap
 * scene has control, OnUpdate copies the attached hero's camera joint onto the follow camera's own
 * transform.
 */
#include "run/setpieces/boss/BossFightCameraController.h"

#include "characters/VqCharacterController.h"
#include "effects/environment/DipToOrrinSequenceController.h"
#include "engine/drawing/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BossFightCameraController::Init(CameraFollowPlayer& camera) {
    cameraFollowPlayer = &camera;
    cameraControlledByMe = false;
}

void BossFightCameraController::SwitchCamera(bool isQTE) {
    // The follow script goes off as this one takes over; otherwise both would write the same
    // transform every frame.
    cameraFollowPlayer->SetEnabled(!isQTE);
    cameraControlledByMe = isQTE;
}

void BossFightCameraController::AttachToCharacter(VqCharacterController& character) {
    attachedCharacter = &character;
    UpdatePosition();
    cameraFollowPlayer->camera->ResetCullingMatrix();
}

void BossFightCameraController::OnUpdate() {
    if (cameraControlledByMe) UpdatePosition();
}

void BossFightCameraController::UpdatePosition() {
    // Between DetachFromCharacter and the next AttachToCharacter the camera stays where it was.
    if (!attachedCharacter) return;
    const Transform& joint = *attachedCharacter->animationCameraTransform;
    Transform& camera = cameraFollowPlayer->GetTransform();
    camera.SetPosition(joint.Position());
    camera.SetWorldRotation(joint.WorldRotation() * FromEuler({0, 180, 0})); // the joint looks along its -z
    // The clip carries the field of view in the joint's local height: 0.45 gives 45.
    cameraFollowPlayer->camera->fieldOfView = 100 * attachedCharacter->animationCameraAttribute->LocalPosition().y;
}

void BossFightCameraController::FadeInOut(Callback<> blankScreenAction) {
    cameraFollowPlayer->dipToWhite->FadeInOut(std::move(blankScreenAction), 1);
}

void BossFightCameraController::Register() { Class<BossFightCameraController, Component>("BossFightCameraController"); }

}
