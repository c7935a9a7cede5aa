#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/ramps/MarkedBoxes.h"

namespace Brenvik::Velmora {

/// The weir at the end of the flood. Entering it starts the gadget's chase, and leaving it ends the flood.
class SewersFloodFinalRamp : public CollidableObject {
public:
    MarkedBoxes enterBoxes, exitBoxes;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::TriggerAndCollision; }
    void OnInstantiate() override;
    void OnCustomColliderEnter(KvBoxCollider* col) override;
    Engine::Vector3 NearPoolMovePosition() const override;

    static void Register();
};

}
