/*
 * Runs the laser ship's stage: lifts the hero's path, the camera and the wind effect to the ship's
 * height, and fires the two turrets by turns on a timer. The end of the rider's intro clip starts
 * the firing, OnUpdate keeps it going, and the final chase or a dismount stops it. What the first
 * step switches on, such as the trails, the wind and the raised path, OnDismount takes back. A
 * crash brings the hero into view, and a restart hides them again.
 */
#include "run/setpieces/gadgets/stages/LaserShipGadgetController.h"

#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "effects/vfx/GrowingEffect.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/effects/ProjectileController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationControllers.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"
#include "run/setpieces/gadgets/vehicles/LaserShipController.h"
#include "run/streaming/LevelBlockBehaviour.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Camera, ground position and wind share this one height, so they can't drift apart.
static constexpr float ShipHeight = CharacterPathKinematics::TargetLaserShipAirPosition;
static constexpr float LaneWindAhead = 30;

GadgetController& LaserShipGadgetController::GetController() const { return *laserShipController; }

Transform* LaserShipGadgetController::GetRaccoonAttachParent() const {
    return laserShipController->GetRaccoonAttachParent();
}

std::array<GadgetAnimationController*, 2> LaserShipGadgetController::AnimationControllers() const {
    return {&*characterAnimationController, &*gadgetAnimationController};
}

// Does for the ship what one state machine alone couldn't: the rider and the ship change state in
// the same call.
void LaserShipGadgetController::SetLasershipAction(LaserShipAction action) {
    if (!IsRidden()) return;
    characterAnimationController->SetLasershipAction(action);
    gadgetAnimationController->SetLasershipAction(action);
}

void LaserShipGadgetController::OnWhiteScreenToGadgetStage() {
    characterPathKinematics->StartLaserShip();
    Camera().ResetHeight(ShipHeight);
    Camera().SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    // The hero's ground is raised as well, to the same height the camera was just given.
    characterPathKinematics->groundWorldSpacePosition.y = ShipHeight;
    fxLaneWind->SetActive(true);
    laserShipController->EnableLasershipTrails(true);
    SetLasershipAction(LaserShipAction::ChaseIntro);
    characterController->TryEnableShadow(false);
}

void LaserShipGadgetController::OnDismount() {
    firingEnabled = false;
    // The ride may end with no character controller set, while the path, the ship and the wind
    // still have to be put back.
    if (characterController) characterController->TryEnableShadow(true);
    characterPathKinematics->StopLaserShip();
    laserShipController->ResetEffects();
    fxLaneWind->SetActive(false);
}

void LaserShipGadgetController::OnUpdate(float deltaTime) {
    BaseGadgetController::OnUpdate(deltaTime);
    Transform& wind = fxLaneWind->GetTransform();
    // The wind runs ahead of the hero but keeps its own x and a fixed height. With the hero at z
    // 100 it sits at z 130.
    wind.SetPosition({wind.Position().x, ShipHeight, characterPathKinematics->worldSpacePosition.z + LaneWindAhead});
    UpdateFiring(deltaTime);
}

void LaserShipGadgetController::OnChaseStart() {
    runnerController->OnDisableInput();
    // Input is off before the queue is emptied, so no new move can slip in, and no old one can
    // pull the hero away from the middle lane afterwards.
    characterPathKinematics->ClearInputQueue();
    characterPathKinematics->AnimateCharacterToMiddleLane();
    SetAnimationInFinalChase(true);
    SetLasershipAction(LaserShipAction::FinalChaseStart);
}

void LaserShipGadgetController::OnFinalChaseStart() {
    SetLasershipAction(LaserShipAction::FinalChaseEnd);
    firingEnabled = false;
}

void LaserShipGadgetController::OnCatchUpToBoss() { SetAnimationInFinalChase(false); }

// Firing

void LaserShipGadgetController::OnLasershipIntroEnd() {
    firingEnabled = true;
    // Clears what was left of the last wait, so the first shot comes with the next update that may
    // fire.
    timeToNextShot = 0;
}

void LaserShipGadgetController::UpdateFiring(float deltaTime) {
    // A crash only pauses the firing: the flag and the wait stay as they are. Without the check on
    // deltaTime, a wait that is already over would fire in an update where no time passes.
    if (!firingEnabled || characterPathKinematics->crashed || deltaTime <= 0) return;
    timeToNextShot -= deltaTime;
    if (timeToNextShot > 0) return;
    // Adding the interval, rather than setting it, keeps the rate even. With 0.05 left and a step
    // of 0.07, the wait falls to -0.02 and becomes 0.18. A long step fires one shot, and the rest
    // follow one per update.
    timeToNextShot += FireInterval;
    FireLaser();
}

void LaserShipGadgetController::FireLaser() {
    constexpr float LaserRange = 40;
    // FireTurret runs while the arguments are worked out, so the turret has switched and shown its
    // effect before the projectile is fired.
    runnerController->projectileController->FireProjectile(ClearType::LaserShipLaser, FireTurret(),
                                                           runnerController->activeLevelBlockBehaviour->endPosition.z,
                                                           LaserRange, true);
}

Vector3 LaserShipGadgetController::FireTurret() {
    LaserShipController& ship = *laserShipController;
    // The side is read before the counter flips: 0 fires left and leaves 1, and 1 fires right and
    // leaves 0.
    const bool left = turretCounter == 0;
    turretCounter = left ? 1 : 0;
    SetLasershipAction(left ? LaserShipAction::FireLeft : LaserShipAction::FireRight);
    if (left)
        ship.PlayFireLeftEffect(characterInstance->characterType);
    else
        ship.PlayFireRightEffect(characterInstance->characterType);
    return (left ? ship.leftTurretJoint : ship.rightTurretJoint)->Position();
}

// The rider's clips

void LaserShipGadgetController::SubscribeToCharacterEvents(bool enable) {
    BaseGadgetController::SubscribeToCharacterEvents(enable);
    // A cast to a reference throws std::bad_cast if the rider's events are of another type, so the
    // ship's rider needs this one.
    auto& events = dynamic_cast<LasershipAnimationEvents&>(RiderEvents());
    events.onEndLasershipIntro.AddOrRemove(enable, this, &LaserShipGadgetController::OnLasershipIntroEnd);
}

void LaserShipGadgetController::OnGadgetCrash() {
    characterController->EnableRenderers(true);
    SceneObject& body = characterController->bodyJoint->GetObject();
    // The body is switched off first, and the growing effect then brings it in.
    body.SetActive(false);
    GrowingEffect::Show(body, true); // out of the cockpit
    BaseGadgetController::OnGadgetCrash();
}

void LaserShipGadgetController::OnGadgetRestart() {
    characterController->EnableRenderers(false);
    BaseGadgetController::OnGadgetRestart();
}

void LaserShipGadgetController::Register() {
    using This = LaserShipGadgetController;
    Class<This, BaseGadgetController>("LaserShipGadgetController")
        .Field("characterAnimationController", &This::characterAnimationController)
        .Field("gadgetAnimationController", &This::gadgetAnimationController)
        .Field("laserShipController", &This::laserShipController)
        .Field("fxLaneWind", &This::fxLaneWind);
}

}
