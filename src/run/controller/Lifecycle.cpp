/*
 * Takes a run from set-up to teardown. Init wires the controllers together and creates the pools;
 * StartRun then takes a record and options, prepares the worlds, places the character, lays the
 * first track and resumes play. Pause and Resume are guarded by one flag and hand input back only
 * if the pause took it. EndRun shuts the controllers down and empties the scene. The methods share
 * runnerStateData, which StartRun has to set before the track, the balances or the knock chance
 * can be used.
 */
#include "run/controller/RunnerController.h"

#include "animation/GameTime.h"
#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "core/util/StaticRandom.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/effects/HorizonController.h"
#include "run/effects/ProjectileController.h"
#include "run/effects/VfxManager.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/missions/RunnerSpecialEventController.h"
#include "run/missions/RunnerSpecialEventUiController.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/record/RunReport.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/teamwork/TeamworkController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/RoadBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "run/tutorials/RunnerTutorialsController.h"
#include "screens/buttons/UIManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr int RoadPoolSize = 50; // a block keeps its road until it has passed: a kite's at top speed, and the view
// Used once, in CreatePools, for blocks built from the template made there.
constexpr int LevelBlockPoolSize = 5;
constexpr int KnockIntoScreenPercent = 26;

/// How far ahead of the track's start the character begins.
float StartLead(const RunnerController::StartOptions& options) {
    // The intro story wins over a restart: with both set the lead is 10, with only a restart 4,
    // and a plain start has none.
    if (options.fromIntroStory) return 10;
    return options.restart ? 4 : 0;
}

}

// The first three helpers are handed this controller while it is still being built. Clearing only
// stores the reference; a helper's constructor must not rely on members that are set later, such
// as the managers that arrive in Init.
RunnerController::RunnerController()
    : placeables(std::make_unique<PlaceablesOnTrack>(*this)), clearing(std::make_unique<Clearing>(*this)),
      interludes(std::make_unique<Interludes>(*this)),
      worldStreamingController(std::make_unique<WorldStreamingController>()),
      runnerTutorialsController(std::make_unique<RunnerTutorialsController>()) {}

// Destroying a unique_ptr needs the complete type of what it holds, and the includes above supply
// the helpers' types here.
RunnerController::~RunnerController() = default;

// Must run before the first StartRun. The order matters: the managers come first because nearly
// every later step passes one of them on.
void RunnerController::Init(UniverseData& universe) {
    GameTime::Reset();
    TakeManagers();
    universeData = &universe;
    // Valid only after TakeManagers, which has just set cameraFollowPlayer.
    stateCamera = cameraFollowPlayer->camera;

    worldStreamingController->Init(universeData, environmentShaderController, characterPathKinematics, this);
    runnerInputController->mainTouchController = gameStateManager->uiManager->mainTouchController.Get();
    runnerInputController->Init();
    collisionController->OnAwake();
    if (!isInBenchmarkMode) {
        teamworkController->Init(*characterManager, *this);
        runnerGadgetsController->Init(*this);
    }
    // The pool manager is handed over before Init, so that it is already in place while the
    // effects are being set up.
    vfxManager->prefabPoolManager = prefabPoolManager;
    vfxManager->Init();
    runConfiguration->Init();
    // Creates the road and block pools once; what belongs to particular worlds is prepared in
    // StartRun from record.pooledWorlds.
    CreatePools();
    characterPathKinematics->Init();
    characterPathKinematics->cameraFollowPlayer = cameraFollowPlayer.Get();
    horizonController->Init(universeData, this, cameraFollowPlayer);
    runnerSpecialEventController = std::make_unique<RunnerSpecialEventController>();
    runnerSpecialEventController->Init(*specialEventsManager, *this, *characterPathKinematics);
}

// Copies the managers out of the game state manager. The copies are taken at this moment, so a
// manager exchanged there later is not seen until this runs again. builderProgress is reached
// through runnerManager, which therefore has to exist already.
void RunnerController::TakeManagers() {
    const VqGameStateManager& game = *gameStateManager;
    bossCharacterManager = game.bossCharacterManager;
    bqTracker = game.bqTracker;
    builderProgress = game.runnerManager->builderProgress;
    cameraFollowPlayer = game.cameraFollowPlayer;
    characterManager = game.characterManager;
    environmentShaderController = game.environmentShaderController;
    gadgetsManager = game.gadgetsManager;
    hapticManager = game.hapticManager;
    runnerManager = game.runnerManager;
    specialEventsManager = game.specialEventsManager;
    tutorialManager = game.tutorialManager;
}

void RunnerController::CreatePools() {
    prefabPoolManager->CreateLaneMeshPool(roadBehaviourPrefab, RoadPoolSize);
    // Roads come from a registered prefab, but level blocks have none: their template is an object
    // made here in code, with the component added to it.
    SceneObject& blockTemplate = SceneObject::Create("LevelBlockBehaviour", &GetTransform());
    prefabPoolManager->CreateLeveleBlockBehaviourPool(&blockTemplate.AddComponent<LevelBlockBehaviour>(),
                                                      LevelBlockPoolSize);
}

// Mirrors OnExit: what is switched on here is switched off there, so an addition to one belongs in
// the other too.
void RunnerController::OnEnter() {
    runnerInputController->RegisterTouchController(true);
    SetCallbacks(true);
}

void RunnerController::OnExit() {
    runnerInputController->RegisterTouchController(false);
    SetCallbacks(false);
}

// Shares ownership of the record, which must not be null. The steps build on each other: the
// record feeds the pools and the start world, StartTrack needs the world and the offset, and the
// camera needs the player's position.
void RunnerController::StartRun(Vector3 startPosition, std::shared_ptr<RunnerStateData> data, StartOptions options) {
    GameTime::Reset();
    cameraFollowPlayer->runnerController = this;
    runnerUiController->SetState(RunnerUIController::State::Runner);

    // From here on data is empty, so the code below reads the record through this reference.
    runnerStateData = std::move(data);
    RunnerStateData& record = *runnerStateData;
    // Set before anything that depends on it: a benchmark gets no run report here and no tutorials
    // in StartTrack.
    isInBenchmarkMode = options.benchmark;
    if (!isInBenchmarkMode) RunReport::Begin(runnerStateData);
    prefabPoolManager->Init(record.pooledWorlds);
    // Here, and not in the middle of the run. Other stages are laid out with their first block.
    for (WorldData* world : record.pooledWorlds)
        for (StageData* stage : world->stages) stage->LayOut();
    runnerManager->StartRun(); // only now: a mistake in a block must not leave a run without a world
    collisionController->RefreshStaticColliderField();
    SetSelectedCharacter(record.activeCharacter);
    // Sets startWorld, which StartTrack and the camera's StartRun both dereference.
    SetStartWorld(record.startWorld);
    horizonController->Reset();

    // Holds the bare start position without the lead. On a restart the character stands 4 units
    // further along Forward than this offset.
    positionOffset = startPosition;
    characterPathKinematics->ResetInput();
    characterAnimationController->StartRun(record.activeCharacter, options.withIntro);
    characterPathKinematics->StartRun(startPosition + Forward * StartLead(options), options.withIntro);
    accumulatedDistance = 0;
    crashInProgress = false;
    StartTrack();

    OnEnableInput(); // a finale takes it for good
    if (options.withIntro) characterAnimationController->ShowLanding();
    cameraFollowPlayer->StartRun(*startWorld, PlayerPosition());
    pickUpsController->StartRun(record);
    record.analyticsStartWorldName = startWorld->Name();
    MeshInstancing::Instance()->targetCamera = cameraFollowPlayer->camera;
    // Lifts a pause left over from before. It comes after pickUpsController->StartRun, whose reset
    // has ended the magnet and the shield, so PauseBoosts finds neither to show again.
    pickUpsController->PauseBoosts(false, true);
    characterController->EnableRenderers(true);
    cameraFollowPlayer->EnableSuperspeedTunnel(false, false);
    if (!isIntroTransition) ShowIntroTrail();
    InitBossFightController(record, options.fromIntroStory);
    if (options.editor) {
        cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
        OnShowUi();
    }

    record.UpdateRunDuration();
    // Only a special event listens for goal progress, and its sum starts again from zero with each
    // such run.
    if (record.IsSpecialEvent()) {
        specialEventsManager->onGoalUpdated.Add(this, &RunnerController::OnSpecialEventProgressUpdate);
        record.cumulativeSpecialEventProgressThisRun = 0;
    }
    runnerSpecialEventController->StartRun();
    // Has an effect only if the controller is still paused; then a restart passes 1 as the time
    // scaling and any other start passes 0.
    Resume(options.restart ? 1 : 0);
}

// Expects startWorld, runnerStateData and positionOffset to be set. Old blocks go before streaming
// starts, and the first block is loaded last, once streaming, environment and horizon have been
// given the world.
void RunnerController::StartTrack() {
    lastCheckpointLevelBlockIndex = 0;
    lastLoadedLevelBlockIndex = 0;
    RemoveAllLevelBlocks();
    if (!runnerStateData->IsSpecialEvent() && !isInBenchmarkMode)
        runnerTutorialsController->Init(*runnerUiController, *characterPathKinematics, *this, *tutorialManager,
                                        *bqTracker);
    worldStreamingController->StartRun(startWorld, runnerStateData->isBossFightActive);
    SetIncreasedDespawnDistance(false);
    environmentShaderController->StartRun(startWorld->environmentConfig, positionOffset);
    horizonController->SetEnvironmentConfig(&startWorld->environmentConfig);
    LoadInitialWorldLevelBlock(runnerStateData->startStage);
}

void RunnerController::SetStartWorld(WorldData* world) {
    startWorld = world;
    cameraFollowPlayer->ApplyCameraFollowPlayerConfig(startWorld->cameraFollowPlayerConfig);
}

// Rebuilds the track within the same run: the record is not replaced as it would be by StartRun,
// and the first block comes from its startStage again.
void RunnerController::ResetCharacterToStartPosition(bool resetRaceStart) {
    characterAnimationController->ResetToStartPosition();
    characterPathKinematics->ResetToStartPosition();
    OffsetTo000();
    RemoveAllLevelBlocks();
    worldStreamingController->ResetToStartPosition(resetRaceStart, runnerStateData->isBossFightActive);
    environmentShaderController->UpdateEnvironment(positionOffset, true);
    // Not the world's current stage: in a boss fight the first block has to come from the boss's too.
    LoadInitialWorldLevelBlock(runnerStateData->startStage);
    if (!isIntroTransition) ShowIntroTrail();
}

// A second call while paused does nothing. Otherwise it would ask TryPauseInput again, and a
// refusal would overwrite wasInputPausedAtRun and make Resume leave the input off.
void RunnerController::Pause() {
    if (paused) return;
    paused = true;
    GameTime::Pause();
    // TryPauseInput returning false means this pause did not take the input, so Resume must not
    // give it back.
    wasInputPausedAtRun = !characterPathKinematics->TryPauseInput();
    characterPathKinematics->Pause(true);
    cameraFollowPlayer->Pause(true);
    runnerTutorialsController->Pause();
    if (bossFightController->isQTESceneEnabled) bossFightController->Pause();
    SetFadesPaused(true);
}

// Undoes Pause and returns at once when nothing is paused, so callers such as StartRun can call it
// without checking.
void RunnerController::Resume(float timeScaling) {
    if (!paused) return;
    paused = false;
    GameTime::Resume(timeScaling, 0, 0.5f);
    if (!wasInputPausedAtRun) characterPathKinematics->TryResumeInput();
    characterPathKinematics->Pause(false);
    cameraFollowPlayer->Pause(false);
    runnerTutorialsController->Resume();
    SetFadesPaused(false);
    if (bossFightController->isQTESceneEnabled) bossFightController->Resume();
}

// The two white fades have paused flags of their own, so Pause and Resume set them here as a pair.
void RunnerController::SetFadesPaused(bool value) {
    cameraFollowPlayer->dipToWhiteHeadStartEndController->paused = value;
    cameraFollowPlayer->fadeInFadeOutOfWhiteController->paused = value;
}

// Ends the interludes while the controllers they work with are still running, then shuts those
// down. runnerStateData is not reset here, and the next StartRun replaces it.
void RunnerController::EndRun() {
    RunnerStateData& record = *runnerStateData;
    collisionController->ClearTriggers(); // first, since whoever lets go of the hero needs one
    interludes->EndAll();
    cameraFollowPlayer->EndRun();
    // StartRun sets this pointer and the instancing camera again, so neither refers to this run's
    // objects between runs.
    cameraFollowPlayer->runnerController = nullptr;
    MeshInstancing::Instance()->targetCamera = nullptr;
    ResetGadgets();

    bossFightController->EndRun();
    worldStreamingController->EndRun();
    pickUpsController->EndRun();
    runConfiguration->EndRun();

    characterPathKinematics->EndRun();
    teamworkController->EndRun();
    runnerGadgetsController->EndRun();
    projectileController->StopAndClearProjectiles();
    characterAnimationController->EndRun();
    superpowerController->EnableTrail(false);
    runnerTutorialsController->EndRun();
    environmentShaderController->UpdateEnvironment(PlayerPosition(), true);
    environmentShaderController->EndRun();

    if (record.IsSpecialEvent()) runnerUiController->runnerSpecialEventUiController->OnEndRun();
    runnerSpecialEventController->EndRun();
    // Done for every kind of run. A handler left behind would be added a second time by the next
    // special event, and each amount would then count twice.
    specialEventsManager->onGoalUpdated.Remove(this, &RunnerController::OnSpecialEventProgressUpdate);
    CleanCharacterAnimationEvents();

    // A refused action belongs to the run that asked for it, and the spawn switches go back to
    // their defaults for the next one.
    refusedAction.reset();
    dontSpawnCollidables = false;
    canDropGadgetPod = true;
    CleanupScene();
}

void RunnerController::CleanupScene() {
    RemoveAllLevelBlocks();
    bossFightController->CleanupScene();
}

void RunnerController::FinishRun() { FireUntilTaken(GameAction::GameOver); }

// Makes one attempt and keeps the action in refusedAction if the state manager turns it down.
// There is room for a single action, so a newer call replaces an older refusal.
void RunnerController::FireUntilTaken(GameAction action) {
    refusedAction.reset();
    if (!gameStateManager->FireAction(action)) refusedAction = action;
}

// Adds the amount as given; any doubling has already been done in
// PickUpsController::OnGoldCollect. The record changes first, since the interface call is passed
// no amount.
void RunnerController::AddToCoinBalanceAndUpdateUI(int amount) {
    runnerStateData->coinsCollected += amount;
    runnerUiController->UpdateCoinCurrency();
}

void RunnerController::AddToRaccoonBalanceAndUpdateUI(int amount) {
    runnerStateData->raccoons += amount;
    runnerUiController->UpdateRaccoonCurrency();
}

// Counts the tokens twice over, in the run's total and under the current world's name, so
// currentWorld must be set.
void RunnerController::AddToSeasonalTokensBalanceAndUpdateUI(int amount) {
    runnerStateData->seasonalTokensCollected += amount;
    runnerStateData->AddSeasonalTokenCollectedInWorld(runnerStateData->currentWorld->Name(), amount);
    runnerUiController->PlaySeasonalTokenCollectSequence();
}

// Sums the increments and ignores the overall progress: amounts of 3 and then 2 leave 5.
void RunnerController::OnSpecialEventProgressUpdate(int /*progress*/, int amount) {
    runnerStateData->cumulativeSpecialEventProgressThisRun += amount;
}

bool RunnerController::CanKnockRaccoonsIntoScreen() const {
    if (inGadgetStage || runnerStateData->isBossFightActive || runnerStateData->isRunnerTutorialActive) return false;
    // The number is drawn only when the switch is on. A draw of 25 passes and one of 26 does not.
    return canKnockRaccoonsIntoScreen && StaticRandom::Next(100) < KnockIntoScreenPercent;
}

// Read afresh from the kinematics at each call, so during StartRun it is the new position only
// once the kinematics have started.
Vector3 RunnerController::PlayerPosition() const { return characterPathKinematics->worldSpacePosition; }

void RunnerController::ShowIntroTrail() { superpowerController->EnableTrail(true, TrailTypes::Intro); }

void RunnerController::Register() {
    using Self = RunnerController;
    // The managers copied by TakeManagers are not listed, because they arrive in Init.
    Class<Self, SceneController>("RunnerController")
        .Field("vfxManager", &Self::vfxManager)
        .Field("prefabPoolManager", &Self::prefabPoolManager)
        .Field("collisionController", &Self::collisionController)
        .Field("characterAnimationController", &Self::characterAnimationController)
        .Field("characterPathKinematics", &Self::characterPathKinematics)
        .Field("runnerInputController", &Self::runnerInputController)
        .Field("pickUpsController", &Self::pickUpsController)
        .Field("runnerPhysicsController", &Self::runnerPhysicsController)
        .Field("bossFightController", &Self::bossFightController)
        .Field("teamworkController", &Self::teamworkController)
        .Field("runnerGadgetsController", &Self::runnerGadgetsController)
        .Field("horizonController", &Self::horizonController)
        .Field("projectileController", &Self::projectileController)
        .Field("runConfiguration", &Self::runConfiguration)
        .Field("roadBehaviourPrefab", &Self::roadBehaviourPrefab)
        .Field("headStartAudio", &Self::headStartAudio)
        .Field("maxPlayerPositionBeforeOffset", &Self::maxPlayerPositionBeforeOffset)
        .Field("safeDistanceAfterSuperpower", &Self::safeDistanceAfterSuperpower)
        .Field("timeToResumeSpeedAfterSaveMe", &Self::timeToResumeSpeedAfterSaveMe)
        .Field("resumeSpeedScaleAfterSaveMe", &Self::resumeSpeedScaleAfterSaveMe);
}

}
