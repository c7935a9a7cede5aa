/*
 * Runs the boss attack in which the player taps, from the ship's special shot to the return to the
 * road. `currentState` steers it: clip events start a dip to white, the step stored for that dip
 * changes the state, and the hero's idle states open the tapping. Each tap takes health off and
 * leads to a hit, a move to the next stage or the finish. When the countdown runs out, another dip
 * leads back to running. A callback must be set before the animation that raises it, and
 * parameters must be set after a machine is switched on, since that clears them.
 */
#include "run/setpieces/boss/BossFightController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossAnimationEvents.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightCameraController.h"
#include "run/setpieces/boss/BossFightScene.h"
#include "run/setpieces/boss/BossShipController.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// ---------------------------------------------------------------- dips to white

Callback<> BossFightController::DipToWhiteThen(Step step, InkFigures::Cut cut) {
    // Nothing happens yet: the dip starts when the clip event calls what is returned. The step and
    // the cut are copied, as the call comes long after this method has returned.
    const auto dip = [this, step, cut] {
        blankScreenStep = step;
        scene->cameraController->FadeInOut({this, &BossFightController::OnBlankScreen});
        ShowInkFigures(cut);
    };
    return {this, dip};
}

void BossFightController::ShowInkFigures(InkFigures::Cut cut) {
    const CharacterType friendType = bossCharacterManager->cagedCharacterType;
    // A boss whose captive is gone shows an empty cage, `None`. A bounty box overrides either case
    // with `Invalid`, as it holds no hero.
    CharacterType inCage = hasCaptive ? friendType : CharacterType::None;
    if (bossData->type == BossData::SubType::BountyBox) inCage = CharacterType::Invalid;
    inkFigures->Show(cut, *bossData->inkFigure.Load(),
                     cut == InkFigures::Cut::ToFreedom ? friendType : Hero().characterType, inCage);
}

/// The dip knows neither pauses nor the end of the run. After the end there is no step any more.
void BossFightController::OnBlankScreen() {
    // During a pause the step stays stored and is only marked as due, so a later call can still
    // run it.
    isBlankScreenDue = blankScreenStep && runnerController->paused;
    // The step is cleared before it runs, so it runs once, and a step may store the next one.
    if (blankScreenStep && !isBlankScreenDue) (this->*std::exchange(blankScreenStep, nullptr))();
}

// ---------------------------------------------------------------- into the tap scene and out of it

void BossFightController::StartQTE() {
    constexpr float SecondsUntilHudHides = 3.5f;
    currentState = State::RunnerStartQTE;
    // Set before the animation below, whose clip raises it.
    ShipEvents().onRunnerTransitionToQteIntroAnimationCallback =
        DipToWhiteThen(&BossFightController::RunnerToQTEBlankScreen, InkFigures::Cut::ToTapScene);
    bossCharacterManager->SetBossAnimation(Action::SpecialShooting);
    Ship().PlaySpecialShootingVFX();
    runnerController->runnerUiController->SetStateWithDelay(RunnerUIController::State::NoUI, SecondsUntilHudHides);
}

void BossFightController::RunnerToQTEBlankScreen() {
    currentState = State::QTEIntroTransition;
    Ship().StopSpecialShootingVFX();
    bossFightQTEDuration = 0;
    runnerController->runnerUiController->SetState(RunnerUIController::State::NoUI); // a pause may have brought it back
    runnerController->interludes->tapScene.Begin();
    // The action must follow the opening of the tap scene, because a machine that is switched on
    // forgets its parameters.
    bossCharacterManager->SetBossAnimation(Action::QTEIntroTransition);
    scene->EnableRoadTransitionBackgroundVFX(true);

    ShipEvents().onFadeOutTransitionBackgroundCallback = {this, &BossFightController::HideRoadTransitionBackground};
    // `Hero()` is asked when the foot lands, not now, so the dirt appears at the model in use at
    // that moment.
    HeroEvents().onLeftFootJumpDirtAnimationCallback = [this] {
        scene->PlayJumpDirt(Hero().characterController->leftFootJoint);
    };
    HeroEvents().onRightFootJumpDirtAnimationCallback = [this] {
        scene->PlayJumpDirt(Hero().characterController->rightFootJoint);
    };
    gameAudioEventManager->SetMusicState(MusicState::BossQte);
}

// Called by the ship's clip and again when the idle state is reached, so the effect ends even if
// the clip event does not come.
void BossFightController::HideRoadTransitionBackground() { scene->EnableRoadTransitionBackgroundVFX(false); }

void BossFightController::ShowTapScene(bool show) {
    isQTESceneEnabled = show;
    environment->GetObject().SetActive(show);
    scene->GetObject().SetActive(show);
    scene->cameraController->SwitchCamera(show);
    // The hero's own animation and that of the tap scene move the same model, so one goes off as
    // the other comes on.
    EnableOwnAnimation(!show);
    bossCharacterManager->SetMainCharacterAnimationControllerActive(show);
    bossCharacterManager->SetEnvironmentVisible(show);
    // Comes last, because the machines switched on above have lost their stage.
    SetBossStage(currentStage);
}

void BossFightController::EnableOwnAnimation(bool enable) {
    CharacterInstance& hero = Hero();
    hero.mainCharacterAnimationController->enabled = enable;
    hero.animationStateMachine->SetEnabled(enable);
    // Switching the machine on has made it forget whose clips it plays.
    if (enable) hero.mainCharacterAnimationController->Reset();
}

void BossFightController::OpenTapScene() {
    constexpr float BesideTheTrack = 500;
    ShowTapScene(true);
    qteTimer.Reset(); // a boss beaten in this run has left some time
    VqCharacterController& model = *Hero().characterController;
    // Scene, hero, ship and environment share one origin, so that their clips fit together. Only
    // the distance along the track is kept: a hero at z 320 goes to (500, 0, 320).
    const Vector3 place(BesideTheTrack, 0, model.GetTransform().Position().z);
    scene->GetTransform().SetPosition(place);
    model.GetTransform().SetPosition(place);
    model.GetTransform().SetWorldRotation(NoRotation);
    scene->cameraController->AttachToCharacter(model);
    bossCharacterManager->SetPosition(place);

    // `OnUpdate` moves it on, by the game's clock.
    environment->GetTransform().SetPosition(place);
    environment->Play();
    for (const auto& clip : environment->States()) {
        clip->speed = 0;
        clip->time = 0;
    }

    // The saved health is shown, so a boss hurt in an earlier attack starts with what it has left.
    Panel().UpdateBossHealth(bossSaveState->currentHealth, bossData->maxHealth);
    // Tapping stays shut until `OnQTEIdleStateReached` sees the idle state of the current stage.
    EnableTapAttacks(false);
}

// Reads `currentState`, which must already be the state that follows the scene.
void BossFightController::CloseTapScene() {
    constexpr float LeadAfterWin = 10;
    CharacterPathKinematics& kinematics = *runnerController->characterPathKinematics;
    ShowTapScene(false);
    scene->cameraController->DetachFromCharacter();
    runnerController->ResetCharacterToStartPosition(currentState == State::RunnerNormal);
    if (currentState == State::RunnerBossCrash) {
        // After a win the hero starts further on, for example at 210 instead of 200. The boss is
        // placed last because its position depends on this one.
        kinematics.worldSpacePosition.z += LeadAfterWin;
        kinematics.ResetToStartPosition();
    }
    SetBossPositionInFrontOfCharacter(kinematics.worldSpacePosition);
}

// ---------------------------------------------------------------- taps

void BossFightController::OnQTEIdleStateReached(Stage stage) {
    switch (currentState) {
    case State::QTEIntroTransition:
    case State::QTEPartTransition:
        // The idle state of another stage does not count as arrival, so tapping stays shut until
        // the machine gets to the right one.
        if (stage != currentStage) break;
        Ship().SetIsBossStunned(false);
        currentState = State::QTEIdle;
        HideRoadTransitionBackground();
        runnerController->runnerUiController->SetState(RunnerUIController::State::BossQTE);
        EnableTapAttacks(true);
        break;
    case State::QTEHit:
        currentState = State::QTEIdle;
        break;
    case State::QTEWaitForTransition:
        // Here the hit that was still playing has ended, and the move that `DamageBoss` put off
        // can begin.
        TransitionToStage(CalculateStageHealth().stage);
        break;
    case State::QTEExpired:
        // `FailQTE` has asked for this already. Reaching an idle state since then means the
        // machine had something else to finish, so it is asked again.
        bossCharacterManager->SetBossAnimation(Action::QTEFail);
        break;
    default:
        break;
    }
}

// Countdown and tapping stop and start together, so moves between stages cost the player no time.
void BossFightController::EnableTapAttacks(bool value) {
    if (value)
        qteTimer.Resume();
    else
        qteTimer.Pause();
    Panel().SetTappingEnabled(value);
}

void BossFightController::OnTapAttack() {
    // The countdown begins with the first tap, not with the scene, so a player who waits loses
    // nothing.
    if (currentState == State::QTEIdle && !qteTimer.IsCountingDown()) qteTimer.Start(bossData->qteDuration);
    Panel().ProcessTapAndHideTapIndicatorIfNeeded();
    // Taps also count while a hit is playing, so fast tapping is not wasted. In other states the
    // panel reacts but the boss loses no health.
    if (currentState != State::QTEIdle && currentState != State::QTEHit) return;
    runnerController->hapticManager->SendHapticEvent("Boss");
    DamageBoss();
}

void BossFightController::DamageBoss() {
    // Stops at 0: with 30 left and 50 per tap the result is 0, not -20. The saved state is written
    // at each tap, so the damage outlasts a failed attack.
    const float health = std::max(0.0f, bossSaveState->currentHealth - bossData->healthPerTap);
    bossSaveState->currentHealth = health;
    RunnerStateData& record = *runnerController->runnerStateData;
    record.remainingBossHealth = health;
    ++record.numberOfHits;
    Panel().UpdateBossHealth(health, bossData->maxHealth);
    if (health <= 0) return FinishBoss();

    // Within a stage the boss plays a hit. If the tap crosses into another stage, the move starts
    // at once from idle, but during a hit it waits for that to end, and further taps do no damage
    // until then.
    const Stage stage = CalculateStageHealth().stage;
    if (stage == currentStage)
        PlayHitAnimation();
    else if (currentState == State::QTEIdle)
        TransitionToStage(stage);
    else
        currentState = State::QTEWaitForTransition;
}

void BossFightController::PlayHitAnimation() {
    currentState = State::QTEHit;
    bossCharacterManager->SetBossAnimation(Action::QTEHit);
    UpdateShipVFX();
    // `DamageBoss` comes here only while the stage stays the same, so the effect belongs to the
    // part that was hit.
    switch (currentStage) {
    case Stage::Engine1:
        return Ship().PlayEngine1HitVFX();
    case Stage::Engine2:
        return Ship().PlayEngine2HitVFX();
    case Stage::Boss:
        return Ship().PlayBossHitVFX();
    case Stage::Cage:
        return Ship().PlayCageVFX();
    }
}

void BossFightController::TransitionToStage(Stage stage) {
    currentState = State::QTEPartTransition;
    // The stage is set before the action, so the machine knows where to go when the move begins.
    SetBossStage(stage);
    Ship().SetIsBossStunned(stage == Stage::Cage);
    bossCharacterManager->SetBossAnimation(Action::QTEPartTransition);
    EnableTapAttacks(false);
}

// ---------------------------------------------------------------- the countdown runs out

void BossFightController::FailQTE() {
    // From here on taps do no damage, since `OnTapAttack` checks the state.
    currentState = State::QTEExpired;
    ReportQTE(false);
    runnerController->runnerUiController->SetState(RunnerUIController::State::NoUI);
    EnableTapAttacks(false);
    ShipEvents().onQteExpireTransitionToRunnerAnimationCallback =
        DipToWhiteThen(&BossFightController::OnQTEExpiredFadeToRunnerBlankScreen, InkFigures::Cut::ToRoad);
    bossCharacterManager->SetBossAnimation(Action::QTEFail);
    gameAudioEventManager->SetMusicState(MusicState::BossMusic);
}

void BossFightController::OnQTEExpiredFadeToRunnerBlankScreen() {
    // Set before the interlude ends, because `CloseTapScene` puts the hero back according to this
    // state.
    currentState = State::RunnerNormal;
    runnerController->runnerUiController->SetState(RunnerUIController::State::Runner);
    runnerController->interludes->tapScene.End(Interlude::Ending::Played);
    bossCharacterManager->ResetAnimationTriggers();
    bossCharacterManager->SetBossAnimation(Action::Running);
}

}
