#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

class PerformanceTest;
class RunnerController;
class RunnerStateData;
class RunnerUIController;

enum class BenchmarkMode : int { QualitySelectionBenchmark, PerformanceTest };

struct BenchmarkRunnerStateData {
    BenchmarkMode mode = BenchmarkMode::QualitySelectionBenchmark;
    int frameCount = 0; // how long a performance test lasts
};

/// Plays a short run by itself, silent and invulnerable, and measures how fast the device draws it. On the very first
/// start that happens behind the splash screen and grades the device; then the game goes on to its first state.
/// Its data is a `BenchmarkRunnerStateData`; any other throws InvalidCastError.
class BenchmarkRunnerState : public BaseGameState {
public:
    static constexpr int MinProfileFrameCount = 90;
    static constexpr int SkipFramesCount = 30; // the first ones, which load and compile, aren't measured

    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction, Engine::Value) override {}
    void OnUpdate() override;
    /// The measurement starts anew.
    void OnAppPause() override;

private:
    void DoGameReset();
    void EndRun();
    void Finish();

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<RunnerUIController> runnerUiController;
    Engine::Ref<PerformanceTest> performanceTest; // only in that mode
    std::shared_ptr<RunnerStateData> runnerStateData;
    BenchmarkRunnerStateData stateData;
    float timeAdjust = 0; // seconds of the frames that aren't measured
    float splashScreenProgres = 0.6f;
    bool hasMutedSfx = false, hasMutedMusic = false; // and not the player
};

}
