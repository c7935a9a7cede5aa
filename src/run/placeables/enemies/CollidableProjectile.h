#pragma once

#include "engine/maths/Curve.h"
#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// What a mad scientist throws. It waits unseen, and in flight it is solid and smashes the obstacles in its way.
class CollidableProjectile : public CollidableObject {
public:
    /// The part of its way, and the part of its full spin, over the part of the flight's time that is over.
    std::shared_ptr<Engine::Curve> projectileCurve = Engine::Curve::Line(0, 0, 1, 1);
    std::shared_ptr<Engine::Curve> rotationCurve = Engine::Curve::Line(0, 1, 1, 1);
    /// It turns about its own z by so many degrees a second.
    Engine::Ref<Engine::Transform> rotatableTransform;
    float rotationSpeed = 0;

    /// Whose it is in this placement.
    Engine::Ref<PlaceableObject> thrower;

    void Fire(Engine::Vector3 direction, float distance, float speed);

    ObstacleCollisionConfig CollisionConfig() const override { return SolidWhileShown(); }
    void OnSpawn(PrefabPoolManager* ppm) override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OffsetWorld(Engine::Vector3 offset) override;
    Engine::Vector3 DeSpawnPosition() const override { return startPosition; }
    bool DoesSupportLargeCrashMode(CharacterPathKinematics*) const override { return true; }
    bool CanClearWithMadScientistProjectile() const override { return false; }

    static void Register();

private:
    Engine::Vector3 startPosition{0};
    Engine::Vector3 way{0};
    float flightSeconds = 0;
    float projectileMovementPercentage = 0;
};

}
