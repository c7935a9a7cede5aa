#include "run/interludes/RopeSlide.h"

#include "characters/animation/MainCharacterAnimationController.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using Action = MainCharacterAnimationController::Action;

void RopeSlide::Begin(float fov, float afterSeconds, float moreSpeed) {
    if (!MayBegin()) return;
    fieldOfView = fov;
    delay = afterSeconds;
    extraSpeed = moreSpeed;
    Interlude::Begin();
}

void RopeSlide::OnBegin() {
    Camera().EnableFOVOverride(true, fieldOfView, true, 0);
    Camera().EnableSuperspeedTunnel(true, false);
    Hero().IncreaseSpeed(extraSpeed, delay, true);
    Animation().SetAnimationOnRope(true);
    Animation().SetAnimationAction(Action::StartRoping);
    Hero().additionalFixedGroundGravity = -0.2f; // keeps the feet on a rope that slopes away
}

void RopeSlide::OnEnd(Ending ending) {
    Camera().EnableFOVOverride(false, 0, false, 0);
    Hero().ResetIncreasedSpeed();
    Camera().EnableSuperspeedTunnel(false, false);
    if (ending == Ending::Played) {
        run.specialEventsManager->TryToUpdateGoal(GoalType::CrossRope, 1);
        Animation().SetAnimationAction(Action::EndRoping);
    }
    Animation().SetAnimationOnRope(false);
    Hero().additionalFixedGroundGravity = 0;
}

}
