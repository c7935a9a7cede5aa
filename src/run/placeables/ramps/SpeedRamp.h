#pragma once

#include "engine/maths/Curve.h"
#include "run/placeables/base/CollidableObject.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

/// Speeds the character up while it is on it, and launches it into a long jump at its end.
class SpeedRamp : public CollidableObject {
public:
    /// The jump's height for each part of its length.
    std::shared_ptr<Engine::Curve> launchCurve;
    int launchDistance = 0;
    /// Counted from the ramp's origin. A character that leaves the trigger box before this point isn't launched.
    Engine::Vector3 launchPosition{0};
    /// The most speed that it adds, and how much it adds in a second.
    float topSpeed = 0;
    float speedIncreasePerTick = 0;
    bool hasShockwaveEffectOnLand = false;
    AudioEventObject enterSound;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::TriggerAndCollision; }
    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    void OnCustomTriggerExit(CollidableObject* col) override;

    static void Register();

private:
    void LaunchCharacter();

    float currentSpeedIncrease = 0;
    bool didLaunchCharacter = false;
    bool tookUpMove = false;
};

}
