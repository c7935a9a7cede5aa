/*
 * Runs the hero faster, with a wider view and a speed tunnel, until `End` is called. At a
 * checkpoint without a superpower, it also plays a fight clip, and sets a charge clip again
 * whenever the animation tells that it was broken. `OnEnd` takes back speed, view, tunnel, clip
 * and subscription, whichever way the charge began.
 */
#include "run/interludes/Charge.h"

#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using FightAction = MainCharacterAnimationController::FightAction;

// A charge may begin while it is on, since its own column in `Rules` says `.`. `OnBegin` then runs
// again with the new values, with no `OnEnd` between.
void Charge::Begin(float fov, float moreSpeed, bool checkpoint) {
    if (!MayBegin()) return;
    fieldOfView = fov;
    extraSpeed = moreSpeed;
    atCheckpoint = checkpoint;
    Interlude::Begin();
}

void Charge::OnBegin() {
    Hero().IncreaseSpeed(extraSpeed, 0, true);
    Camera().EnableFOVOverride(true, fieldOfView, true, 0);
    Camera().EnableSuperspeedTunnel(true, false);
    if (!atCheckpoint || run.interludes->superpower.IsOn()) return;
    ListenForBroken(true);
    Animation().SetFightAction(ClipAction());
}

void Charge::OnEnd(Ending) {
    Camera().EnableFOVOverride(false, 0, false, 0);
    Hero().ResetIncreasedSpeed();
    Camera().EnableSuperspeedTunnel(false, false);
    Animation().SetFightAction(FightAction::None);
    ListenForBroken(false);
}

void Charge::Strike() {
    // Must come first: a late `OnBroken` would put a charge clip in place of the impact.
    ListenForBroken(false);
    if (!run.interludes->superpower.IsOn() && !Hero().IsInTheAir())
        Animation().SetFightAction(FightAction::CheckpointImpact);
}

void Charge::OnBroken() { Animation().SetFightActionWithoutFight(ClipAction()); }

/// While it charges, it listens by itself.
void Charge::Listen(CharacterAnimationEvents& events, bool listen) {
    if (!listen) events.onCheckpointChargeBroken.Remove(this, &Charge::OnBroken);
}

void Charge::ListenForBroken(bool listen) {
    Animation().characterAnimationEvents->onCheckpointChargeBroken.AddOrRemove(listen, this, &Charge::OnBroken);
}

FightAction Charge::ClipAction() const {
    const bool hitPlays = Model().checkpointHit && Model().checkpointHit->Playing();
    return hitPlays ? FightAction::CheckpointChargeLoop : FightAction::CheckpointCharge;
}

}
