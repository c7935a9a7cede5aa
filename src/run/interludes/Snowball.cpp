#include "run/interludes/Snowball.h"

#include "characters/VqCharacterController.h"
#include "characters/addons/SnowballController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

void Snowball::Begin(float duration) {
    if (!MayBegin()) return;
    timeLeft = duration;
    Interlude::Begin();
}

void Snowball::OnBegin() {
    Hero().ResetJump(true);
    Model().snowballController->StartSnowball(Animation().characterType);
    RunnerEvents::onPlaceableObjectCleared.Add(this, &Snowball::OnPlaceableCleared);
    Model().EnableRenderers(false);
    hasBurst = false;
    Hero().currentRunnerState = Runner::RunnerState::Snowballing;

    run.specialEventsManager->TryToUpdateGoal(GoalType::PickupSnowball, 1);
    PickUps().PauseBoosts(true, false);
    Animation().SetAnimationInSnowball(true);
    Animation().SetAnimationAction(MainCharacterAnimationController::Action::StartSnowball);
    Camera().SetAnimatedCameraMode({.startBlend = timeLeft, .animationEnd = timeLeft + 2});
    Camera().GlideFromHere(0.3f); // the clip's camera rises with a hero who comes from a jump
    run.runnerStateData->AddRunInfoSnowballEvent();
}

void Snowball::OnEnd(Ending) {
    run.interludes->ReleaseCamera();
    if (!hasBurst) {
        Model().EnableRenderers(true);
        Animation().SetAnimationInSnowball(false);
    }
    RunnerEvents::onPlaceableObjectCleared.Remove(this, &Snowball::OnPlaceableCleared);
    Model().snowballController->EndSnowball();
    PickUps().PauseBoosts(false, true);
    Hero().ResetIncreasedSpeed();
    Hero().currentRunnerState = Runner::RunnerState::Running;
}

void Snowball::OnUpdate(float deltaTime) {
    if (timeLeft > 0) {
        Model().snowballController->OnUpdate(deltaTime, timeLeft, Hero().currentSpeed);
        timeLeft -= deltaTime;
    } else {
        Burst();
    }
    if (!Hero().increasedSpeed) return;
    fastTimeLeft -= deltaTime;
    if (fastTimeLeft <= 0) Hero().ResetIncreasedSpeed();
}

void Snowball::OnPlaceableCleared(PlaceableObject* placeable, ClearType) {
    if (!dynamic_cast<Pickup*>(placeable)) {
        run.specialEventsManager->TryToUpdateGoal(GoalType::DestroyObstaclesWithSnowball, 1);
        run.hapticManager->SendHapticEvent("Snow");
    }
    Model().snowballController->OnObstacleHit();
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

/// A superpower that ends in the ball shows the hero and his boosts.
void Snowball::TakeAgain() {
    if (!hasBurst) Model().EnableRenderers(false);
    PickUps().PauseBoosts(true, false);
}

void Snowball::Listen(CharacterAnimationEvents& events, bool listen) {
    events.onSnowballEnd.AddOrRemove(listen, this, &Snowball::OnClipEnd);
}

std::span<const std::string_view> Snowball::States() const {
    static constexpr std::string_view states[]{"Snowball", "Burst"};
    return states;
}

}
