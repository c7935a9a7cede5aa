#pragma once

#include "run/placeables/base/ObstacleGroup.h"
#include "run/placeables/data/ObstacleGroupData.h"

namespace Brenvik::Velmora {

class Trigger;

class TriggeredObstacleData : public ObstacleGroupData {
public:
    static constexpr const char* Tag = "TriggeredObstacleData";

    /// From the start of the block.
    Engine::Vector3 triggerPosition{0};
    /// In a sign of the block notation, this stands for that point: so many seconds before the group.
    float triggerSeconds = 0;
    /// Places a `Trigger` from the group's origin. It may be none.
    Engine::Ref<PlaceableProxyData> triggerData;

    void OnLaidOut(float speed) override;
    void SpawnChildren(ObstacleGroup* group, RunnerController* runnerController, PrefabPoolManager* ppm,
                       Engine::Vector3 characterPosition, Worlds world) override;
};

/// A group that fires once: when the character enters its trigger, or passes its trigger point.
class TriggeredObstacle : public ObstacleGroup {
public:
    Engine::Ref<Trigger> trigger;

    bool Triggered() const { return triggered; }
    /// A trigger calls it with zeros.
    virtual void TriggerAction(Engine::Vector3 playerPosition, float playerSpeed, float deltaTime);

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnChildDespawn(PoolPrefabBase* child) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnPhysicsUpdate(Engine::Vector3 playerPosition, float playerSpeed, float deltaTime) override;
    void OffsetWorld(Engine::Vector3 offset) override;

    static void Register();

protected:
    Engine::Vector3 triggerPosition{0};

private:
    bool triggered = false;
};

}
