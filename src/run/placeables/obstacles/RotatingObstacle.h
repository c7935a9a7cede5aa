#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

class PassByObstacleComponent;

struct TransformRotationPair {
    Engine::Ref<Engine::Transform> transform;
    /// The degrees about its own axes for each unit that the obstacle moves.
    Engine::Vector3 rotationVector{0};
    Engine::Rotation startRotation = Engine::NoRotation;
};

/// An obstacle whose wheels turn while its moving group carries it.
class RotatingObstacle : public CollidableObject {
public:
    Engine::List<TransformRotationPair> transformRotationPairs;
    Engine::Ref<PassByObstacleComponent> passByObstacleComponent;

    /// It turns until it is despawned.
    void SetMoving(float speed);

    void OnInstantiate() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    bool UpdateOnCrash() const override { return false; }

    static void Register();

private:
    float moveSpeed = 0;
};

}
