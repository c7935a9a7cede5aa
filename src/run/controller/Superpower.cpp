/*
 * Runs the superpower from start to finish and forwards its steps to the hero's superpower
 * controller. StartSuperpower takes input away, pauses boosts and changes the camera;
 * EndSuperpower undoes this, partly through ResetSuperpower. Between them, the remaining methods
 * trigger single effects such as the blast or hiding the hero. inSuperpower and
 * clearWithSuperpowerHit hold the shared state.
 */
#include "run/RunnerController.h"

#include "characters/VqCharacterController.h"
#include "effects/superpower/HeroSuperpowerControllers.h"
#include "effects/vfx/VfxManager.h"
#include "events/missions/RunnerSpecialEventController.h"
#include "movement/kinematics/CharacterPathKinematics.h"
#include "run/PickUpsController.h"
#include "run/RunnerEvents.h"
#include "run/RunnerStateData.h"
#include "run/camera/CameraFollowPlayer.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

void RunnerController::StartSuperpower() {
    const CharacterPathKinematics& hero = *characterPathKinematics;
    // The start is refused on a rooftop, while transitionUpTime is zero or more, and during a
    // running superpower. This comes before any change, so a refused start does not count as a
    // use.
    if (hero.rooftopHeight > 0 || hero.transitionUpTime >= 0 || inSuperpower) return;
    inSuperpower = true;
    clearWithSuperpowerHit = true;
    SetIncreasedDespawnDistance(true);
    OnDisableInput();
    cameraFollowPlayer->SetAnimatedCameraMode(3.5f, 4, false, 0.2f, true, false);
    cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::Superpower);
    ++runnerStateData->numSuperpowersUsed;
    pickUpsController->PauseBoosts(true, false);
    characterPathKinematics->StartSuperPower();
    superpowerController->OnSuperpowerStart();
    RunnerEvents::onSuperpower(true);
}

void RunnerController::EndSuperpower() {
    SetIncreasedDespawnDistance(false);
    cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    // During a teleport the tunnel belongs to the portal and must stay visible.
    if (!IsTeleporting()) cameraFollowPlayer->EnableTunnel(CameraFollowPlayer::TunnelType::None);
    ShowIntroTrail();
    ResetSuperpower();
    runnerSpecialEventController->OnSuperPowerEnd();
    RunnerEvents::onSuperpower(false);
}

// This resets the hero, input and flags but does not announce the end. The camera mode and despawn
// distance are restored by EndSuperpower.
void RunnerController::ResetSuperpower() {
    inSuperpower = false;
    clearWithSuperpowerHit = false;
    characterPathKinematics->ResetSuperpower();
    OnEnableInput();
    if (!IsTeleporting()) pickUpsController->PauseBoosts(false, true);
    // The hero may still be hidden if the superpower ends between teleporting out and in.
    characterController->EnableRenderers(true);
    cameraFollowPlayer->EnableSuperspeedTunnel(false, false);
    superpowerController->OnSuperpowerEnd();
}

void RunnerController::FireBurst() { superpowerController->EnableTrail(true, TrailTypes::Superpower); }

void RunnerController::SuperpowerBlast() {
    // The continuous clearing flag goes off before the single blast, although inSuperpower stays
    // set until the reset.
    clearWithSuperpowerHit = false;
    FireProjectileAhead(ClearType::SuperpowerBlast, true);
}

void RunnerController::SuperpowerIntroEnd() {
    superpowerController->OnSuperpowerIntroEnd();
    hapticManager->SendHapticEvent("Power");
}

void RunnerController::SuperpowerForwardEnd() { superpowerController->OnSuperpowerForwardEnd(); }

void RunnerController::SuperpowerTeleportIn() {
    vfxManager->Play(ParticleType::Teleport, characterController->headJoint->Position(), 1,
                     characterController->vfxJoint);
    characterController->EnableRenderers(true);
}

void RunnerController::SuperpowerTeleportOut() { characterController->EnableRenderers(false); }

void RunnerController::TryDonutFloorSmash(bool last) {
    // Other superpower controllers fail the cast, and the call then does nothing.
    if (auto* dorvo = dynamic_cast<DorvoSuperpowerController*>(superpowerController.Get()))
        dorvo->OnDonutFloorSmash(last);
}

}
