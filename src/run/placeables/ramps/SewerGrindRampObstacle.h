#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/ramps/MarkedBoxes.h"

namespace Brenvik::Velmora {

/// A rail. Of a row of them, the first begins the grind and the last ends it.
class SewerGrindRampData : public PlaceableProxyData {
public:
    bool allowEnterTrigger = false;
    bool allowExitTrigger = false;
};

/// A rail that the board grinds along. On it, only a change towards the middle lane is allowed.
class SewerGrindRampObstacle : public CollidableObject {
public:
    /// The grind begins in a main box and ends in a side box.
    MarkedBoxes mainBoxes, sideBoxes;
    /// For placements that don't say.
    bool allowEnterTrigger = false;
    bool allowExitTrigger = false;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::TriggerAndCollision; }
    void OnInstantiate() override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnCustomColliderEnter(KvBoxCollider* col) override;
    void OnCustomColliderExit(KvBoxCollider* col) override;
    Engine::Vector3 NearPoolMovePosition() const override;
    Engine::Vector3 DeSpawnPosition() const override;

    static void Register();

private:
    static constexpr float ExtraReach = 30;

    void EndGrind();

    bool begins = false;
    bool ends = false;
};

}
