#pragma once

#include <memory>

namespace Brenvik::Velmora {

class BaseTutorialController;
class CharacterPathKinematics;
class RunnerController;
class RunnerUIController;
class TutorialManager;
class VqBigQueryTracker;

enum class RunnerTutorialType : int { None, Runner, Rooftop, Gadget };

/// Owns the tutorials that are due in a run, tells the streaming whose blocks to lay, and passes the run's events on.
class RunnerTutorialsController {
public:
    RunnerTutorialsController();
    ~RunnerTutorialsController();

    /// To be called at the start of every run, before its first block is laid.
    void Init(RunnerUIController& hud, CharacterPathKinematics& hero, RunnerController& run, TutorialManager& tutorials,
              VqBigQueryTracker& tracker);
    void EndRun();

    // For the streaming.

    /// The tutorial that wants the next block becomes the active one.
    RunnerTutorialType TryGetRunnerTutorialType();
    bool NextTutorialLevelBlock();
    /// The active tutorial's block is really laid.
    void TryToStartTutorial();

    // For the tutorial whose steps are under way, though the streaming may have gone on to another.

    void OnIntroEnd();
    void TryToPauseTutorialStepOnCollision();
    void Pause();
    void Resume();

private:
    BaseTutorialController* InProgress() const;

    std::unique_ptr<BaseTutorialController> running, rooftop, gadget; // none unless it is due
    BaseTutorialController* activeTutorialController = nullptr;
};

}
