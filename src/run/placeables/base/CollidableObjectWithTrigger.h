#pragma once

#include "run/placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// A solid obstacle whose trigger box starts the run camera's animated mode, once for each placement. Whoever leaves
/// the box has the usual camera again.
class CollidableObjectWithTrigger : public CollidableObject {
public:
    enum class TriggerType : int { EnableAnimatedCamera, EnableAnimatedCameraIfDucking };

    TriggerType trigger = TriggerType::EnableAnimatedCamera;

    ObstacleCollisionConfig CollisionConfig() const override { return ObstacleCollisionConfig::TriggerAndCollision; }
    Engine::Vector3 NearPoolMovePosition() const override;
    void OnPlaced() override;
    void OnCustomTriggerEnter(CollidableObject* col) override;
    void OnCustomTriggerStay(CollidableObject*) override { TryStartCamera(); }
    void OnCustomTriggerExit(CollidableObject* col) override;

    static void Register();

private:
    void TryStartCamera();

    bool triggered = false;
};

}
