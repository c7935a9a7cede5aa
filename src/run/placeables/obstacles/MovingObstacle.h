#pragma once

#include "run/placeables/base/ObstacleGroup.h"
#include "run/placeables/data/ObstacleGroupData.h"

namespace Brenvik::Velmora {

class MovingObstacleData : public ObstacleGroupData {
public:
    /// In units for each second, towards the character.
    float moveSpeed = 0;
};

/// A group that comes towards the character and meets it exactly at the group's place, whatever speed it runs at.
class MovingObstacle : public ObstacleGroup {
public:
    /// How far something at `moveSpeed` gets while the character runs `distance` in the block that is being placed.
    static float Lead(float distance, float moveSpeed);

    bool AllowsLargeCrash() const { return moveSpeed > 0; }

    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void AfterChildrenSpawned() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnPhysicsUpdate(Engine::Vector3 playerPosition, float playerSpeed, float deltaTime) override;
    void OffsetWorld(Engine::Vector3 offset) override;

    static void Register();

private:
    float moveSpeed = 0;
    Engine::Vector3 characterEndPosition{0};    // where they meet
    Engine::Vector3 triggerObstaclePosition{0}; // where it started
    float triggerCharacterZPosition = 0;        // where the character was then
};

}
