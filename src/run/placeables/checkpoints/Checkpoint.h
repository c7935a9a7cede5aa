#pragma once

#include "run/placeables/base/ObstacleGroup.h"
#include "run/placeables/data/ObstacleGroupData.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class CheckpointObstacleData : public ObstacleGroupData {};

/// A barrier across the track that the character charges at and bursts through. That collects the pickups among its
/// children and knocks out the raccoons.
class Checkpoint : public ObstacleGroup {
public:
    /// The seconds of running that are left when the charge begins, and when the character strikes.
    static constexpr float ChargeAnimStartMultiplier = 2.45f;
    static constexpr float HitAnimStartMultiplier = 0.25f;

    /// Its default clip shows the break.
    Engine::Ref<Engine::ClipPlayer> animation;
    /// Their objects are hidden once it is smashed.
    Engine::List<Engine::Ref<Engine::MeshRenderer>> destructibleParts;
    /// The camera's field of view during the charge.
    float checkpointFOV = 0;
    float speedIncrease = 0;

    /// It breaks once for each placement.
    void SmashCheckpoint();
    /// Ends the character's charge at something that goes before it is reached. Nothing else would end it.
    static void AbandonCharge(RunnerController& run);

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    void OnCustomTriggerExit(CollidableObject* col) override;
    Engine::Vector3 DeSpawnPosition() const override;

    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    /// What doesn't smash it takes it away, with all that lies in it.
    bool CanDespawnOnClearType(ClearType type) const override;
    ParticleType GetDestructionType() const override;
    bool CanClearWithSuperpowerHit() const override { return true; }
    bool CanClearWithRaccoonSmash() const override { return true; }
    bool CanClearWithRaccoonPushback() const override { return true; }

    static void Register();

private:
    void DestroyCheckpointChildren();
    void EnableDestructibleParts(bool enable);

    bool charging = false;
    bool smashed = false;
};

}
