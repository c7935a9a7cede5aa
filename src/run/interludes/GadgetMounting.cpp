/*
 * Puts the chosen gadget on the selected hero and stills the run for it. `OnBegin` takes camera,
 * boosts, input and movement, and blocks the high score's approach. `OnEnd` releases them only
 * when the mounting is cut short.
 */
#include "run/interludes/GadgetMounting.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"

namespace Brenvik::Velmora {

// Only the `x` marks of its row in `Rules` count here, as this doesn't ask `MayBegin`. A pod that
// is on ends first, and gives back its things before `OnBegin` takes them. The type is stored
// before that, because `OnBegin` reads it.
void GadgetMounting::Begin(GadgetType type) {
    gadget = type;
    Interlude::Begin();
}

void GadgetMounting::OnBegin() {
    RunnerEvents::onHighScoreApproachBlocked(true);
    CharacterInstance& character = *run.characterManager->selectedCharacter;
    run.runnerGadgetsController->PrepareGadget(character, gadget);
    RunnerEvents::onGadgetStarted(gadget);
    character.mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::GadgetStart);
    character.animationStateMachine->CustomUpdate(0);

    Camera().EnableTunnel(CameraFollowPlayer::TunnelType::Gadget);
    Camera().SetAnimatedCameraMode(
        {.startBlend = 4.5f, .animationEnd = 5, .introBlendDuration = 0.25f, .returnToNormal = true, .clamped = false});
    PickUps().PauseBoosts(true, false);
    run.runnerUiController->TryHideBoostsUI(true);
    run.runnerUiController->PlayHideUIAnimation(false, true);
    Hero().TryPauseInput();
    Hero().canMove = false;
}

void GadgetMounting::OnEnd(Ending ending) {
    // After `Played`, all of it stays taken for the way into the stage.
    if (ending == Ending::Played) return;
    Camera().EnableTunnel(CameraFollowPlayer::TunnelType::None);
    Camera().SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    PickUps().PauseBoosts(false, true);
    Hero().TryResumeInput();
    Hero().canMove = true;
    RunnerEvents::onHighScoreApproachBlocked(false);
}

}
