#include "run/interludes/Snowball.h"

#include "characters/VqCharacterController.h"
#include "characters/addons/SnowballController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/PickUpsController.h"
#include "run/RunnerController.h"
#include "run/RunnerStateData.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationEvents.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/gadgets/Listen.h"

namespace Brenvik::Velmora {

void Snowball::Begin(float duration) {
    if (!MayBegin()) return;
    timeLeft = duration;
    Interlude::Begin();
}

void Snowball::OnBegin() {
    Hero().ResetJump(true);
    Model().snowballController->StartSnowball(timeLeft, run);
    Model().EnableRenderers(false);
    hasBurst = false;
    Hero().currentRunnerState = Runner::RunnerState::Snowballing;

    run.specialEventsManager->TryToUpdateGoal(GoalType::PickupSnowball, 1);
    PickUps().PauseBoosts(true, false);
    Animation().SetAnimationInSnowball(true);
    Animation().SetAnimationAction(MainCharacterAnimationController::Action::StartSnowball);
    Camera().SetAnimatedCameraMode(timeLeft, timeLeft + 2, NoIntroBlend);
    run.runnerStateData->AddRunInfoSnowballEvent();
}

void Snowball::OnEnd(Ending) {
    run.interludes->ReleaseCamera();
    if (!hasBurst) {
        Model().EnableRenderers(true);
        Animation().SetAnimationInSnowball(false);
    }
    Model().snowballController->EndSnowball();
    PickUps().PauseBoosts(false, true);
    Hero().ResetIncreasedSpeed();
    Hero().currentRunnerState = Runner::RunnerState::Running;
}

void Snowball::OnUpdate(float deltaTime) {
    if (timeLeft > 0) {
        Model().snowballController->OnUpdate(deltaTime, timeLeft);
        timeLeft -= deltaTime;
    } else {
        Burst();
    }
    if (!Hero().increasedSpeed) return;
    fastTimeLeft -= deltaTime;
    if (fastTimeLeft <= 0) Hero().ResetIncreasedSpeed();
}

void Snowball::SpeedUp() {
    fastTimeLeft = CharacterPathKinematics::SnowballSpeedupTimeAmount;
    if (Hero().increasedSpeed) return;
    Hero().IncreaseSpeed(CharacterPathKinematics::SnowballSpeedIncreaseAmount, 0, true);
    Camera().EnableSuperspeedTunnel(true, false);
}

void Snowball::Burst() {
    if (!IsOn() || std::exchange(hasBurst, true)) return;
    Model().EnableRenderers(true);
    Animation().SetAnimationInSnowball(false);
    Animation().SetAnimationAction(MainCharacterAnimationController::Action::EndSnowball);
    Model().snowballController->SnowballExplode();
    Hero().ResetIncreasedSpeed();
    run.interludes->superpower.Blast();
}

void Snowball::MakeWay() {
    Burst();
    End(Ending::CutShort);
}

void Snowball::Listen(CharacterAnimationEvents& events, bool listen) {
    Velmora::Listen(listen, events.onSnowballEnd, this, &Snowball::OnClipEnd);
}

std::span<const std::string_view> Snowball::States() const {
    static constexpr std::string_view states[]{"Snowball", "Burst"};
    return states;
}

}
