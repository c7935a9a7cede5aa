/*
 * Runs the tutorial of the running stages on top of BaseTutorialController. It supplies the order
 * of steps and of allowed actions, triggers the boss, the reward and the ending when their steps
 * come up, and reports progress to analytics. The reports follow a counter of their own,
 * tutorialAnalyticsStep, which is set at the start and moves on with each resumed step.
 */
#include "run/tutorials/BaseRunnerTutorialController.h"

#include "animation/GameTime.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "tutorials/TutorialHelper.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

static constexpr int FirstRunStepNumber = 2; // step 1 is the Play button at home

auto BaseRunnerTutorialController::StepsSequence() const -> std::span<const TutorialStepEnum> {
    using enum TutorialStepEnum;
    // Static, because the returned span only points at the array and would dangle with a local
    // one. Each move comes right after the step that enables it.
    static constexpr TutorialStepEnum Steps[]{EnableUp,          Up,         EnableDown, Down,       EnableRight, Right,
                                              EnableLeft,        Left,       EnableUp,   Up,         EnableRight, Right,
                                              BossSpawnRaccoons, EnableLeft, Left,       RaccoonHit, Go};
    return Steps;
}

auto BaseRunnerTutorialController::ActionsSequence() const -> std::span<const AllowedActions> {
    using enum AllowedActions;
    // Lanes are named by place and not by direction: Right goes with ThirdLane, the Left after it
    // with SecondLane. The eight entries line up with the eight ids in GetStepId, so a change to
    // one list concerns the other.
    static constexpr AllowedActions Actions[]{Jump, Duck,      ThirdLane,  SecondLane,
                                              Jump, ThirdLane, SecondLane, SecondLane};
    return Actions;
}

bool BaseRunnerTutorialController::ShouldLoadTutorialLevel() const {
    return BaseTutorialController::ShouldLoadTutorialLevel() && !tutorialManager->IsRunningTutorialDone();
}

void BaseRunnerTutorialController::TryStartTutorial() {
    BaseTutorialController::TryStartTutorial();
    // Every start sets the counter back, so a repeated tutorial reports from "run-up" again.
    tutorialAnalyticsStep = FirstRunStepNumber;
}

void BaseRunnerTutorialController::HandleTutorialStepIncrease() {
    switch (currentTutorialStep) {
    case TutorialStepEnum::BossSpawnRaccoons:
        runnerController->bossFightController->PlayIntroSpawnAnimation();
        break;
    // The tutorial is marked as done here, one step before Go ends it, so leaving in between
    // doesn't undo it.
    case TutorialStepEnum::RaccoonHit:
        characterPathKinematics->ClearAllowedInputFilter();
        runnerUIController->PlayTutorialRewardSequence();
        CompleteRunningTutorial();
        break;
    case TutorialStepEnum::Go:
        TutorialHelper::Show();
        TutorialHelper::ShowGOText();
        EndTutorial();
        break;
    default:
        break;
    }
}

// The id is fixed, while the number sent along is still the counter's current value.
void BaseRunnerTutorialController::CompleteRunningTutorial() {
    tutorialManager->SetTutorialDone(TutorialStage::RunningTutorial);
    Report(TutorialState::Precomplete, "run-raccoon-hit");
    Report(TutorialState::Finished, "run-raccoon-hit");
}

// Analytics

void BaseRunnerTutorialController::OnTutorialShownAfterAction() {
    Report(TutorialState::Show, GetStepId(tutorialAnalyticsStep));
}

void BaseRunnerTutorialController::TryToResumeTutorialStep() {
    // Goes before the base call and the increment, so that it describes the step being left: the
    // first resume reports step 2 as "run-up", and only then does the counter become 3.
    Report(tutorialPause ? TutorialState::Complete : TutorialState::Precomplete, GetStepId(tutorialAnalyticsStep));
    BaseTutorialController::TryToResumeTutorialStep();
    ++tutorialAnalyticsStep;
}

const char* BaseRunnerTutorialController::GetStepId(int stepNumber) {
    constexpr const char* Ids[]{"run-up",   "run-down",    "run-right",  "run-left",
                                "run-up-2", "run-right-2", "run-left-2", "run-raccoon-hit"};
    // Step 2 gives index 0, "run-up", and step 9 gives index 7, "run-raccoon-hit". Numbers outside
    // 2 to 9 give an empty id instead of reading past the array.
    const int index = stepNumber - FirstRunStepNumber;
    return index >= 0 && index < std::ssize(Ids) ? Ids[index] : "";
}

// The step number comes from the counter and not from `stepId`, so callers have to report before
// they change it.
void BaseRunnerTutorialController::Report(TutorialState state, const char* stepId) const {
    bqTracker->AddBQEventTutorialStep(TutorialStage::RunningTutorial, state, tutorialAnalyticsStep, stepId);
}

}
