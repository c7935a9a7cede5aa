/*
 * Keeps the starting line of the boss attack in place: it always reports itself as a trigger and
 * refuses the ways of clearing overridden here. A line that was cleared away could no longer get
 * the OnCustomTriggerEnter call from which it starts the QTE.
 */
#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// The unseen line that starts the attack on the boss. Nothing clears it.
class BossQTETrigger : public CollidableObject {
public:
    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::Trigger; }
    void OnCustomTriggerEnter(CollidableObject* col) override;

    bool CanClearWithShockwave() const override { return false; }
    bool CanClearWithSaveMe() const override { return false; }
    bool CanClearWithClearLaneBlast() const override { return false; }
    bool CanClearWithSuperpowerHit() const override { return false; }
    bool CanClearWithRaccoonSmash() const override { return false; }
    bool CanClearWithRaccoonPushback() const override { return false; }
    bool CanClearWithSuperpowerBlast() const override { return false; }
    bool CanClearWithShield() const override { return false; }

    static void Register();
};

}
