#include "run/placeables/base/CollidableObjectWithTrigger.h"

#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

Vector3 CollidableObjectWithTrigger::NearPoolMovePosition() const {
    return CollidableObject::NearPoolMovePosition() - Forward * 10.0f;
}

void CollidableObjectWithTrigger::OnPlaced() {
    CollidableObject::OnPlaced();
    triggered = false;
}

void CollidableObjectWithTrigger::OnCustomTriggerEnter(CollidableObject* col) {
    CollidableObject::OnCustomTriggerEnter(col);
    TryStartCamera();
}

void CollidableObjectWithTrigger::OnCustomTriggerExit(CollidableObject* col) {
    CollidableObject::OnCustomTriggerExit(col);
    if (!triggered || runnerController->characterPathKinematics->specialEventEnded) return; // the cheer has a camera
    runnerController->interludes->ReleaseCamera(); // or it would hop with his next jump
}

void CollidableObjectWithTrigger::TryStartCamera() {
    constexpr float StartBlend = 2, AnimationEnd = 2.5f, IntroBlend = 0.25f;
    if (triggered || !runnerController) return;
    if (trigger == TriggerType::EnableAnimatedCameraIfDucking && !runnerController->characterPathKinematics->isDucking)
        return;
    triggered = true;
    runnerController->cameraFollowPlayer->SetAnimatedCameraMode({.startBlend = StartBlend,
                                                                 .animationEnd = AnimationEnd,
                                                                 .introBlendDuration = IntroBlend,
                                                                 .returnToNormal = true,
                                                                 .clamped = false});
}

void CollidableObjectWithTrigger::Register() {
    Enumeration<TriggerType>("CameraTriggerType",
                             {{"EnableAnimatedCamera", TriggerType::EnableAnimatedCamera},
                              {"EnableAnimatedCameraIfDucking", TriggerType::EnableAnimatedCameraIfDucking}});
    Class<CollidableObjectWithTrigger, CollidableObject>("CollidableObjectWithTrigger")
        .Field("trigger", &CollidableObjectWithTrigger::trigger);
}

}
