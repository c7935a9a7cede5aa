#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BossCharacterManager;
class BossData;
enum class BossBuilderLoopAnimation : int;
enum class BossFightAnimationAction : int;

/// How often the boss shows himself, and how he waits.
struct BossAnimationsConfig {
    float farAnimationInterval = 7; // seconds between two chances of a fly-by
    float farAnimationInitialChance = 0.7f;
    float farAnimationChance = 0.3f;
    // Weights.
    float closeLoop1Chance = 1;
    float closeLoop2Chance = 1;
    float closeAction1Chance = 0.1f;

    BossBuilderLoopAnimation PickRandomHUBAnimation() const;
    BossBuilderLoopAnimation PickRandomBuilderAnimation() const;
};

/// The current world's boss outside a run: he greets, flies by in the distance, and comes close when the fight is due.
/// The end of an animation is raised in BuilderEvents, also when there is no boss to play it.
class HubBuilderBossLogic : public Engine::Component {
public:
    /// Knows where the boss may stand. Whoever implements it is an Engine::Object too.
    class IBossAnimationCRMSource {
    public:
        virtual Engine::Transform* GetFarAnimationCRM(int farIndex) = 0;
        virtual Engine::Transform* GetRoot() = 0;

    protected:
        virtual ~IBossAnimationCRMSource() = default;
    };

    enum class LoopModeType : int { Builder, Hub };
    enum class State : int {
        NotSpawned,
        Spawned, // and hidden
        Welcome,
        ShouldCheckFarAnimation, // waits for the next chance of a fly-by
        WaitToPlayFarAnimation,  // the next frame hides him and begins that wait
        Far,
        CloseIntro,
        CloseLoop,
        CloseOutro,
        DisableAfterAnimation, // the next frame hides him
        ShouldCallCloseOutroCallbackNextFrame,
        IntroStoryWelcomeRunner
    };

    BossAnimationsConfig animationsConfig;
    Engine::Ref<Engine::Transform> follower; // carries the figure, and keeps to the anchor's place and size
    /// A child of the follower. His clips begin at their anchor, so in the builder this lifts him over the island.
    Engine::Ref<Engine::Transform> builderAnchor;
    LoopModeType loopMode = LoopModeType::Builder;

    void Init(BossCharacterManager& manager) { bossCharacterManager = &manager; }
    /// None is allowed, and a source that is destroyed counts as none.
    void SetCRMSource(IBossAnimationCRMSource* source);
    void OnUpdate();

    State CurrentState() const { return currentState; }
    bool IsInClosePosition() const { return currentState == State::CloseIntro || currentState == State::CloseLoop; }
    bool IsPlayingOutroAnimation() const;

    /// He is hidden afterwards. Without data it logs an error and changes nothing.
    void TrySpawnBoss(const BossData* data, int worldIndex, bool forBuilder, bool allBossesDefeated);
    void TryDespawnBoss();
    void HideBoss();

    void PlayWelcomeAnimation(bool onHub);
    void PlayCloseIntroAnimation();
    /// Goes on with one loop after another.
    void PlayRandomCloseLoopAnimation();
    void PlayCloseOutroAnimation();
    void PlayFarAnimationsFromTimeToTime(bool firstEnter);
    void PlayFarAnimation();
    void StopPlayingFarAnimationsFromTimeToTime();
    void WaitToPlayFarAnimation();
    void DisableAfterAnimation();
    void PlayAnimation(BossFightAnimationAction action);

    static void Register();

private:
    bool IsSpawned() const { return bossData; }
    IBossAnimationCRMSource* CRMSource() const;
    Engine::Transform* RootAnchor() const;
    Engine::Transform* FarAnchor(int farIndex) const;
    void AnchorAt(Engine::Transform* transform, bool close);
    void FollowAnchor();
    void ShowAt(Engine::Transform* transform, bool close, bool withBuilderMaterials);
    void Play(BossFightAnimationAction action, State state, void (HubBuilderBossLogic::*onEnd)());

    void OnWelcomeAnimationFinished();
    void OnHUBIntroAnimationFinished();
    void OnBossCloseIntroAnimationFinished();
    void OnBossCloseOutroAnimationFinished();
    void OnFarAnimationFinished();

    Engine::Wired<BossCharacterManager> bossCharacterManager;
    Engine::Ref<const BossData> bossData; // of the one that is spawned
    Engine::Ref<Engine::Object> crmSource;
    Engine::Ref<Engine::Transform> anchor;
    State currentState = State::NotSpawned;
    double timeToCheckFarAnimation = 0;
};

}
