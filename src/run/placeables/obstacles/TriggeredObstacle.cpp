#include "run/placeables/obstacles/TriggeredObstacle.h"

#include "core/logging/KvLog.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/placeables/data/PlaceableData.h"
#include "run/placeables/triggers/Trigger.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TriggeredObstacleData::OnLaidOut(float speed) {
    if (triggerSeconds > 0) triggerPosition = position - Forward * (triggerSeconds * speed);
}

void TriggeredObstacleData::SpawnChildren(ObstacleGroup* group, RunnerController* runnerController,
                                          PrefabPoolManager* ppm, Vector3 characterPosition, Worlds world) {
    auto* obstacle = dynamic_cast<TriggeredObstacle*>(group);
    if (obstacle && triggerData) {
        if (dynamic_cast<Trigger*>(triggerData->GetPrefabForWorld(world)))
            obstacle->trigger =
                static_cast<Trigger*>(SpawnChild(*triggerData, *group, group->GetTransform(), ppm, Zero, world));
        if (obstacle->trigger)
            obstacle->trigger->triggerParent = obstacle;
        else
            KvLog::ErrorT(Tag, "Can't spawn the trigger at PlaceableData {0}", placeableData->Name());
    }
    ObstacleGroupData::SpawnChildren(group, runnerController, ppm, characterPosition, world);
}

void TriggeredObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    ObstacleGroup::ApplyPlaceableProxyData(data, offset);
    triggerPosition = DataAs<TriggeredObstacleData>(data).triggerPosition + offset;
    triggered = false;
    if (runnerController) runnerController->runnerPhysicsController->TrackPhysicsUpdate(this);
}

void TriggeredObstacle::OnChildDespawn(PoolPrefabBase* child) {
    ObstacleGroup::OnChildDespawn(child);
    if (trigger.Get() == child) trigger = nullptr;
}

void TriggeredObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    if (runnerController) runnerController->runnerPhysicsController->UnTrackPhysicsUpdate(this);
    // The trigger goes too, or it would fire the group's next placement.
    if (trigger) collidableObjects.push_back(trigger.Get());
    trigger = nullptr;
    ObstacleGroup::OnDeSpawn(ppm);
}

const Type& TriggeredObstacle::CorrespondingType() const { return *FindType(typeid(TriggeredObstacleData)); }

void TriggeredObstacle::TriggerAction(Vector3, float, float) { triggered = true; }

void TriggeredObstacle::OnPhysicsUpdate(Vector3 playerPosition, float playerSpeed, float deltaTime) {
    if (!triggered && Dot(GetTransform().Position() - triggerPosition, playerPosition - triggerPosition) > 0)
        TriggerAction(playerPosition, playerSpeed, deltaTime);
}

void TriggeredObstacle::OffsetWorld(Vector3 offset) {
    ObstacleGroup::OffsetWorld(offset);
    triggerPosition += offset;
}

void TriggeredObstacle::Register() {
    Class<TriggeredObstacleData, ObstacleGroupData>("TriggeredObstacleData")
        .Field("triggerPosition", &TriggeredObstacleData::triggerPosition)
        .Field("triggerSeconds", &TriggeredObstacleData::triggerSeconds)
        .Field("triggerData", &TriggeredObstacleData::triggerData);
    Class<TriggeredObstacle, ObstacleGroup>("TriggeredObstacle");
}

}
