#pragma once

#include "run/effects/ParticleType.h"
#include "run/placeables/base/CollidableObject.h"
#include "sound/AudioEventObject.h"

namespace Engine {
class TimelinePlayer;
}

namespace Brenvik::Velmora {

/// One lane of a `PhasicObstacle`. It has two layers, and loses one at half its health.
class PhasicObstacleLaneController {
public:
    enum class Phases : int { Full, Half, Destroyed };
    static constexpr float LaneWidth = 1.25f;

    Engine::Ref<Engine::MeshRenderer> fullHealthRenderer; // shows until the lane is destroyed
    Engine::Ref<Engine::MeshRenderer> halfHealthRenderer; // shows until half of the health is gone
    Engine::Ref<Engine::TimelinePlayer> hitFlashDirector;

    void Init(int full, int half);
    /// Says whether the lane took the hit. A laser takes 1 of its health, and anything else half.
    bool CheckForHit(ClearType clearType, Engine::Vector3 hitPosition);
    bool CheckCollision(Engine::Vector3 collisionPosition) const;
    void PlayHitFlash();
    Phases CurrentPhase() const;

private:
    bool IsWithinBounds(ClearType clearType, Engine::Vector3 hitPosition) const;
    void RefreshVisibleMesh();

    int currentHealth = 0;
    int fullHealth = 0;
    int halfHealth = 0;
    float xPosition = 0;
};

/// An obstacle across the road that is broken lane by lane. The hero passes through lanes that are destroyed.
class PhasicObstacle : public CollidableObject {
public:
    int health = 1; // of each lane
    AudioEventObject hitSound;
    ParticleType hitEffectType = ParticleType::None;
    Engine::List<PhasicObstacleLaneController> laneControllers;

    /// Whether it still stands where the character is.
    bool CheckForCollision(Engine::Vector3 characterPosition) const;

    void OnPlaced() override;
    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    bool CanDespawnOnClearType(ClearType) const override { return false; }
    bool CanClearWithExplosionBlast() const override { return true; }

    static void Register();
};

}
