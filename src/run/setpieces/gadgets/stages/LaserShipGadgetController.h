#pragma once

#include "run/setpieces/gadgets/GadgetActions.h"
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"

namespace Brenvik::Velmora {

class LaserShipAnimationController;
class LaserShipController;

/// The stage of the laser ship. It flies high above the ground with the hero hidden inside, and fires by itself from
/// the end of its intro until the final chase.
class LaserShipGadgetController : public BaseGadgetController {
public:
    static constexpr float FireInterval = 0.2f; // seconds

    Engine::Ref<LaserShipAnimationController> characterAnimationController, gadgetAnimationController;
    Engine::Ref<LaserShipController> laserShipController;
    Engine::Ref<Engine::SceneObject> fxLaneWind;

    /// Does nothing unless the ship is ridden.
    void SetLasershipAction(LaserShipAction action);
    /// The turrets take turns. Returns the position of the one that fired.
    Engine::Transform* GetRaccoonAttachParent() const;

    GadgetController& GetController() const override;
    void OnUpdate(float deltaTime) override;
    void OnWhiteScreenToGadgetStage() override;
    void OnChaseStart() override;
    void OnFinalChaseStart() override;
    void OnCatchUpToBoss() override;

    static void Register();

private:
    void FireLaser();
    Engine::Vector3 FireTurret();
    std::array<GadgetAnimationController*, 2> AnimationControllers() const override;
    bool CastsShadow() const override { return false; }
    void SubscribeToCharacterEvents(bool enable) override;
    void OnDismount() override;
    void OnGadgetCrash() override;
    void OnGadgetRestart() override;
    void OnLasershipIntroEnd();
    void UpdateFiring(float deltaTime);

    int turretCounter = 0; // 0 when the next shot comes from the left
    bool firingEnabled = false;
    float timeToNextShot = 0;
};

}
