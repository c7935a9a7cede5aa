#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

class FallingCocoPileData : public PlaceableProxyData {
public:
    /// It also falls for a king of level 1.
    bool isPrincipal = false;
    int cocokingIndex = 0;
    /// Distances from the character: where its marker shows, and where it begins to fall.
    float vfxActivationDistance = 0;
    float fallingActivationDistance = 0;
};

/// Pots that the Pot King has thrown. The pile is hidden and harmless until a king with its index is placed beyond it.
class FallingCocoPileObstacle : public CollidableObject {
public:
    /// The marker on the ground, and the burst of the landing.
    Engine::Ref<Engine::SceneObject> targetPrefab, sparksPrefab;
    /// Switching it on plays the fall.
    Engine::Ref<Engine::SceneObject> animator;

    /// Only fast devices show them.
    void PlaySparksVFX();

    ObstacleCollisionConfig CollisionConfig() const override { return SolidWhileShown(); }
    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;

    bool CanClearWithExplosionBlast() const override { return IsAlreadyClearable(); }
    bool CanClearWithRaccoonPushback() const override { return IsAlreadyClearable(); }
    bool CanClearWithRaccoonSmash() const override { return IsAlreadyClearable(); }
    bool CanClearWithSaveMe() const override { return IsAlreadyClearable(); }
    bool CanClearWithSuperpowerBlast() const override { return IsAlreadyClearable(); }
    bool CanClearWithTeamworkFriendHit() const override { return IsAlreadyClearable(); }
    bool CanClearWithClearLaneBlast() const override { return IsAlreadyClearable(); }
    bool CanClearWithMadScientistProjectile() const override { return IsAlreadyClearable(); }

    static void Register();

private:
    bool IsAlreadyClearable() const;
    bool BelongsTo(float kingZ, int kingIndex) const;
    void OnCoconutKingSpawn(int kingLevel, float kingZ, int kingIndex);
    void OnCocokingDestroyed(float kingZ, int kingIndex);

    Engine::Ref<Engine::SceneObject> targetGO, sparksGO;
    Engine::Ref<FallingCocoPileData> fall; // none in the pool
    bool initialized = false;              // a king has claimed it
};

}
