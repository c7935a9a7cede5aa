#pragma once

#include <span>

#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class RunnerController;
class RunnerUIController;
class TutorialManager;
class VqBigQueryTracker;

/// A tutorial inside a run: a row of steps, of which each trigger on the track takes the next. They come in pairs. The
/// first lets one kind of move through; at the second the game freezes and the hand shows that move, unless the player
/// has made it already.
class BaseTutorialController : public Engine::Object {
public:
    enum class TutorialStepEnum : int {
        EnableUp,
        Up,
        EnableDown,
        Down,
        EnableRight,
        Right,
        EnableLeft,
        Left,
        BossSpawnRaccoons,
        RaccoonHit,
        Go
    };
    /// What the hero must be doing at the second step of a pair.
    enum class AllowedActions : int { Jump, Duck, FirstLane, SecondLane, ThirdLane };

    void Init(RunnerUIController& hud, CharacterPathKinematics& hero, RunnerController& run, TutorialManager& tutorials,
              VqBigQueryTracker& tracker);
    /// A run begins in which this tutorial is due.
    virtual void TryStartTutorial();
    /// One of its blocks is laid, or the hero has landed: from now on the steps say which moves work.
    virtual void TryToStartTutorial();
    /// The hero passes a trigger. One behind the last step is ignored.
    void TryToPauseTutorialStepOnCollision();
    void Pause();
    virtual void Resume();
    void EndRun();
    bool IsTutorialInProgress() const { return isTutorialInProgress; }

    virtual bool ShouldLoadTutorialLevel() const { return tutorialLevelCount < NumberOfTutorialLevels(); }
    /// Counts a block, and answers whether the tutorial is over with it.
    virtual bool NextTutorialLevelBlock();

protected:
    virtual int NumberOfTutorialLevels() const = 0;
    virtual std::span<const TutorialStepEnum> StepsSequence() const { return {}; }
    /// One for each pair of steps.
    virtual std::span<const AllowedActions> ActionsSequence() const { return {}; }
    /// Comes at each trigger, before the step is applied.
    virtual void HandleTutorialStepIncrease() {}
    virtual bool CanShowTutorial() const { return true; }
    virtual void OnTutorialShownAfterAction() {}
    /// The player has made a move.
    virtual void TryToResumeTutorialStep();
    void NextTutorialStep() { ++tutorialStepCount; }

    int NumberOfTutorialSteps() const { return static_cast<int>(StepsSequence().size()); }
    bool IsTutorialActive() const;
    /// Gives the player all moves back, and the run goes on as any other.
    void EndTutorial();

    Engine::Ref<RunnerUIController> runnerUIController;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    Engine::Ref<RunnerController> runnerController;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;

    TutorialStepEnum currentTutorialStep = TutorialStepEnum::EnableUp;
    bool isTutorialInProgress = false;
    bool tutorialPause = false; // the game is frozen until the player moves
    int tutorialStepCount = 0;  // the index of the next step
    int tutorialLevelCount = 0; // blocks laid so far

private:
    void AdvanceTutorial();
    /// Answers whether the step expects its move now.
    bool EnableCorrectInput(TutorialStepEnum step);
    bool IsHeroDoing(AllowedActions action) const;
    void TryShowTutorial(bool shouldShow);
    void SetTutorialSwipeAnimation(TutorialStepEnum step);
    void ListenToMoves(bool listen);
    void MoveAction();
};

}
