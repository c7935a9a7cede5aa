#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// Owns the placeables that were spawned with it, and takes them along when it goes. Each of them stands in the run's
/// lists and is cleared on its own.
class ObstacleGroup : public CollidableObject, public IPoolPrefabBaseLifecycleListener {
public:
    /// The children stand below this one. Left out in content, each copy makes its own.
    Engine::Ref<Engine::Transform> childrenTransform;

    Engine::List<Engine::Ref<PlaceableObject>> collidableObjects;
    /// The child that the character leaves behind last.
    Engine::Ref<PlaceableObject> lastPlaceableObject;

    ~ObstacleGroup() override;

    void OnChildDespawn(PoolPrefabBase* child) override;
    virtual void AfterChildrenSpawned() {}

    void OnInstantiate() override;
    void OnPlaced() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    Engine::Vector3 NearPoolMovePosition() const override;
    Engine::Vector3 DeSpawnPosition() const override;

    bool CanClearWithSuperpowerHit() const override { return false; }
    bool CanClearWithSuperpowerBlast() const override { return false; }
    bool CanClearWithShield() const override { return false; }
    bool CanClearWithSaveMe() const override { return false; }
    bool CanClearWithRaccoonSmash() const override { return false; }
    bool CanClearWithRaccoonPushback() const override { return false; }
    bool CanClearWithClearLaneBlast() const override { return false; }
    bool CanClearWithExplosionBlast() const override { return false; }
    bool CanClearWithLaserShipLaser() const override { return false; }

    static void Register();
};

}
