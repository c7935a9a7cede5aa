#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

class BigTeamworkRaccoonObstacle;

/// Places a teamwork checkpoint and its big raccoon, and hands that to the teamwork set piece.
class TeamworkCheckpointData : public PlaceableProxyData {
public:
    static constexpr const char* Tag = "TeamworkCheckpointData";

    /// Its position counts from the checkpoint.
    Engine::Ref<PlaceableProxyData> bigRaccoonObstacleData;

    PlaceableObject* SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                          Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                                          Worlds world) override;

private:
    /// Logs an error and gives none without a template or a pool.
    BigTeamworkRaccoonObstacle* SpawnTeamworkRaccoon(const PlaceableObject& checkpoint, PrefabPoolManager* ppm,
                                                     Engine::Vector3 characterPosition, Worlds world);
};

/// The place where the character charges at a big raccoon to free a friend.
class TeamworkCheckpoint : public CollidableObject {
public:
    float chargingFOV = 0;
    float chargingSpeedIncrease = 0;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void OnPlaced() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerExit(CollidableObject* col) override;

    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    bool CanClearWithShockwave() const override { return true; }
    bool CanClearWithSuperpowerBlast() const override { return false; }
    bool CanClearWithShield() const override { return false; }
    bool CanClearWithSaveMe() const override { return false; }
    bool CanClearWithRaccoonSmash() const override { return false; }
    bool CanClearWithRaccoonPushback() const override { return false; }
    bool CanClearWithSuperpowerHit() const override { return false; }
    bool CanClearWithClearLaneBlast() const override { return false; }
    bool CanClearWithMadScientistProjectile() const override { return false; }
    bool CanClearWithTeamworkFriendHit() const override { return false; }

    static void Register();

private:
    bool charging = false; // until the character leaves its box
    bool smashing = false;
};

}
