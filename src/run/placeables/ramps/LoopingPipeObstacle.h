#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/ramps/MarkedBoxes.h"

namespace Brenvik::Velmora {

/// A pipe in which the board may ride loops, from its entry up to its exit.
class LoopingPipeObstacle : public CollidableObject {
public:
    MarkedBoxes tunnelEnterBoxes, tunnelExitBoxes;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::TriggerAndCollision; }
    void OnInstantiate() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnCustomColliderEnter(KvBoxCollider* col) override;
    void OnCustomColliderExit(KvBoxCollider* col) override;

    static void Register();

private:
    void SetInside(bool inside);
};

}
