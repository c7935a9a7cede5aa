#pragma once

#include "engine/maths/Curve.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Shakes the run camera along three curves, on the run's clock.
class CameraShakeController : public Engine::Component {
public:
    std::shared_ptr<Engine::Curve> shakeXAC = Engine::Curve::Constant(0);
    std::shared_ptr<Engine::Curve> shakeYAC = Engine::Curve::Constant(0);
    std::shared_ptr<Engine::Curve> shakeZAC = Engine::Curve::Constant(0);

    /// Starts the curves anew after the delay. Times are seconds.
    void Shake(float intensity, float duration, float delay);
    void Stop() { animationTime = 1; }
    /// Once per frame: advances the shake, and returns the offset for the camera's position.
    Engine::Vector3 UpdateShakeController();

    static void Register();

private:
    float shakeDuration = 0.5f;
    float shakeIntensity = 0.25f;
    float shakeDelay = 0;
    float animationTime = 1; // 0 to 1; at 1 it rests
};

}
