/*
 * Turns an obstacle's parts in step with the distance it travels. `SetMoving` supplies the speed
 * and starts the updates, and despawning puts the parts back as they were when the obstacle was
 * instantiated.
 */
#include "run/placeables/obstacles/RotatingObstacle.h"

#include "engine/registry/Class.h"
#include "run/placeables/obstacles/PassByObstacleComponent.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RotatingObstacle::OnInstantiate() {
    CollidableObject::OnInstantiate();
    // Recorded once, before any turning, so that each despawn returns to the same pose and no
    // rotation builds up over reuses.
    for (TransformRotationPair& pair : transformRotationPairs) pair.startRotation = pair.transform->LocalRotation();
}

void RotatingObstacle::SetMoving(float speed) {
    moveSpeed = speed;
    StartUpdates();
}

void RotatingObstacle::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    if (passByObstacleComponent && !IsLowQualityDevice()) passByObstacleComponent->OnUpdate(*characterPathKinematics);
    // Speed times time is the distance moved: at speed 4 a step of 0.5 covers 2 units, so a
    // rotation of 90 degrees a unit turns the part by 180.
    for (const TransformRotationPair& pair : transformRotationPairs)
        pair.transform->Turn(pair.rotationVector * (moveSpeed * deltaTime));
}

void RotatingObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    // Lets the horn and pass-by sound play again at the next placement.
    if (passByObstacleComponent) passByObstacleComponent->OnDespawn();
    for (const TransformRotationPair& pair : transformRotationPairs)
        pair.transform->SetLocalRotation(pair.startRotation);
    CollidableObject::OnDeSpawn(ppm);
}

void RotatingObstacle::Register() {
    RecordClass<TransformRotationPair>("TransformRotationPair")
        .Field("transform", &TransformRotationPair::transform)
        .Field("rotationVector", &TransformRotationPair::rotationVector);
    Class<RotatingObstacle, CollidableObject>("RotatingObstacle")
        .Field("transformRotationPairs", &RotatingObstacle::transformRotationPairs)
        .Field("passByObstacleComponent", &RotatingObstacle::passByObstacleComponent);
}

}
