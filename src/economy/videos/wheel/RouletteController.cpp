/*
 * Sets the stage behind the wheel and lends it a hero. WhenCreated fits sky and air to the world
 * last shown, Init shows the stage and borrows the character, and OnUpdate moves the camera for
 * cut displays. The three Play methods hand the hero one action each through ActAtWheel. The loan
 * ends in OnExit when a full-screen state follows, or in OnUnload.
 */
#include "economy/videos/wheel/RouletteController.h"

#include "animation/AnimationStateMachine.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/environment/StillEnvironment.h"
#include "effects/scenery/Landscape.h"
#include "engine/registry/Class.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Without a hero this does nothing, so the Play methods may be called after an Init with null. The
// update by zero seconds lets the machine take up the action in this call, without moving time on.
static void ActAtWheel(CharacterInstance* hero, MainCharacterAnimationController::Action action) {
    if (!hero) return;
    hero->mainCharacterAnimationController->SetAnimationAction(action);
    hero->animationStateMachine->CustomUpdate(0);
}

void RouletteController::WhenCreated() {
    // Must be read before OnUpdate first moves the camera, or the notch position could be kept as
    // the usual one.
    usualCameraPosition = camera->LocalPosition();
    WorldLook* look = WorldLook::Shown();
    // If one of these conditions holds, sky and air keep the look they were set up with.
    if (!look || !sky || keepsSky) return;
    sky->look = look;
    EnvironmentConfig& air = GetComponent<StillEnvironment>()->environmentConfig;
    air.look = look;
    air.TakeColoursFromLook();
}

void RouletteController::Init(CharacterInstance* hero) {
    GetObject().SetActive(true);
    OnUpdate(); // for the first picture
    if (!hero) return;
    character.Take(*hero, *characterParent);
    gameStateManager->characterManager->SetCharacterActive(*hero, true);
    character.Place(targetPosition, targetRotation);
    PlayIntroAnim();
}

/// In each frame, since some phones tell late what cuts into their display, and some unfold.
void RouletteController::OnUpdate() {
    const bool isCut = gameStateManager->uiManager->HasObstructions();
    camera->SetLocalPosition(isCut ? notchCameraPosition : usualCameraPosition);
}

void RouletteController::OnExit(bool isNextStateFullScreen) {
    // Under a state that covers only part of the screen, the stage stays active and keeps its
    // hero.
    if (!isNextStateFullScreen) return;
    character.GiveBack();
    GetObject().SetActive(false); // its camera draws over those of other scenes
}

void RouletteController::OnUnload() {
    // Passing true forces the return whatever comes next. After a full-screen exit, GiveBack thus
    // runs a second time.
    OnExit(true); // the hero must not go with the stage
    SceneController::OnUnload();
}

void RouletteController::PlayIntroAnim() {
    ActAtWheel(character.Get(), MainCharacterAnimationController::Action::Roulette);
}

void RouletteController::PlaySpinAnimation() {
    ActAtWheel(character.Get(), MainCharacterAnimationController::Action::RouletteSpin);
}

void RouletteController::PlayCelebrationAnimation() {
    ActAtWheel(character.Get(), MainCharacterAnimationController::Action::RouletteCelebrate);
}

void RouletteController::Register() {
    Class<RouletteController, SceneController>("RouletteController")
        .Field("Sky", &RouletteController::sky)
        .Field("KeepsSky", &RouletteController::keepsSky)
        .Field("Camera", &RouletteController::camera)
        .Field("CharacterParent", &RouletteController::characterParent)
        .Field("TargetPosition", &RouletteController::targetPosition)
        .Field("TargetRotation", &RouletteController::targetRotation)
        .Field("NotchCameraPosition", &RouletteController::notchCameraPosition);
}

}
