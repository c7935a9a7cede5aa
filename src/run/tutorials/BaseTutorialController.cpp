/*
 * Takes the hero through a row of tutorial steps. Each trigger uses the step at
 * `tutorialStepCount`, sets the hero's input filter for it, and either freezes the game under a
 * swipe hand or lets the run go on; the player's move then ends the freeze. The flag
 * `isRunnerTutorialActive` belongs to the run's record, while `isTutorialInProgress` and
 * `tutorialPause` belong to this tutorial. `Init` has to come first, since the other methods reach
 * the hero and the run through what it stores.
 */
#include "run/tutorials/BaseTutorialController.h"

#include "animation/GameTime.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "tutorials/TutorialHelper.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BaseTutorialController::Init(RunnerUIController& hud, CharacterPathKinematics& hero, RunnerController& run,
                                  TutorialManager& tutorials, VqBigQueryTracker& tracker) {
    runnerUIController = &hud;
    characterPathKinematics = &hero;
    runnerController = &run;
    tutorialManager = &tutorials;
    bqTracker = &tracker;
    tutorialLevelCount = 0;
}

bool BaseTutorialController::IsTutorialActive() const {
    return runnerController->runnerStateData->isRunnerTutorialActive;
}

// Beginning and end

void BaseTutorialController::TryStartTutorial() {
    tutorialPause = false;
    if (IsTutorialActive()) ListenToMoves(true);
}

void BaseTutorialController::TryToStartTutorial() {
    // A later block may be laid while a step waits for its move, which must go on working.
    if (IsTutorialActive() && tutorialStepCount == 0) characterPathKinematics->SetAllowedInputFilter(MoveActions::None);
    isTutorialInProgress = true;
}

bool BaseTutorialController::NextTutorialLevelBlock() {
    ++tutorialLevelCount;
    // While steps remain, a laid block does not end the tutorial. With an empty sequence the test
    // is 0 < 0, so the very first block ends it.
    if (tutorialStepCount < NumberOfTutorialSteps()) return false;
    runnerController->runnerStateData->isRunnerTutorialActive = false;
    return true;
}

void BaseTutorialController::EndTutorial() {
    isTutorialInProgress = false;
    runnerController->runnerStateData->isRunnerTutorialActive = false;
    characterPathKinematics->ResetInput();
    ListenToMoves(false);
    // `AdvanceTutorial` returns early once the tutorial is no longer in progress, so the step is
    // counted here. Otherwise a later trigger would take the same step again.
    NextTutorialStep();
}

void BaseTutorialController::EndRun() {
    isTutorialInProgress = false;
    tutorialPause = false;
    tutorialStepCount = 0;
    tutorialLevelCount = 0;
    currentTutorialStep = TutorialStepEnum::EnableUp;
    ListenToMoves(false);
}

// A trigger

void BaseTutorialController::TryToPauseTutorialStepOnCollision() {
    // Also guards the index below: with an empty sequence every trigger returns here.
    if (tutorialStepCount >= NumberOfTutorialSteps()) return;
    currentTutorialStep = StepsSequence()[tutorialStepCount];
    HandleTutorialStepIncrease();
    AdvanceTutorial();
}

void BaseTutorialController::AdvanceTutorial() {
    if (!isTutorialInProgress) return; // the step was the last
    // Both steps of a pair share one action, hence the halving: step indexes 2 and 3 both read
    // entry 1. The filter must be set first, because `TryShowTutorial` refuses to freeze while it
    // is closed.
    if (EnableCorrectInput(currentTutorialStep))
        TryShowTutorial(!IsHeroDoing(ActionsSequence()[tutorialStepCount / 2]));
    NextTutorialStep();
}

bool BaseTutorialController::EnableCorrectInput(TutorialStepEnum step) {
    using enum TutorialStepEnum;
    // These steps have no swipe of their own and keep the filter as it is. They must leave before
    // the lookup, since 8 / 2 = 4 lies behind the four entries of the array.
    if (step >= BossSpawnRaccoons) return true;
    constexpr MoveActions MoveOfPair[]{MoveActions::Up, MoveActions::Down, MoveActions::Right, MoveActions::Left};
    // Two neighbouring enum values stand for one move: `EnableRight` is 4 and `Right` is 5, and
    // both give index 2. Reordering the enum would open the wrong move.
    characterPathKinematics->SetAllowedInputFilter(MoveOfPair[static_cast<int>(step) / 2]);
    return step == Up || step == Down || step == Right || step == Left;
}

bool BaseTutorialController::IsHeroDoing(AllowedActions action) const {
    const CharacterPathKinematics& hero = *characterPathKinematics;
    if (action == AllowedActions::Jump) return hero.animateJump;
    if (action == AllowedActions::Duck) return hero.isDucking;
    // What remains are the lanes, counted from zero: `ThirdLane` is 4 and `FirstLane` is 2, so the
    // hero must be in lane 2.
    return hero.currentLane == static_cast<int>(action) - static_cast<int>(AllowedActions::FirstLane);
}

void BaseTutorialController::TryShowTutorial(bool shouldShow) {
    CharacterPathKinematics& hero = *characterPathKinematics;
    // If the move has been made already, the filter closes without a freeze and stays so until a
    // later step opens it.
    if (!CanShowTutorial() || !shouldShow) return hero.SetAllowedInputFilter(MoveActions::None);
    // The freeze waits for a move, so freezing with all moves blocked would leave the player
    // stuck.
    if (hero.currentInputFilter == MoveActions::None)
        throw InvalidOperationError(Format("Current input is blocked, tutorial run step is: {0}, TutorialStepCount:{1}",
                                           static_cast<int>(currentTutorialStep), tutorialStepCount));
    hero.ResetDuck();
    hero.ResetJump(true);
    tutorialPause = true;
    GameTime::Pause();
    SetTutorialSwipeAnimation(currentTutorialStep);
    OnTutorialShownAfterAction();
}

void BaseTutorialController::SetTutorialSwipeAnimation(TutorialStepEnum step) {
    // Swipe left is the default, so it also stands for a step that none of the lines below
    // matches.
    TutorialMode mode = TutorialMode::SwipeLeft;
    if (step == TutorialStepEnum::Up) mode = TutorialMode::SwipeUp;
    if (step == TutorialStepEnum::Down) mode = TutorialMode::SwipeDown;
    if (step == TutorialStepEnum::Right) mode = TutorialMode::SwipeRight;
    TutorialHelper::SetData(mode);
    TutorialHelper::Show();
}

// The player

void BaseTutorialController::ListenToMoves(bool listen) {
    CharacterPathKinematics& hero = *characterPathKinematics;
    for (auto* move : {&hero.onActionUp, &hero.onActionLeft, &hero.onActionRight, &hero.onActionDown})
        move->AddOrRemove(listen, this, &BaseTutorialController::MoveAction);
}

void BaseTutorialController::MoveAction() {
    // In a world without its blocks no trigger would ever let a move through again.
    if (isTutorialInProgress) TryToResumeTutorialStep();
}

void BaseTutorialController::TryToResumeTutorialStep() {
    if (IsTutorialActive()) characterPathKinematics->SetAllowedInputFilter(MoveActions::None);
    // Reads and clears the flag in one go, so time is resumed only if this tutorial froze it, and
    // only once per freeze.
    if (!std::exchange(tutorialPause, false)) return;
    characterPathKinematics->ClearInputQueue();
    TutorialHelper::Hide();
    GameTime::Resume(1, 0, 0.5f);
}

void BaseTutorialController::Pause() {
    if (tutorialPause) TutorialHelper::Hide();
    GameTime::Pause();
}

void BaseTutorialController::Resume() {
    // If the step still waits for its move, time has to stop again and the hand that `Pause` hid
    // has to come back.
    if (!tutorialPause) return;
    GameTime::Pause();
    SetTutorialSwipeAnimation(currentTutorialStep);
}

}
