/*
 * Gives triggers their shared rules: entering runs TriggerAction once, and the listed powers leave
 * them in place. Derived classes supply the action and whatever placement data it needs.
 */
#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// The base of what acts on the run when the character enters it, once for each placement. It never blocks.
class BaseTrigger : public CollidableObject {
public:
    virtual void TriggerAction() {}

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;

    // These are defaults; a trigger that a power may remove overrides the matching one, as
    // SlowMotionTrigger does.
    bool CanClearWithShield() const override { return false; }
    bool CanClearWithSuperpowerHit() const override { return false; }
    bool CanClearWithSuperpowerBlast() const override { return false; }
    bool CanClearWithRaccoonSmash() const override { return false; }
    bool CanClearWithRaccoonPushback() const override { return false; }
    bool CanClearWithSaveMe() const override { return false; }
    bool CanClearWithClearLaneBlast() const override { return false; }
    bool CanClearWithMadScientistProjectile() const override { return false; }
    bool CanClearWithExplosionBlast() const override { return false; }
    bool CanClearWithLaserShipLaser() const override { return false; }

    static void Register();

protected:
    // Cleared in ApplyPlaceableProxyData, so an override that skips the base version leaves a
    // reused trigger spent.
    bool triggered = false;
};

}
