/*
 * Runs a benchmark as an ordinary run with a record of its own and turns the frames it draws into
 * a result. OnLoad binds the scene and UI controllers, OnEnter mutes the sound and starts the run
 * through DoGameReset, and OnUpdate counts frames until Finish hands the figures on and leaves.
 * The frame count in the run record, the GameTime clock and timeAdjust belong together: the result
 * is worked out from all three, so they must be reset together. OnExit undoes what OnEnter
 * changed.
 */
#include "run/states/BenchmarkRunnerState.h"

#include "animation/GameTime.h"
#include "animation/GameTimeManager.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "core/platform/AppPlugin.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerManager.h"
#include "run/track/UniverseData.h"
#include "screens/buttons/UIManager.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/performance/PerformanceTest.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/touch/MainTouchController.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BenchmarkRunnerState::OnLoad(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnLoad(previousState, entryData);
    const auto entry = entryData.Record<BenchmarkRunnerStateData>();
    if (!entry) throw InvalidCastError("The benchmark is entered with a BenchmarkRunnerStateData");
    stateData = *entry;

    VqGameStateManager& game = *gameStateManager;
    // DoGameReset later takes selectedCharacter as the runner, so the saved choice has to be
    // loaded by then.
    game.characterManager->LoadSavedSelectedCharacter();
    runnerController = &dynamic_cast<RunnerController&>(*sceneController);
    runnerUiController = &dynamic_cast<RunnerUIController&>(*uiController);
    runnerController->Init(game.runnerManager->GetActiveUniverse());
    runnerController->runnerUiController = runnerUiController;
    runnerController->gameAudioEventManager = game.gameAudioEventManager;
    if (stateData.mode == BenchmarkMode::PerformanceTest)
        performanceTest = &SceneObject::Create("PerformanceTest").AddComponent<PerformanceTest>();
}

void BenchmarkRunnerState::OnEnter(BaseGameState* /*previousState*/, Value /*data*/) {
    VqGameStateManager& game = *gameStateManager;
    game.cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    game.uiManager->mainTouchController->blockTouches = true;
    GameAudioEventManager& audio = *game.gameAudioEventManager;
    // Remembers whether the sound was on before. OnExit switches back on just what was switched
    // off here, so a player who had muted the game keeps it muted.
    hasMutedSfx = !audio.MuteSfx();
    if (hasMutedSfx) audio.SetMuteSfx(true, true);
    hasMutedMusic = !audio.MuteMusic();
    if (hasMutedMusic) audio.SetMuteMusic(true);
    DoGameReset();
    runnerController->Resume(0);
    runnerController->characterPathKinematics->godMode = true;
}

void BenchmarkRunnerState::DoGameReset() {
    VqGameStateManager& game = *gameStateManager;
    const UniverseData& universe = game.runnerManager->GetActiveUniverse();
    GameTime::Reset();
    timeAdjust = 0;
    // Each reset gets a fresh record. The run, the UI and this state then share that one object,
    // so it is filled in before StartRun receives it.
    runnerStateData = std::make_shared<RunnerStateData>();
    RunnerStateData& record = *runnerStateData;
    record.Init(universe, game.bqTracker);
    record.Reset(0, 0, false, 0);
    record.currentWorld = universe.mainWorld;
    record.startWorld = universe.mainWorld;
    record.unlockedWorlds = universe.GetUnlockedWorlds(0);
    record.pooledWorlds = record.unlockedWorlds;
    record.shouldRunBenchmark = true;
    record.activeCharacter = game.characterManager->selectedCharacter;

    runnerController->StartRun(Zero, runnerStateData, {.benchmark = true});
    record.activeCharacter->characterController->SetRunnerScales(false);
    runnerUiController->Init(runnerStateData, *game.runnerManager, *runnerController, *game.specialEventsManager,
                             game.liveOpsManager->GetSeasonalTokenEventManager(), *game.uiManager);
}

void BenchmarkRunnerState::OnUpdate() {
    if (performanceTest) performanceTest->OnUpdate();
    GameTime::Advance(Clock::FrameStep());
    int64_t& frames = runnerStateData->frameCount;
    // The first 30 frames, counts 0 to 29, add their time to timeAdjust. If they take 1.5 s and
    // the clock reads 2.5 s at frame 90, Finish reports 60 frames in 1.0 s.
    if (frames < SkipFramesCount) timeAdjust += Clock::FrameStep();
    ++frames;
    BaseGameState::OnUpdate();

    const bool grading = stateData.mode == BenchmarkMode::QualitySelectionBenchmark;
    // The count has already gone up, so the first step comes at frame 15. Six steps of 0.05 take
    // the bar from 0.6 to about 0.9 by frame 90. A pause restarts the count but not the bar, which
    // is why it is capped at 1.
    if (grading && frames % 15 == 0) {
        splashScreenProgres = std::min(splashScreenProgres + 0.05f, 1.0f);
        AppPlugin::SetSplashScreenProgress(splashScreenProgres);
    }
    if (frames >= (grading ? MinProfileFrameCount : stateData.frameCount)) Finish();
}

void BenchmarkRunnerState::Finish() {
    // A performance test delivers its own result, which must be fetched before its object is
    // destroyed. Grading passes on the measured frames and their time instead.
    if (performanceTest) {
        PerformanceTest::latest = performanceTest->Result();
        Destroy(&performanceTest->GetObject());
    } else {
        gameStateManager->performanceManager->SetTestResults(runnerStateData->frameCount - SkipFramesCount,
                                                             GameTime::RealTime() - timeAdjust);
    }
    gameStateManager->EnterFirstState();
}

// Time spent in the background would spoil the average, so count, clock and skipped time all go
// back to zero. A grading run paused at frame 80 needs another 90 frames, and its first 30 are
// skipped again.
void BenchmarkRunnerState::OnAppPause() {
    BaseGameState::OnAppPause();
    timeAdjust = 0;
    runnerStateData->frameCount = 0;
    GameTime::Reset();
}

void BenchmarkRunnerState::OnExit(BaseGameState* nextState, Value exitData) {
    VqGameStateManager& game = *gameStateManager;
    game.inRunner = false;
    // EndRun clears runnerController, so a run that has already ended, or was never loaded, isn't
    // ended here.
    if (runnerController) EndRun();
    game.uiManager->mainTouchController->blockTouches = false;
    game.cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Disabled);
    GameTimeManager::ResetAll();
    BaseGameState::OnExit(nextState, std::move(exitData));
    if (hasMutedSfx) game.gameAudioEventManager->SetMuteSfx(false);
    if (hasMutedMusic) game.gameAudioEventManager->SetMuteMusic(false);
}

void BenchmarkRunnerState::EndRun() {
    runnerController->characterPathKinematics->godMode = false;
    runnerController->Pause();
    runnerController->EndRun();
    runnerUiController->OnEndRun();
    runnerController = nullptr;
}

}
