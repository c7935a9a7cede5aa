#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/enemies/RaccoonObstacle.h"
#include "run/placeables/enemies/Shove.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class CollidableProjectile;

/// Places a mad scientist and its projectile. If that can't be had, an error is logged and the raccoon throws nothing.
class MadScientistRaccoonObstacleData : public PlaceableProxyData {
public:
    PlaceableObject* SpawnPlaceableObject(RunnerController* runnerController, PrefabPoolManager* ppm,
                                          Engine::Vector3 offsetPosition, Engine::Vector3 characterPosition,
                                          Worlds world) override;
};

/// Marks its lane, throws something down it at the character, and recoils.
class MadScientistRaccoonObstacle : public RaccoonObstacle {
public:
    enum class MadScientistRaccoonState : int { Idling, Warning, PushingBack, Defeated };

    static constexpr const char* Tag = "MadScientistRaccoonObstacle";
    static constexpr const char* StartBookmark = "Start";
    static constexpr const char* EndBookmark = "End";

    /// Distances from the character, at whatever speed: where it warns, and where it throws.
    float level1WarningTriggerDistance = 0, level2WarningTriggerDistance = 0;
    float level1TriggerDistance = 0, level2TriggerDistance = 0;
    float level1ProjectileSpeed = 0, level2ProjectileSpeed = 0;
    /// It lies before the raccoon, and is as long as its scale along z says.
    Engine::Ref<Pentaro::Orrin::OrrinSequence> warningPrefab;
    Engine::Ref<PlaceableData> projectileData;
    /// It is switched on at the throw.
    Engine::Ref<Engine::SceneObject> projectileVFX;

    PlaceableProxyData& GetProjectileData() const { return *projectileProxy; }
    void SetProjectile(CollidableProjectile& value);

    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OffsetWorld(Engine::Vector3 offset) override;
    Engine::Vector3 DeSpawnPosition() const override { return ClearPosition(); }
    Engine::Vector3 ClearPosition() const override;

    static void Register();

protected:
    void ResetOnInit() override;
    float GetTriggerDistance(float runningSpeed) const override;
    void OnFinalHit(ClearType clearType) override;

private:
    void EnableTargets(bool enable, bool instant);
    void Fire();

    Engine::Ref<Pentaro::Orrin::OrrinSequence> warningObject;
    std::unique_ptr<PlaceableProxyData> projectileProxy;
    Engine::Ref<CollidableProjectile> projectile;
    MadScientistRaccoonState activeState = MadScientistRaccoonState::Idling;
    Shove pushback;
};

}
