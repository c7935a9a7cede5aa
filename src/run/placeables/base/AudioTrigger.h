#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

/// A collidable that the character passes through, and that plays a sound then.
class AudioTrigger : public CollidableObject {
public:
    AudioEventObject audioEventOnTrigger;
    /// How far its echo carries: it stays until the character is that far past it.
    float reverbDistance = 0;

    void PlayTriggerSound() const;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    Engine::Vector3 DeSpawnPosition() const override;
    void OnCustomTriggerEnter(CollidableObject* col) override;

    static void Register();
};

}
