#pragma once

#include "run/setpieces/gadgets/vehicles/GadgetController.h"

namespace Brenvik::Velmora {

/// The jet bike. Each of its two propellers turns about its joint's up axis.
class JetBikeController : public GadgetController {
public:
    // In degrees a second.
    static constexpr float PropellerSpeedNormal = 1200;
    static constexpr float PropellerSpeedFast = 2000;

    Engine::Ref<Engine::Transform> leftPropellerJoint, rightPropellerJoint, exhaustJoint;
    Engine::Ref<Engine::SceneObject> roadSlidePrefab, propellerMotionPrefab;

    void OnAwake() override;
    void EnableIdleEffects(bool enable, bool instant) override;
    void Speedup(bool enable, bool autostop, bool instant) override;
    void SlideStart();
    void SlideEnd();
    void ResetEffects();
    void RotatePropellers(float deltaTime);

    static void Register();

private:
    Engine::Ref<Engine::SceneObject> roadSlide, propellerMotionLeft, propellerMotionRight;
    float propellerSpeed = 0;
};

}
