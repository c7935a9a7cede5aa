#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "sound/AudioEventObject.h"

namespace Engine {
class ClipPlayer;
class TimelinePlayer;
}

namespace Brenvik::Velmora {

/// Explodes at a touch, at a heavy hit, or a moment after lighter ones have worn it down. The explosion clears what
/// stands around it, and sets off others of its kind.
class ExplodingObstacle : public CollidableObject {
public:
    enum class State : int { Idle, CountingDown, Exploding, Exploded };

    /// Each of the three may be none. The explosion's timeline has to call `OnExplosionEnd`.
    Engine::Ref<Engine::TimelinePlayer> hitFlashTimeline, explosionTimeline;
    Engine::Ref<Engine::ClipPlayer> idleAnimation;
    Engine::Ref<Engine::SceneObject> explodingObject;
    AudioEventObject explosionSound;
    float explosionRadius = 0;
    /// How fast the explosion grows, in units a second.
    float explosionSpeed = 0;
    /// How many light hits start its countdown, and how many seconds that takes.
    int health = 1;
    float explosionDelay = 0;

    State CurrentState() const { return currentState; }
    void Explode();
    void OnExplosionEnd();

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;

    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    bool CanDespawnOnClearType(ClearType) const override { return false; }
    bool CanClearWithExplosionBlast() const override { return true; }
    bool CanClearWithSaveMe() const override { return true; }

    static void Register();

private:
    void MarkCleared();

    State currentState = State::Idle;
    int currentHealth = 0;
    float currentDelayForCountdown = 0;
};

}
