#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/util/NonReallocatingList.h"
#include "engine/maths/Vectors.h"
#include "engine/objects/Callbacks.h"
#include "kinds/GadgetType.h"
#include "run/track/LevelBlockData.h"
#include "screens/stack/SceneController.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

namespace Runner::Animations {
class CharacterAnimationController;
}
class BossCharacterManager;
class BossFightController;
class BuilderStateLogic;
class CameraFollowPlayer;
class CharacterInstance;
class CharacterManager;
class CharacterPathKinematics;
class Clearing;
class CollisionController;
class EnvironmentShaderController;
class GadgetStageData;
class GadgetsManager;
class GameAudioEventManager;
class HapticManager;
class HorizonController;
class Interludes;
class LevelBlockBehaviour;
class PickUpsController;
class PlaceablesOnTrack;
class PrefabPoolManager;
class ProjectileController;
class RoadBehaviour;
class RunConfiguration;
class RunnerGadgetsController;
class RunnerInputController;
class RunnerManager;
class RunnerPhysicsController;
class RunnerSpecialEventController;
class RunnerStateData;
class RunnerTutorialsController;
class RunnerUIController;
class SeasonalTokenEventManager;
class SpecialEventsManager;
class StageData;
class SuperpowerController;
class TeamworkController;
class TutorialManager;
class UniverseData;
class VfxManager;
class VqBigQueryTracker;
class VqCharacterController;
class WorldData;
class WorldStreamingController;
enum class CrashMode : int;
enum class GameAction : int;
enum class MusicState : int;

/// The run's scene, and the hub through which its components reach each other and the run's record. The run state
/// sets it up once, then starts, pauses, resumes and ends runs.
///
/// Each group of operations below has a source of its own in `run/controller/`.
class RunnerController : public SceneController {
public:
    static constexpr const char* Tag = "RunnerController";

    /// How a run begins.
    struct StartOptions {
        bool withIntro = false; // the character lands from the sky
        bool restart = false;   // from game over
        bool benchmark = false;
        bool fromIntroStory = false;
        bool editor = false;
    };

    RunnerController();
    ~RunnerController() override;

    // Content: the components of the scene, and its tuning. One that is missing fails at its first use.
    Engine::Ref<VfxManager> vfxManager;
    Engine::Ref<PrefabPoolManager> prefabPoolManager;
    Engine::Ref<CollisionController> collisionController;
    Engine::Ref<Runner::Animations::CharacterAnimationController> characterAnimationController;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    Engine::Ref<RunnerInputController> runnerInputController;
    Engine::Ref<PickUpsController> pickUpsController;
    Engine::Ref<RunnerPhysicsController> runnerPhysicsController;
    Engine::Ref<BossFightController> bossFightController;
    Engine::Ref<TeamworkController> teamworkController;
    Engine::Ref<RunnerGadgetsController> runnerGadgetsController;
    Engine::Ref<HorizonController> horizonController;
    Engine::Ref<ProjectileController> projectileController;
    Engine::Ref<RunConfiguration> runConfiguration;
    Engine::Ref<RoadBehaviour> roadBehaviourPrefab;
    AudioEventObject headStartAudio;
    float maxPlayerPositionBeforeOffset = 4000; // beyond this z the world is shifted back to the origin
    float safeDistanceAfterSuperpower = 20;
    float timeToResumeSpeedAfterSaveMe = 1;
    float resumeSpeedScaleAfterSaveMe = 1;

    // From `Init`.
    Engine::Wired<BossCharacterManager> bossCharacterManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<BuilderStateLogic> builderProgress;
    Engine::Wired<CameraFollowPlayer> cameraFollowPlayer;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<EnvironmentShaderController> environmentShaderController;
    Engine::Wired<GadgetsManager> gadgetsManager;
    Engine::Wired<HapticManager> hapticManager;
    Engine::Wired<RunnerManager> runnerManager;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Ref<UniverseData> universeData;
    // Set by the state right after `Init`.
    Engine::Wired<GameAudioEventManager> gameAudioEventManager;
    Engine::Wired<SeasonalTokenEventManager> tokenEventManager;
    Engine::Ref<RunnerUIController> runnerUiController;
    // Its own.
    const std::unique_ptr<PlaceablesOnTrack> placeables;
    const std::unique_ptr<Clearing> clearing;
    const std::unique_ptr<Interludes> interludes;
    std::unique_ptr<WorldStreamingController> worldStreamingController;
    std::unique_ptr<RunnerTutorialsController> runnerTutorialsController;
    std::unique_ptr<RunnerSpecialEventController> runnerSpecialEventController;
    // Of the run, and of its active character.
    std::shared_ptr<RunnerStateData> runnerStateData; // none before the first run
    Engine::Ref<WorldData> startWorld;
    Engine::Ref<VqCharacterController> characterController;
    Engine::Ref<SuperpowerController> superpowerController;

    // Level blocks form a chain: each is the first child of the one before it.
    Engine::Ref<LevelBlockBehaviour> activeLevelBlockBehaviour; // the player is on it
    Engine::Ref<LevelBlockBehaviour> currentSpawningLevelBlockBehaviour;
    Engine::Ref<LevelBlockBehaviour> lastGeneratedLevelBlockBehaviour;
    NonReallocatingList<Engine::Ref<LevelBlockBehaviour>> levelBlockBehavioursReadyForDeletion{5};
    Engine::Vector3 positionOffset{0, 0, 0}; // where the first block is placed
    float levelBlockRemoveDistance = NormalLevelBlockDespawnDistance;
    int lastCheckpointLevelBlockIndex = 0;
    int lastLoadedLevelBlockIndex = 0;

    bool paused = false;
    bool crashInProgress = false;
    bool isInBenchmarkMode = false;
    bool isIntroTransition = false; // the landing plays, and the run state ignores all actions
    bool isBossFightEndTransition = false;
    bool dontSpawnCollidables = false;
    bool canDropGadgetPod = true;
    bool inGadgetStage = false;
    GadgetType currentGadget = GadgetType::None;
    Engine::Ref<WorldData> currentGadgetWorld;

    Engine::CallbackList<> onCleanUp; // the run has ended
    Engine::CallbackList<> onSelectedCharacterChanged;

    // Lifecycle.cpp: set-up, start, pause and end.
    /// Once, when the scene is loaded. The managers are those of `gameStateManager`.
    void Init(UniverseData& universe);
    void OnEnter();
    void OnExit();
    void StartRun(Engine::Vector3 startPosition, std::shared_ptr<RunnerStateData> data, StartOptions options);
    void Pause();
    /// The clock goes on at half speed and eases back to normal.
    void Resume(float timeScaling);
    void EndRun();
    /// For an action without which the run can't go on. The states take one action in a frame, and none in a frame in
    /// which they change; one that they refuse is fired again in the following frames.
    void FireUntilTaken(GameAction action);
    /// Fires the action `GameOver`.
    void FinishRun();
    void ResetCharacterToStartPosition(bool resetRaceStart);
    void AddToCoinBalanceAndUpdateUI(int amount);
    void AddToRaccoonBalanceAndUpdateUI(int amount);
    void AddToSeasonalTokensBalanceAndUpdateUI(int amount);
    /// Draws anew each time: true in 26 of 100 cases, and never in a gadget stage, a boss fight or a tutorial.
    bool CanKnockRaccoonsIntoScreen() const;
    void SetCanKnockRaccoonsIntoScreen(bool value) { canKnockRaccoonsIntoScreen = value; }

    // Character.cpp: the active character, and what its animation events set off.
    /// Throws without an instance.
    void SetSelectedCharacter(CharacterInstance* instance);
    void OnEnableInput();
    void OnDisableInput();
    void OnSideHitVfx();
    void OnSmackVfx();
    void OnCocoSmack();
    void OnCheckpointHitVfx();
    void OnCheckpointEndVfx();
    void OnSuperjumpLandingBlastVfx() { OnLandingBlastVfx(); }
    void SetMusicState(MusicState state);
    void ShowIntroTrail();

    // Update.cpp: the frame, the shift to the origin, and the score.
    Engine::Vector3 PlayerPosition() const;
    void OnUpdate() override;
    void OnLateUpdate() override;
    /// Moves the player to z 0, and the whole world with them.
    void OffsetTo000();

    // Blocks.cpp: the chain of level blocks.
    /// Without a stage, world streaming chooses one.
    void LoadInitialWorldLevelBlock(StageData* stage);
    /// The active block, or the next one if that holds the position.
    LevelBlockBehaviour* GetLevelBlockBehaviorAtPosition(Engine::Vector3 position) const;
    /// Throws IndexError when the player has run past the last block.
    void SetPlayerAtNextLevelBlock();
    void RemoveAllLevelBlocks();
    /// An animated camera looks back, so what the player has passed stays longer.
    void SetIncreasedDespawnDistance(bool increased);

    // SaveMe.cpp: a crash, and going on after it.
    void OnCrash();
    void OnSaveMe(CrashMode crashMode);

    // Teleports.cpp: portals, head starts and gadget stages change the place behind a flash of white.
    bool IsTeleporting() const;
    void TriggerPortal(WorldData* nextWorld);
    void TeleportToNewWorld(WorldData* world, bool runStart, bool resetSpeed);
    void TeleportToNextWorldAndEndBossFight();
    void TeleportToPreviousWorldAndIncreaseSpeed();
    void TeleportToGadgetStage(GadgetStageData* gadgetStage);
    void SwitchEnvironmentConfig();

    // Rooftops.cpp
    void StartFadingSpecialHorizon();
    void PlayAdditionalRooftopSounds();

    // SetPieces.cpp: gadgets and the boss fight.
    bool CanSpawnGadgets() const;
    bool CanStartTutorial() const;
    void TryTriggerGadgetSelection(int launchedFromLane);
    void OnGadgetObtained(GadgetType gadget, GadgetType firstShown, const Engine::List<std::string>& displayed);
    void TryTriggerTeleportToGadgetStage();

    static void Register();

private:
    static constexpr float ObstacleDespawnDistanceDuringCameraAnimation = -20;
    static constexpr float LevelBlockDespawnDistanceDuringCameraAnimation = 20;
    static constexpr float NormalLevelBlockDespawnDistance = 5;

    void TakeManagers();
    void CleanupScene();
    void OnSpecialEventProgressUpdate(int progress, int amount);
    void SetStartWorld(WorldData* world);
    void CreatePools();
    void StartTrack();
    void SetFadesPaused(bool value);

    void OnShowUi();
    void CleanCharacterAnimationEvents();
    void SetCallbacks(bool activate);
    void OnLandingStart();
    void OnLandingEnd();
    void OnJumpDisable();
    void OnFloorFallVfx();
    void OnHitVfx();
    void OnRopeSlideStartVfx();
    void OnRopeSlideEndVfx();
    void OnWaterSplash();
    void OnCheckpointChargeVfx();
    void OnSaveMeChargeVfx();
    void OnEventEndVfx();
    void OnLandingBlastVfx();

    void UpdateRunner();
    void CalculateScore(float distance);

    void SetActiveLevelBlockBehaviour(LevelBlockBehaviour* block);
    /// `None` when the next block is no checkpoint. There is one decision for each block index.
    LevelBlockData::Types TryGetCheckpointType(StageData& stage);
    LevelBlockBehaviour* GenerateNewLevelBlock(LevelBlockBehaviour* previous, StageData* stage);
    void GenerateLevelBlocksToZPosition(float z);
    void CheckAndDeleteUnusedLevelBlocks();
    void TryToSpawnLevelBlockPlaceables(float viewDistance);

    void SwitchWorld(WorldData* world, bool runStart, bool resetSpeed, int speed);
    int GetSpeedAfterIncrease(int speed) const;
    void LeaveTrack();

    /// Returns false if there is no such gadget, and the run goes on without.
    bool TryStartGadget(GadgetType gadget, GadgetType firstShown, const Engine::List<std::string>& displayed);
    void OnGadgetStageEnd();
    void ResetGadgets();
    void InitBossFightController(RunnerStateData& data, bool fromIntroStory);

    Engine::Vector3 previousWorldSpacePosition{0, 0, 0};
    float accumulatedDistance = 0; // not yet turned into score
    bool wasInputPausedAtRun = false;
    bool canKnockRaccoonsIntoScreen = true;
    std::optional<GameAction> refusedAction;
};

}
