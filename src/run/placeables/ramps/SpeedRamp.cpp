/*
 * Adds speed while the character is in the ramp's trigger and launches it if it leaves far enough
 * along. OnCustomTriggerEnter starts the updates, OnUpdate raises the added speed, and
 * OnCustomTriggerExit decides between a launch and taking the speed away. didLaunchCharacter
 * allows one launch for each placement, and tookUpMove remembers whether the ramp has barred the
 * Up move; OnPlaced resets both for a reused copy.
 */
#include "run/placeables/ramps/SpeedRamp.h"

#include "engine/content/ContentCheck.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

static bool RidesTheBoard(const CharacterPathKinematics& character) {
    return character.currentRunnerState == Runner::RunnerState::SupersonicBoarding;
}

void SpeedRamp::OnPlaced() {
    CollidableObject::OnPlaced();
    currentSpeedIncrease = 0;
    didLaunchCharacter = false;
    tookUpMove = false;
}

void SpeedRamp::OnCustomTriggerEnter(CollidableObject*) {
    // Further enters before an exit are ignored, so the sound and the event come once.
    if (std::exchange(isTriggerEntered, true)) return;
    StartUpdates();
    if (didLaunchCharacter) return;
    enterSound.Play();
    RunnerEvents::onSpeedRampEnter();
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    // Up is noted as taken only if it was allowed, so the exit doesn't give back a move that
    // something else had barred.
    tookUpMove = RidesTheBoard(character) && Allows(character.currentInputFilter, MoveActions::Up);
    if (tookUpMove) character.SetAllowedInputFilter(character.currentInputFilter & ~MoveActions::Up);
}

void SpeedRamp::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    // The running total is passed on, not the step. With 4 per second and a topSpeed of 6, it is 2
    // after half a second and stays at 6 from 1.5 seconds on.
    currentSpeedIncrease = Clamp(currentSpeedIncrease + speedIncreasePerTick * deltaTime, 0.0f, topSpeed);
    characterPathKinematics->IncreaseSpeed(currentSpeedIncrease, 0, false);
}

void SpeedRamp::OnCustomTriggerExit(CollidableObject*) {
    isTriggerEntered = false;
    StopUpdates();
    if (!runnerController) return;
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    // With the ramp at z 200 and launchPosition.z at 30, leaving at 231 launches and leaving at
    // 225 doesn't.
    if (character.worldSpacePosition.z >= GetTransform().Position().z + launchPosition.z) {
        LaunchCharacter();
        character.ClearAllowedInputFilter();
    } else if (!didLaunchCharacter) {
        // No landing will take the speed away again.
        character.ResetIncreasedSpeed();
        if (tookUpMove) character.SetAllowedInputFilter(character.currentInputFilter | MoveActions::Up);
    }
    tookUpMove = false;
}

void SpeedRamp::LaunchCharacter() {
    if (std::exchange(didLaunchCharacter, true)) return;
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    character.SuperJump(GetTransform().Position() + launchPosition, launchCurve, static_cast<float>(launchDistance),
                        hasShockwaveEffectOnLand, /*resetSpeedOnLand=*/true, /*animateCamera=*/false);
    if (!RidesTheBoard(character)) runnerController->pickUpsController->StartMagnet(false);
}

void SpeedRamp::Register() {
    Class<SpeedRamp, CollidableObject>("SpeedRamp")
        .Field("enterSound", &SpeedRamp::enterSound)
        .Field("launchCurve", &SpeedRamp::launchCurve)
        .Field("launchDistance", &SpeedRamp::launchDistance)
        .Field("launchPosition", &SpeedRamp::launchPosition)
        .Field("topSpeed", &SpeedRamp::topSpeed)
        .Field("speedIncreasePerTick", &SpeedRamp::speedIncreasePerTick)
        .Field("hasShockwaveEffectOnLand", &SpeedRamp::hasShockwaveEffectOnLand);
    ContentCheck::Add(typeid(SpeedRamp), [](Object& object, ContentCheck& check) {
        const auto& ramp = static_cast<const SpeedRamp&>(object);
        if (ramp.launchDistance <= 0 || !ramp.launchCurve) check.Mistake("it needs a launchDistance and a launchCurve");
    });
}

}
