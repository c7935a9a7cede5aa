#pragma once

#include <optional>

#include "core/helpers/CountdownTimer.h"
#include "engine/objects/Component.h"
#include "run/setpieces/boss/BossFightAnimationAction.h"
#include "run/setpieces/boss/BossFightPersistentState.h"
#include "run/setpieces/boss/InkFigures.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class BossAnimationEvents;
class BossCharacterManager;
class BossData;
class BossFightBackground;
class BossFightScene;
class BossQTEUIController;
class BossShipController;
class BuilderStateLogic;
class CharacterInstance;
class GameAudioEventManager;
class RunnerController;

/// The boss in a run. In a fight it flies ahead and throws obstacles, until a trigger on the track starts the attack
/// ("QTE"), in which the player taps against a countdown. In any other run it flies past once. See docs/boss.md.
///
/// The run and the saved health are in BossFightController.cpp, the attack in BossFightAttack.cpp, and what follows a
/// win in BossFightEndings.cpp.
class BossFightController : public Engine::Component {
public:
    static constexpr const char* SaveStatePrefsKey = "BossFightState";

    enum class State : int {
        None,
        Flyby,
        RunnerNormal,         // it flies ahead and throws
        RunnerStartQTE,       // it fires the shot that leads into the attack
        QTEIntroTransition,   // the tap scene opens
        QTEIdle,              // taps count
        QTEHit,               // a hit plays; taps still count
        QTEWaitForTransition, // a stage was finished during a hit
        QTEPartTransition,    // the hero moves on to the next stage
        QTEBossDeath,
        QTEExpired,
        RunnerBossCrash, // the ship crashes on the way to the portal
        Outro,           // the next world's boss flies off
        End
    };

    // Authored. Times are seconds.
    Engine::Ref<BossFightScene> bossFightScenePrefab;
    Engine::Ref<InkFigures> inkFiguresPrefab;
    float introDelay = 2;
    float flybyDelay = 1;
    float landingAfterQTEAnimationDuration = 1.66f;
    float landingAfterQTEBlendDuration = 0.2f;

    bool isQTESceneEnabled = false; // the tap scene is shown, and the run stands still

    // The run calls these.
    void Init(RunnerController& runner, BuilderStateLogic& builder, BossCharacterManager& characters,
              GameAudioEventManager& audio, int world, BossData& currentWorldBoss, bool isBossFight,
              bool isSpecialEvent, BossData* nextWorldBoss);
    /// With `oneRun` the boss starts at full health, whatever an earlier run has left of it.
    void StartRun(bool oneRun);
    /// In the running lesson it waits, unseen, until it brings the raccoons.
    void StartFlyby(bool fromIntroStory, bool isRunningLesson);
    /// The tutorial's raccoons come in.
    void PlayIntroSpawnAnimation();
    bool NeedsUpdate() const { return currentState != State::None; }
    void OnUpdate(float deltaTime);
    void OnLateUpdate();
    void OffsetTo000(Engine::Vector3 offset);
    void Pause();
    void Resume();
    /// The run has gone through the portal behind a beaten boss.
    void PlayOutro(Engine::Vector3 position);
    void EndRun();
    void EndFlyby() { CleanupScene(); }
    void CleanupScene();

    // Things on the track call these.
    bool CanShoot() const { return currentState == State::RunnerNormal; }
    void Shoot();
    bool CanTransitionToQTE() const { return currentState == State::RunnerNormal; }
    void StartQTE();

    // The interlude of that name calls these.
    void OpenTapScene();
    void CloseTapScene();

    State CurrentState() const { return currentState; }
    BossFightAnimationStage CurrentStage() const { return currentStage; }
    bool IsQTEInProgress() const { return isQTESceneEnabled; }
    float GetBossDistance() const;

    void WhenAppPaused(bool paused) override;
    void WhenAppQuits() override { SaveBossHealth(); }

    static void Register();

private:
    using Action = BossFightAnimationAction;
    using Stage = BossFightAnimationStage;
    using Step = void (BossFightController::*)();
    struct StageHealth {
        Stage stage;
        float percent; // of that stage's health
    };

    BossShipController& Ship() const;
    BossAnimationEvents& ShipEvents() const;
    BossAnimationEvents& HeroEvents() const;
    CharacterInstance& Hero() const;
    BossQTEUIController& Panel() const;

    void InitFight();
    void SetPowerItem();
    Engine::Routine AppearAfter(float seconds, Action action);
    void StartAnimatingBoss(Action action);
    void HideBoss();
    void TriggerCleanUp() { hubEndCleanUpTrigger = true; }
    void UpdateMovement(float deltaTime);
    void SetBossPositionInFrontOfCharacter(Engine::Vector3 position);
    StageHealth CalculateStageHealth() const;
    void SetBossStage(Stage stage);
    void UpdateShipVFX();
    void BeginHealth(bool oneRun);
    void LoadSaveData(bool oneRun);
    void SaveBossHealth();
    void DeleteBossSavedHealth();
    void ReportQTE(bool won);
    void OnBossFightExit();

    /// A clip event's callback that covers the picture with rays, and takes the step at the peak.
    Engine::Callback<> DipToWhiteThen(Step step, InkFigures::Cut cut);
    void ShowInkFigures(InkFigures::Cut cut);
    void OnBlankScreen();
    void RunnerToQTEBlankScreen();
    void ShowTapScene(bool show);
    void EnableOwnAnimation(bool enable);
    void HideRoadTransitionBackground();
    void OnQTEIdleStateReached(Stage stage);
    void EnableTapAttacks(bool value);
    void OnTapAttack();
    void DamageBoss();
    void PlayHitAnimation();
    void TransitionToStage(Stage stage);
    void FailQTE();
    void OnQTEExpiredFadeToRunnerBlankScreen();

    void FinishBoss();
    void FinishBossNormal();
    void FinishBossWithBox();
    void FinishBossSpecialEvent();
    void OnSpecialEventBossBeaten();
    void MeetNextMissionBoss();
    void FinishWorldBoss(bool unlockCharacter);
    void OnWorldFinish(int nextWorld);
    void UnlockCharacter();
    void GivePowerItemTo(const CharacterInstance& character);
    void OnCageOpenToTransformationBlankScreen();
    void ChangeMainCharacterToNext();
    void SwapCharacters();
    void OnTransformationToBossCrashBlankScreen();
    void PlayBossCrashAnimation();
    void OnEndStateReached();

    Engine::Ref<RunnerController> runnerController;
    Engine::Wired<BuilderStateLogic> builderProgress;
    Engine::Ref<BossCharacterManager> bossCharacterManager;
    Engine::Ref<GameAudioEventManager> gameAudioEventManager;
    Engine::Ref<BossData> bossData, nextWorldBossData;
    int worldIndex = 0;
    bool isSpecialEventRun = false;
    bool hasCaptive = false; // four stages, and a friend to free

    Engine::Ref<BossFightScene> scene;
    Engine::Ref<InkFigures> inkFigures;
    Engine::Ref<Engine::ClipPlayer> environment;
    Engine::Ref<BossFightBackground> animatedBackground;
    Engine::Ref<Engine::SceneObject> powerItem;

    State currentState = State::None;
    Stage currentStage = Stage::Engine1;
    CountdownTimer qteTimer{nullptr};
    Engine::RoutineHandle appearing;
    Step blankScreenStep = nullptr;
    bool isBlankScreenDue = false; // the peak came during a pause
    bool hubEndCleanUpTrigger = false;
    float bossFightDuration = 0;
    float bossFightQTEDuration = 0; // idle seconds of this attack

    std::optional<BossFightPersistentState> bossFightSaveState;             // only during a fight
    BossFightPersistentState::BossPersistentState* bossSaveState = nullptr; // its entry, until the boss is beaten
};

}
