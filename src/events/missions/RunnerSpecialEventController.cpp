/*
 * Follows a mission through its run: it counts time for timed goals and, once a running goal is
 * reached, brings the run to its end. Init has to come first, because the other methods use its
 * pointers untested. OnGoalFinished either ends the run directly or waits for a ride or super
 * power to finish, and FinishRun may then wait for a landing. EndRun drops all of these waits.
 */
#include "events/missions/RunnerSpecialEventController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "movement/animation/CharacterAnimationEvents.h"
#include "movement/input/RunnerInputController.h"
#include "movement/kinematics/CharacterPathKinematics.h"
#include "run/RunnerController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerSpecialEventController::Init(SpecialEventsManager& missions, RunnerController& run,
                                        CharacterPathKinematics& kinematics) {
    specialEventsManager = &missions;
    runnerController = &run;
    characterPathKinematics = &kinematics;
    CheckIfRunForSecondsEvent();
}

void RunnerSpecialEventController::StartRun() {
    // Clears what an earlier run left behind, so that no handler is added twice and no old wait
    // can end the new run.
    EndRun();
    if (!specialEventsManager->isPlayerInSpecialEventRunner) return;
    specialEventsManager->onGoalFinished.Add(this, &RunnerSpecialEventController::OnGoalFinished);
    CheckIfRunForSecondsEvent();
}

void RunnerSpecialEventController::EndRun() {
    specialEventsManager->onGoalFinished.Remove(this, &RunnerSpecialEventController::OnGoalFinished);
    characterPathKinematics->onHitGround.Remove(this, &RunnerSpecialEventController::OnHitGround);
    StopWaitingForRide();
    onSuperPowerEndPending = false;
}

void RunnerSpecialEventController::CheckIfRunForSecondsEvent() {
    timeGoal = GoalType::None;
    // If both goals are active, the later one in this list wins, so RunSecondsWithoutCrashing is
    // counted.
    for (const GoalType type : {GoalType::RunSecondsWithoutFalling, GoalType::RunSecondsWithoutCrashing})
        if (specialEventsManager->TryToGetActiveGoalAmount(type) >= 1) timeGoal = type;
}

void RunnerSpecialEventController::OnUpdate() {
    if (timeGoal == GoalType::None) return;
    // Frame times add up until they reach the threshold. Then the goal gains 1 and the sum starts
    // again from 0.
    refreshRunSecondsWithoutCrashing += Clock::FrameStep();
    if (refreshRunSecondsWithoutCrashing < UpdateTimeThreshold) return;
    refreshRunSecondsWithoutCrashing = 0;
    specialEventsManager->TryToUpdateGoal(timeGoal, 1);
}

void RunnerSpecialEventController::OnGoalFinished(GoalType finished, EventType eventType) {
    // Missions of another kind can be finished during a run without ending it.
    if (eventType != EventType::Running) return;
    // Kept because FinishRun may come much later and chooses by it whether to wait for the ground.
    goalType = finished;
    // Stops OnUpdate from adding time between the goal and the end of the run.
    timeGoal = GoalType::None;
    switch (finished) {
    case GoalType::PickupSnowball:
    case GoalType::DestroyObstaclesWithSnowball:
        // Kept so that the handler is later removed from the same object, even if another
        // character is selected by then.
        characterEvents = runnerController->characterManager->selectedCharacter->characterAnimationEvents;
        characterEvents->onSnowballEnd.Add(this, &RunnerSpecialEventController::OnRideEnd);
        break;
    case GoalType::CrossRope:
        characterEvents = runnerController->characterManager->selectedCharacter->characterAnimationEvents;
        characterEvents->onRopeSlideEnd.Add(this, &RunnerSpecialEventController::OnRideEnd);
        break;
    case GoalType::PickupSuperPowers:
        onSuperPowerEndPending = true;
        break;
    default:
        FinishRun();
    }
}

void RunnerSpecialEventController::OnRideEnd() {
    StopWaitingForRide();
    FinishRun();
}

// Removes both handlers, though OnGoalFinished adds just one of them. A null pointer means that no
// ride is awaited.
void RunnerSpecialEventController::StopWaitingForRide() {
    if (!characterEvents) return;
    characterEvents->onSnowballEnd.Remove(this, &RunnerSpecialEventController::OnRideEnd);
    characterEvents->onRopeSlideEnd.Remove(this, &RunnerSpecialEventController::OnRideEnd);
    characterEvents = nullptr;
}

void RunnerSpecialEventController::OnSuperPowerEnd() {
    // A super power that ends without a finished goal waiting on it leaves the run alone.
    if (std::exchange(onSuperPowerEndPending, false)) FinishRun();
}

void RunnerSpecialEventController::FinishRun() {
    // Obstacles and input go first, since the character may still be in the air and must not be
    // steered or stopped before landing.
    runnerController->ClearAllNearAndFarObstacles(false, false, true, false);
    runnerController->runnerInputController->EnableInput(false);
    // These goals end the run without waiting for the ground. After SwingVine the end is triggered
    // even in the air, while after CollectCoins in mid-jump it waits for onHitGround.
    const bool endsInTheAir = goalType == GoalType::DefeatRaccoonBoss || goalType == GoalType::SwingCrane ||
                              goalType == GoalType::SwingVine || goalType == GoalType::PassThroughTheWallHole;
    if (endsInTheAir || characterPathKinematics->isOnGround)
        characterPathKinematics->TriggerEndOfSpecialEvent();
    else
        characterPathKinematics->onHitGround.Add(this, &RunnerSpecialEventController::OnHitGround);
}

void RunnerSpecialEventController::OnHitGround() {
    // Removed first, so that one landing triggers the end once.
    characterPathKinematics->onHitGround.Remove(this, &RunnerSpecialEventController::OnHitGround);
    characterPathKinematics->TriggerEndOfSpecialEvent();
}

}
