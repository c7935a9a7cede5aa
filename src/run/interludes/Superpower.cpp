#include "run/interludes/Superpower.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/superpower/HeroSuperpowerControllers.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/controller/SafePosition.h"
#include "run/effects/VfxManager.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Superpower::Begin() {
    if (Hero().rooftopHeight <= 0 && MayBegin()) Interlude::Begin();
}

void Superpower::OnBegin() {
    phase = Phase::Intro;
    run.SetIncreasedDespawnDistance(true);
    run.OnDisableInput();
    Camera().SetAnimatedCameraMode(
        {.startBlend = 3.5f, .animationEnd = 4, .introBlendDuration = 0.2f, .returnToNormal = true, .clamped = false});
    Camera().EnableTunnel(CameraFollowPlayer::TunnelType::Superpower);
    ++run.runnerStateData->numSuperpowersUsed;
    PickUps().PauseBoosts(true, false);

    Hero().ResetWobble();
    Animation().SetAnimationInSuperpower(true);
    Animation().SetAnimationAction(MainCharacterAnimationController::Action::Superpower);
    Animation().OnUpdate(0.001f); // or another action of this frame could keep the clip away
    run.superpowerController->OnSuperpowerStart();
    RunnerEvents::onSuperpower(true);
}

void Superpower::OnEnd(Ending) {
    run.SetIncreasedDespawnDistance(false);
    if (Hero().IsInTheAir() && !run.IsTeleporting())
        Camera().SetNormalCameraAfterBlend(0.3f); // from a swing's height to the road
    else
        Camera().SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    if (!run.IsTeleporting()) Camera().LeaveTunnel(); // it may have been cut short in it
    run.ShowIntroTrail();
    Animation().SetAnimationInSuperpower(false);
    run.OnEnableInput();
    if (!run.IsTeleporting()) PickUps().PauseBoosts(false, true);
    Model().EnableRenderers(true);
    Camera().EnableSuperspeedTunnel(false, false);
    run.superpowerController->OnSuperpowerEnd();
    RunnerEvents::onSuperpower(false);
}

float Superpower::SpeedFactor() const {
    if (!IsOn()) return 1;
    return phase == Phase::Intro ? 0.1f : 2;
}

void Superpower::Blast() {
    if (IsOn()) phase = Phase::Spent;
    run.clearing->FireProjectileAhead(ClearType::SuperpowerBlast, true);
}

// What its clip sets off.

void Superpower::Listen(CharacterAnimationEvents& events, bool listen) {
    events.onSuperpowerIntroEnd.AddOrRemove(listen, this, &Superpower::OnIntroEnd);
    events.onSuperPowerTunnel.AddOrRemove(listen, this, &Superpower::OnTunnel);
    events.onSuperpowerBurst.AddOrRemove(listen, this, &Superpower::OnBurst);
    events.onSuperpowerForwardEnd.AddOrRemove(listen, this, &Superpower::OnForwardEnd);
    events.onSuperpowerBlast.AddOrRemove(listen, this, &Superpower::OnBlast);
    events.onSuperpowerTeleportIn.AddOrRemove(listen, this, &Superpower::OnTeleportIn);
    events.onSuperpowerTeleportOut.AddOrRemove(listen, this, &Superpower::OnTeleportOut);
    events.onDonutFloorSmash.AddOrRemove(listen, this, &Superpower::OnFloorSmash);
    events.onSuperpowerEnd.AddOrRemove(listen, this, &Superpower::OnClipEnd);
}

std::span<const std::string_view> Superpower::States() const {
    static constexpr std::string_view states[]{"Superpower"};
    return states;
}

void Superpower::OnIntroEnd() {
    if (phase == Phase::Intro) phase = Phase::Dash;
    Camera().EnableSuperspeedTunnel(true, false);
    run.superpowerController->OnSuperpowerIntroEnd();
    run.hapticManager->SendHapticEvent("Power");
}

void Superpower::OnTunnel() { Hero().PositionCharacterOnLane(1); }

void Superpower::OnBurst() {
    run.superpowerController->EnableTrail(true, TrailTypes::Superpower);
    StandWhereItIsSafe(Hero().worldSpacePosition + Up);
}

void Superpower::OnForwardEnd() { run.superpowerController->OnSuperpowerForwardEnd(); }

void Superpower::OnBlast() {
    Blast();
    Camera().EnableSuperspeedTunnel(false, false);
}

void Superpower::OnTeleportIn() {
    run.vfxManager->Play(ParticleType::Teleport, Model().headJoint->Position(), 1, Model().vfxJoint);
    Model().EnableRenderers(true);
}

void Superpower::OnTeleportOut() { Model().EnableRenderers(false); }

void Superpower::OnFloorSmash(bool last) {
    if (auto* dorvo = dynamic_cast<DorvoSuperpowerController*>(run.superpowerController.Get()))
        dorvo->OnDonutFloorSmash(last);
}

void Superpower::OnClipEnd() {
    End(Ending::Played);
    if (Hero().rooftopHeight > 0) StandWhereItIsSafe(Hero().worldSpacePosition);
}

void Superpower::StandWhereItIsSafe(Vector3 from) {
    FindSafePosition(run, from);
    Hero().worldSpacePosition = from;
}

}
