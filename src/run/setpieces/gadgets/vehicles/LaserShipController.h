#pragma once

#include "characters/CharacterType.h"
#include "run/setpieces/gadgets/vehicles/GadgetController.h"

namespace Brenvik::Velmora {

/// The laser ship, with a turret on each wing.
class LaserShipController : public GadgetController {
public:
    Engine::Ref<Engine::Transform> exhaustJoint, leftTurretJoint, rightTurretJoint, topRightWingJoint;
    Engine::List<Engine::Ref<Engine::SceneObject>> planeTrails;
    Engine::Ref<Sequence> laserBlastPrefab;

    void OnAwake() override;
    void PrepareGadget() override;
    void EnableLasershipTrails(bool enable);
    // A blast has the colour of the hero who fires it.
    void PlayFireLeftEffect(CharacterType characterType);
    void PlayFireRightEffect(CharacterType characterType);
    Engine::Transform* GetRaccoonAttachParent() const { return topRightWingJoint; }
    void ResetEffects();

    static void Register();

private:
    Engine::Ref<Sequence> laserBlastLeft, laserBlastRight;
};

}
