#include "run/missions/RunnerSpecialEventController.h"

#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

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
    EndRun();
    if (!specialEventsManager->isPlayerInSpecialEventRunner) return;
    specialEventsManager->onGoalFinished.Add(this, &RunnerSpecialEventController::OnGoalFinished);
    CheckIfRunForSecondsEvent();
}

void RunnerSpecialEventController::EndRun() {
    specialEventsManager->onGoalFinished.Remove(this, &RunnerSpecialEventController::OnGoalFinished);
    characterPathKinematics->onHitGround.Remove(this, &RunnerSpecialEventController::OnHitGround);
    isEndPending = false;
}

void RunnerSpecialEventController::CheckIfRunForSecondsEvent() {
    timeGoal = GoalType::None;
    for (const GoalType type : {GoalType::RunSecondsWithoutFalling, GoalType::RunSecondsWithoutCrashing})
        if (specialEventsManager->TryToGetActiveGoalAmount(type) >= 1) timeGoal = type;
}

void RunnerSpecialEventController::OnUpdate() {
    if (isEndPending && !IsHeroBusy()) {
        isEndPending = false;
        FinishRun();
    }
    if (timeGoal == GoalType::None) return;
    refreshRunSecondsWithoutCrashing += Clock::FrameStep();
    if (refreshRunSecondsWithoutCrashing < UpdateTimeThreshold) return;
    refreshRunSecondsWithoutCrashing = 0;
    specialEventsManager->TryToUpdateGoal(timeGoal, 1);
}

void RunnerSpecialEventController::OnGoalFinished(GoalType finished, EventType eventType) {
    if (eventType != EventType::Running) return;
    goalType = finished;
    timeGoal = GoalType::None;
    isEndPending = true;
}

bool RunnerSpecialEventController::IsHeroBusy() const {
    return characterPathKinematics->crashed || characterPathKinematics->isSwinging || IsRideOfGoalOn();
}

/// A ride that was the mission's goal is played to its end.
bool RunnerSpecialEventController::IsRideOfGoalOn() const {
    const Interludes& interludes = *runnerController->interludes;
    switch (goalType) {
    case GoalType::PickupSnowball:
    case GoalType::DestroyObstaclesWithSnowball:
        return interludes.snowball.IsOn();
    case GoalType::CrossRope:
        return interludes.rope.IsOn();
    case GoalType::PickupSuperPowers:
        return interludes.superpower.IsOn();
    default:
        return false;
    }
}

void RunnerSpecialEventController::FinishRun() {
    runnerController->clearing->ClearAllNearAndFarObstacles(false, false, true, false);
    runnerController->runnerInputController->EnableInput(false);
    runnerController->pickUpsController->OnPowerEnd(false); // or its rays go on around who brakes out of a superpower
    const bool endsInTheAir = goalType == GoalType::DefeatRaccoonBoss || goalType == GoalType::SwingCrane ||
                              goalType == GoalType::SwingVine || goalType == GoalType::PassThroughTheWallHole;
    if (endsInTheAir || characterPathKinematics->isOnGround)
        characterPathKinematics->TriggerEndOfSpecialEvent();
    else
        characterPathKinematics->onHitGround.Add(this, &RunnerSpecialEventController::OnHitGround);
}

void RunnerSpecialEventController::OnHitGround() {
    characterPathKinematics->onHitGround.Remove(this, &RunnerSpecialEventController::OnHitGround);
    characterPathKinematics->TriggerEndOfSpecialEvent();
}

}
