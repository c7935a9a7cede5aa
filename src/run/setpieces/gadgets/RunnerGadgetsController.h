#pragma once

#include "characters/animation/HeroFollower.h"
#include "engine/objects/List.h"
#include "kinds/GadgetType.h"

namespace Brenvik::Velmora {

class BaseGadgetController;
class CharacterInstance;
class CharacterPathKinematics;
class JetpackBossController;
class LevelBlockData;
class RunnerController;

/// Leads a run through a gadget stage: the thief flies ahead along the blocks' movement nodes, the chase closes the
/// gap, the hero catches him and collects his box. What is special to a gadget is left to its stage controller. See
/// docs/gadgets.md.
class RunnerGadgetsController : public HeroFollower {
public:
    struct RunnerGadgetControllerDescriptor {
        GadgetType gadgetType = GadgetType::None;
        Engine::Ref<BaseGadgetController> gadgetController;
    };

    static constexpr float SpeedIncreasePerTick = 10; // what super speed adds in a second
    static constexpr float TopSpeed = 50;             // the most that it adds
    // How far ahead the thief keeps during his intro, and after it.
    static constexpr float IntroDistance = 27;
    static constexpr float MinimumChaseDistance = 40;

    Engine::Ref<JetpackBossController> jetpackBossController;
    Engine::List<RunnerGadgetControllerDescriptor> gadgetControllerDescriptors;

    /// Acts once.
    void Init(RunnerController& runner);
    /// Throws ArgumentError for a type without a descriptor.
    BaseGadgetController* GetGadgetControllerByType(GadgetType gadgetType) const;
    /// None outside a stage.
    BaseGadgetController* GetActiveGadget() const { return activeGadgetController; }
    JetpackBossController* GetJetpackBossController() const { return jetpackBossController; }
    /// Positive while the thief is ahead.
    float DistanceToPlayer() const;
    float BossMovementSpeed() const;

    // The steps of a stage, in their order.
    void PrepareGadget(CharacterInstance& character, GadgetType gadgetType);
    /// The first length fills the progress bar. Over the second the hero closes the gap to the thief.
    void SetGadgetStageLength(float chaseLength, float speedChaseLength);
    void OnWhiteScreenToGadgetStage();
    void OnChaseStart();
    void OnPortalEntered();
    void OnWhiteScreenFromGadgetStage();

    // At any time.
    void OnUpdate(float deltaTime) override;
    void OffsetTo000(Engine::Vector3 offset);
    void OnCrash();
    void OnSaveMe();
    void EndRun();

    // The hero's actions, for the gadget that is ridden.
    void TrySetAnimationAction(MainCharacterAnimationController::Action action) override;
    void TrySetHitAnimationAction(MainCharacterAnimationController::HitAction hitAction) override;
    void TrySetFightAction(MainCharacterAnimationController::FightAction fightAction) override;
    void TrySetAnimationInAir(bool enable) override;

    static void Register();

private:
    float PlayerZ() const;
    void Reset();
    void ListenToBlocks(bool listen);
    void OnLevelBlockSpawned(LevelBlockData* levelBlockData, Engine::Vector3 levelBlockPosition);
    void OnLevelBlockEntered(LevelBlockData* levelBlockData);

    void MoveBossRaccoon(float deltaTime);
    void UpdateProgress();
    void EnableSuperSpeed(bool enable);
    void OnFinalChaseStart();
    void OnCatchUpToBoss();
    void OnBoxCollect();

    void ListenToBoss(bool listen);
    void OnBossIntroEnd() { minDistance = MinimumChaseDistance; }
    void OnBossChaseEnd();
    void OnVFXCheckPointHit();
    void OnBossHitEnd();
    void OnBoxAvailableToCollect() { inBoxCollect = true; }
    void OnBossDefeatEnd() { hasBossFallen = true; }
    void RemoveFallenBoss();

    Engine::Ref<RunnerController> runnerController;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    // From `PrepareGadget` until the stage is left.
    Engine::Ref<BaseGadgetController> activeGadgetController;
    Engine::Ref<CharacterInstance> characterInstance;
    GadgetType currentGadgetType = GadgetType::None;

    bool inBossChase = false; // also during the final chase
    bool inFinalBossChase = false;
    bool inBoxCollect = false;
    bool bossDefeated = false;
    bool hasBossFallen = false; // he can't be hidden inside an event of his own state machine, so the update does it
    bool isSuperSpeed = false;
    float currentSpeedIncrease = 0;

    // The thief's flight, in world space.
    Engine::List<Engine::Vector3> bossMovementNodes;
    int currentBossMovementIndex = 0;
    Engine::Vector3 previousBossPosition{0}; // where the present leg began
    Engine::Vector3 portalPosition{0};
    bool moveBossBetweenNodes = false;
    float minDistance = 0;
    float speedChaseDistance = 0;

    // The progress bar.
    float chaseDistance = 0;
    float currentDistanceRan = 0;
    float previousWorldZPosition = 0;
};

}
