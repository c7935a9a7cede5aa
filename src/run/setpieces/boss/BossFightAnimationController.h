#pragma once

#include <array>

#include "characters/CharacterType.h"
#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"
#include "run/setpieces/boss/BossFightAnimationAction.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;
class BossAnimationEvents;

/// Moves one part of a boss's show through a state machine of its own: ship, raccoon, hero, captive or background.
/// The machine is made once and serves one model after another. A parameter that it lacks is skipped.
class BossFightAnimationController : public Engine::Component {
public:
    static constexpr const char* Tag = "BossFightAnimationController";
    /// In the order of the stages.
    static constexpr std::array IdleStates{"Engine1Idle", "Engine2Idle", "BossIdle", "CageIdle"};
    static constexpr const char* EndState = "End";

    Engine::Ref<AnimationStateMachine> animationStateMachinePrefab;
    std::string animationSet = "Default";

    Engine::CallbackList<BossFightAnimationStage> onQTEIdleStateReached;
    Engine::CallbackList<> onEndStateReached; // only raised while nobody listens for the idle states
    Engine::Ref<BossAnimationEvents> animationEvents;

    void OnAwake() { CreateASM(); }
    void CreateASM();
    /// Reads the clips now, which `Init` would have to. Each hero has clips of their own.
    void PreloadClips(CharacterType characterType) const;
    /// Has workers read them, so that `PreloadClips` takes a frame's time.
    void ReadClipsAhead(CharacterType characterType) const;
    void Init(Engine::ClipPlayer& animation, CharacterType characterType = CharacterType::None);
    void OnUpdate(float deltaTime);
    /// Runs the callbacks that clip events have queued.
    void OnUpdateEvents();
    /// Lets go of the model and of every callback.
    void Reset();

    bool IsInitedAndActive() const;
    float NormalizedTime() const;
    void SetNormalizedTime(float time);

    virtual void SetAction(BossFightAnimationAction action) { Set(Parameter::Action, static_cast<int>(action)); }
    void ResetTriggers() { Set(Parameter::Action, 0); }
    void SetStage(BossFightAnimationStage stage) { Set(Parameter::Stage, static_cast<int>(stage)); }
    void SetBuilderLoopAnimation(BossBuilderLoopAnimation loop) { Set(Parameter::BuilderLoop, static_cast<int>(loop)); }
    void SetBuilderFarAnimationIndex(int index) { Set(Parameter::BuilderFarIndex, index); }
    void SetSkipEscapeAnimation(bool skip) { Set(Parameter::SkipEscape, skip); }
    void SetSkipAttackAnimation(bool skip) { Set(Parameter::SkipAttacks, skip); }
    void SetCagedCharacterType(CharacterType type);
    void SetCagedCharacterType(BossFightCagedCharacterType type) { Set(Parameter::Caged, static_cast<int>(type)); }
    /// Logs an error and answers `Mirena` for one who is never caged.
    static BossFightCagedCharacterType ConvertCharacterTypeToCagedCharacterType(CharacterType type);

    static void Register();

private:
    enum class Parameter {
        Action,
        Stage,
        SkipEscape,
        SkipAttacks,
        Caged,
        BuilderLoop,
        BuilderFarIndex,
        CharacterIndex
    };
    static constexpr std::array ParameterNames{"Action",
                                               "BossStage",
                                               "SkipEscapeAnimation",
                                               "SkipAttackAnimations",
                                               "CagedCharacter",
                                               "BuilderLoopAnimation",
                                               "BuilderFarAnimationIndex",
                                               "CharacterIndex"};

    void Set(Parameter parameter, int value);
    void OnPostStateChangeEvent(int layer, int previousState, int newState);

    Engine::Ref<AnimationStateMachine> animationStateMachine;
    std::array<int, ParameterNames.size()> parameterIndices{};
    std::array<int, IdleStates.size()> idleStateIndices{};
    int stateEndIndex = -1;
    bool needsReset = false;
};

}
