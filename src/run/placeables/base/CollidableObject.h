#pragma once

#include "run/placeables/base/PlaceableObject.h"

namespace Brenvik::Velmora {

enum class CollidableTypes : int;

/// Whether a collidable's boxes stop the character or only notice it. With both, each box says which it does.
enum class ObstacleCollisionConfig : int { Trigger = 1, Collision = 2, TriggerAndCollision = 3 };

inline bool Contains(ObstacleCollisionConfig config, ObstacleCollisionConfig flag) {
    return (static_cast<int>(config) & static_cast<int>(flag)) != 0;
}

/// How a placement draws its shadows: not at all, hidden by what stands before them, or as its height suggests.
enum class ShadowType : int { None, LessEqual, Normal };

/// A placeable that the character can touch, and that clearing effects may remove.
class CollidableObject : public PlaceableObject {
public:
    /// The boxes of the template. Pooled copies have none: the collision controller keeps one set for each template.
    /// Left out in content, they are all the boxes in the template.
    Engine::List<Engine::Ref<KvBoxCollider>> colliders;
    /// Where each of the template's boxes sits on this copy. Left out in content, each sits on its own object.
    Engine::List<Engine::Ref<Engine::Transform>> colliderTransforms;
    /// How movement reacts to it. A placement may make it indestructible.
    CollidableTypes collidableType{};

    virtual ObstacleCollisionConfig CollisionConfig() const { return ObstacleCollisionConfig::Collision; }
    /// 0 to 2, from the left.
    int GetObstacleLane() const;

    /// The run's one question before it clears something; the rules below answer it.
    bool CanClearWithClearType(ClearType type) const;
    virtual bool CanClearWithShockwave() const { return false; }
    virtual bool CanClearWithLaserShipLaser() const { return true; }
    virtual bool CanClearWithSaveMe() const { return IsClearableType(); }
    virtual bool CanClearWithSuperpowerHit() const { return IsClearableType(); }
    virtual bool CanClearWithSuperpowerBlast() const { return IsClearableType(); }
    virtual bool CanClearWithShield() const { return IsClearableType(); }
    virtual bool CanClearWithRaccoonSmash() const { return IsClearableType(); }
    virtual bool CanClearWithRaccoonPushback() const { return IsClearableType(); }
    virtual bool CanClearWithClearLaneBlast() const { return IsClearableType(); }
    virtual bool CanClearWithMadScientistProjectile() const { return IsClearableType(); }
    virtual bool CanClearWithTeamworkFriendHit() const { return IsClearableType(); }
    virtual bool CanClearWithExplosionBlast() const { return IsClearableType(); }

    /// The triggered moving obstacle that carries it starts and ends its movement.
    virtual void TriggerStartAction() {}
    virtual void TriggerEndAction() {}

    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    Engine::Vector3 DeSpawnPosition() const override;
    void WhenContentLoaded() override;

    static void Register();

protected:
    /// For kinds that wait unseen: nobody crashes into what isn't there.
    ObstacleCollisionConfig SolidWhileShown() const;

private:
    bool IsClearableType() const;

    std::optional<CollidableTypes> originalCollidableType; // while a placement overrides it
    float despawnOffset = 0;
};

}
