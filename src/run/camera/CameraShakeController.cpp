/*
 * Plays one shake at a time: Shake sets it up, and each update waits out the delay or samples the
 * curves and moves animationTime towards 1, where the offset stays zero. A new Shake replaces the
 * running one.
 */
#include "run/camera/CameraShakeController.h"

#include "animation/GameTime.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CameraShakeController::Shake(float intensity, float duration, float delay) {
    shakeIntensity = intensity;
    shakeDuration = duration;
    shakeDelay = delay;
    animationTime = 0;
}

Vector3 CameraShakeController::UpdateShakeController() {
    if (animationTime >= 1) return Zero;
    if (shakeDelay > 0) {
        shakeDelay -= GameTime::deltaTime;
        return Zero;
    }
    const Vector3 offset(shakeXAC->Evaluate(animationTime), shakeYAC->Evaluate(animationTime),
                         shakeZAC->Evaluate(animationTime));
    // Advances after sampling, so the curves' start is shown too. A duration of 0 gives a single
    // frame of shake and avoids the division.
    animationTime = shakeDuration > 0 ? std::min(animationTime + GameTime::deltaTime / shakeDuration, 1.0f) : 1;
    return offset * shakeIntensity;
}

void CameraShakeController::Register() {
    Class<CameraShakeController, Component>("CameraShakeController")
        .Field("ShakeX_AC", &CameraShakeController::shakeXAC)
        .Field("ShakeY_AC", &CameraShakeController::shakeYAC)
        .Field("ShakeZ_AC", &CameraShakeController::shakeZAC);
}

}
