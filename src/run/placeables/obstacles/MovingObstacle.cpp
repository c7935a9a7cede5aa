/*
 * Moves a group so that it reaches its authored place when the character does. `Init` takes that
 * place as the meeting point and shifts the group ahead by its `Lead`; each physics update then
 * derives its position from how far the character has come, not from elapsed time. After the
 * meeting it moves on at its own speed. The stored points are world positions and must shift along
 * with the world.
 */
#include "run/placeables/obstacles/MovingObstacle.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/placeables/obstacles/ObstacleWithLights.h"
#include "run/placeables/obstacles/RotatingObstacle.h"
#include "run/streaming/LevelBlockBehaviour.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The time the character needs, multiplied by the group's speed: 60 units at a player speed of 15
// take 4 seconds, in which a group at speed 5 covers 20. Without a positive player speed there is
// no lead.
float MovingObstacle::Lead(float distance, float moveSpeed) {
    const float playerSpeed = LevelBlockBehaviour::playerSpeedOnSpawningLevelBlock;
    return playerSpeed > 0 ? std::abs(distance) / playerSpeed * moveSpeed : 0;
}

void MovingObstacle::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                          Vector3 characterPosition) {
    ObstacleGroup::Init(controller, data, offset, rotation, characterPosition);
    moveSpeed = DataAs<MovingObstacleData>(data).moveSpeed;
    if (!runnerController) return;
    runnerController->runnerPhysicsController->TrackPhysicsUpdate(this);
    // Has to be read before `SetPosition` below, while the transform still holds the authored
    // place.
    characterEndPosition = GetTransform().Position();
    triggerCharacterZPosition = characterPosition.z;
    triggerObstaclePosition =
        characterEndPosition + Forward * Lead(characterEndPosition.z - characterPosition.z, moveSpeed);
    GetTransform().SetPosition(triggerObstaclePosition);
}

void MovingObstacle::AfterChildrenSpawned() {
    bool firstInQueue = true;
    for (const Ref<PlaceableObject>& child : collidableObjects) {
        // The exchange runs just for children with lights, so one without them at the front
        // doesn't use up the first place in the queue.
        if (auto* lit = dynamic_cast<ObstacleWithLights*>(child.Get()))
            lit->SetMoving(std::exchange(firstInQueue, false));
        if (auto* rotating = dynamic_cast<RotatingObstacle*>(child.Get())) rotating->SetMoving(moveSpeed);
    }
}

void MovingObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    if (runnerController) runnerController->runnerPhysicsController->UnTrackPhysicsUpdate(this);
    ObstacleGroup::OnDeSpawn(ppm);
}

const Type& MovingObstacle::CorrespondingType() const { return *FindType(typeid(MovingObstacleData)); }

void MovingObstacle::OnPhysicsUpdate(Vector3 playerPosition, float, float deltaTime) {
    Transform& transform = GetTransform();
    // Once level with the character or behind, it no longer depends on the character's progress.
    if (transform.Position().z <= playerPosition.z) {
        transform.SetPosition(transform.Position() - Forward * (moveSpeed * deltaTime));
        return;
    }
    const float left = std::max(0.0f, characterEndPosition.z - playerPosition.z);
    // With a meeting point at 100, a character who began at 40 and a group that began at 120, a
    // character at 70 gives a progress of 0.5 and puts the group at 110.
    const float progress = 1 - left / (characterEndPosition.z - triggerCharacterZPosition);
    transform.SetPosition(Lerp(triggerObstaclePosition, characterEndPosition, progress));
}

void MovingObstacle::OffsetWorld(Vector3 offset) {
    ObstacleGroup::OffsetWorld(offset);
    // Without these shifts the next interpolation would put the group back at its old coordinates.
    characterEndPosition += offset;
    triggerObstaclePosition += offset;
    triggerCharacterZPosition += offset.z;
}

void MovingObstacle::Register() {
    Class<MovingObstacleData, ObstacleGroupData>("MovingObstacleData")
        .Field("moveSpeed", &MovingObstacleData::moveSpeed);
    Class<MovingObstacle, ObstacleGroup>("MovingObstacle");
}

}
