/*
 * Offers a run the hooks for its tutorials, but starts none: the type is reported as `None` and no
 * level block is supplied. Unlike the screens' controllers it is a plain class, not a component.
 */
#pragma once

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class RunnerController;
class RunnerUIController;
class TutorialManager;
class VqBigQueryTracker;

enum class RunnerTutorialType : int { None, Runner, Rooftop, Gadget };

/// Not built yet: the tutorials that play inside a run.
class RunnerTutorialsController {
public:
    void Init(RunnerUIController&, CharacterPathKinematics&, RunnerController&, TutorialManager&, VqBigQueryTracker&) {}
    void Pause() {}
    void Resume() {}
    void EndRun() {}

    RunnerTutorialType TryGetRunnerTutorialType() { return RunnerTutorialType::None; }
    bool NextTutorialLevelBlock(RunnerTutorialType) { return false; }
    void TryToStartTutorial() {}
    void TryToPauseTutorialStepOnCollision() {}
};

}
