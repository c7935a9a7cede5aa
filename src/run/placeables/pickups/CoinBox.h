#pragma once

#include "run/placeables/pickups/Pickup.h"

namespace Brenvik::Velmora {

/// A spinning box of ten coins. Many effects break it, but only a touch, a raccoon's smash or pushback and save-me
/// collect it.
class CoinBox : public Pickup {
public:
    /// In degrees for each second.
    static constexpr float RotationSpeed = 100;

    Engine::List<Engine::Ref<Engine::Transform>> transformsToRotate;
    AudioEventObject laserHitSFX;

    void OnPlaced() override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    bool CanCollectWithClearType(ClearType clearType) const override;
    bool HandleCollisionWithClearType(ClearType clearType, Engine::Vector3 clearPosition) override;
    ParticleType GetDestructionType() const override;
    Engine::Vector3 VfxPosition() const override;

    static void Register();
};

}
