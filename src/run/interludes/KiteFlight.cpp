/*
 * Lifts the hero, and brings him down again in two steps. `LetGo` calls `Release`, which ends
 * height, speed and wind, but the flight stays on until the clip tells its end or its states are
 * left. Then `OnEnd` puts the kite away and offers the camera back. A flight that is ended before
 * `LetGo` takes both steps at once.
 */
#include "run/interludes/KiteFlight.h"

#include "characters/VqCharacterController.h"
#include "characters/addons/KiteController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/superpower/SuperpowerController.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

// A kite that is on gives way to a new one, so a second kite starts a whole new flight, and the
// first still counts.
void KiteFlight::Begin(float moreSpeed, float afterSeconds) {
    if (!MayBegin()) return;
    extraSpeed = moreSpeed;
    delay = afterSeconds;
    Interlude::Begin();
}

void KiteFlight::OnBegin() {
    hasLetGo = false;
    Hero().TakeOff();
    Hero().currentRunnerState = Runner::RunnerState::Kiting;
    Hero().IncreaseSpeed(extraSpeed, delay, true);
    if (Model().kiteController) Model().kiteController->EnableKite(true);
    Animation().SetKiting(true);
    Animation().SetAnimationInKiting(true);
    TakeCamera();
    Camera().EnableWindEffect(true);
}

void KiteFlight::TakeCamera() {
    if (Model().superpowerController) Model().superpowerController->EnableTrail(false, TrailTypes::Intro);
    Camera().SetAnimatedCameraMode({.startBlend = 20, .animationEnd = 22, .clamped = false});
}

/// Also when he has let go: a superpower keeps him up there until it ends.
void KiteFlight::TakeAgain() {
    TakeCamera();
    Camera().GlideFromHere(0.4f);
}

void KiteFlight::LetGo() {
    if (IsOn()) Release();
}

void KiteFlight::Release() {
    // `OnEnd` calls this too, also after `LetGo`; only the first call of a flight acts.
    if (std::exchange(hasLetGo, true)) return;
    Hero().ComeDown();
    Animation().SetKiting(false);
    Hero().ResetIncreasedSpeed();
    Camera().EnableWindEffect(false);
}

void KiteFlight::OnEnd(Ending ending) {
    constexpr int WindSoundSlot = 2;
    Release();
    if (Model().kiteController) Model().kiteController->EnableKite(false, true);
    Animation().characterAnimationEvents->StopLoopAudioEvent(WindSoundSlot);
    Hero().currentRunnerState = Runner::RunnerState::Running;
    Animation().SetAnimationInKiting(false);
    if (Model().superpowerController) Model().superpowerController->EnableTrail(true, TrailTypes::Intro);
    // The flight is already off here, so it doesn't hold the camera itself; a superpower, a climb,
    // a descent or a crash still does.
    run.interludes->ReleaseCamera();
    // States that are left without an event also end it as `Played` and count; `EndAll` and a lost
    // track don't.
    if (ending == Ending::Played) run.specialEventsManager->TryToUpdateGoal(GoalType::FlyUsingKite, 1);
}

void KiteFlight::OnReleased() {
    if (Model().kiteController) Model().kiteController->EnableKite(false);
}

void KiteFlight::Listen(CharacterAnimationEvents& events, bool listen) {
    events.onKiteReleased.AddOrRemove(listen, this, &KiteFlight::OnReleased);
    events.onKiteEnd.AddOrRemove(listen, this, &KiteFlight::OnClipEnd);
}

/// The clip that put the last kite away may tell it after the next one has been taken.
void KiteFlight::OnClipEnd() {
    if (hasLetGo) End(Ending::Played);
}

std::span<const std::string_view> KiteFlight::States() const {
    static constexpr std::string_view states[]{"Kite", "LetGoOfKite"};
    return states;
}

}
