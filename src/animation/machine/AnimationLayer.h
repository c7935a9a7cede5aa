#pragma once

#include "animation/machine/AnimationState.h"

namespace Engine {
class Transform;
}

namespace Brenvik::Velmora {
class AnimationStateMachine;
}

namespace Brenvik::Velmora::Animation {

/// A bone that a layer moves. A layer without any moves them all.
struct MixTransform {
    std::string transformName;
    bool recursive = true;
};

/// States of which one is current while at most one other fades out. Normalized times count rounds of the clips.
/// The handlers of its events may reset the machine, switch it off or take its target away. A reset ends the transition
/// that raised the event.
class Layer : public Base {
public:
    static constexpr int MaxIterationCount = 10; // transitions in one update

    bool additive = false;
    float weight = 1, speed = 1;
    bool enabled = true;
    Engine::List<State> states; // the transitions of state 0 are tested first, whatever the current state
    int defaultStateIndex = -1;
    Engine::List<MixTransform> mixTransforms;

    State *previousState = nullptr, *currentState = nullptr;
    int previousStateIndex = 0, currentStateIndex = 0;
    float normalizedTime = 0; // given by code, for the states that use it
    float previousNormalizedTime = 0, currentNormalizedTime = 0;
    float currentStateWeight = 1; // how far the cross-fade is
    int loopCount = 0;
    ActiveAnimations previousActiveAnimations, currentActiveAnimations;

    int FindStateIndex(std::string_view stateName) const;

    /// Binds the layer to the machine that holds it at `index`.
    void Initialize(AnimationStateMachine& owner, int index);
    /// Throws if there is no default state, if transitions lead round in a circle, or if a clip is missing.
    void Update(float deltaTime);
    /// Clears the triggers of the transitions that the update took.
    void PostUpdate();
    void Reset();
    /// True while it takes transitions or is being reset. It must not be updated then.
    bool IsChangingState() const { return inTransition || inReset; }
    /// Stops the clips without any event.
    void StopClips();
    /// Finds its bones in the machine's target, and binds the cached clips of all states to them now, so that entering
    /// a state allocates nothing.
    void BindToTarget();

private:
    bool TakeTransitions();
    const Transition* FindTransition(bool fromAnyState);
    void OnTransition(const Transition& transition);
    void LeaveCurrentState();
    void BeginCrossFade(const Transition& transition);
    void UpdateCurrentState(float deltaTime, float realDeltaTime);
    void UpdatePreviousState(float deltaTime);
    void UpdateAnimationTime(State& state, float step, bool isCurrent);
    void RestartCurrentClips();
    void InvokeClipEvents(const State& state, float from, float to, bool looped);
    float ShownTime(float time, const ActiveAnimation& clip) const;
    Parameter& TimeParameter() const;

    bool Play(State& state, bool callOnEnter);
    ActiveAnimation PlayClip(const State& state, ClipInfo& clipInfo, int clipLayer);
    Engine::ClipState& FindOrAddClipState(const AnimationClipInfo& info, const std::string& stateName) const;
    static void StopAnimationStates(ActiveAnimations& clips);

    Engine::Wired<AnimationStateMachine> machine;
    int layerIndex = 0;
    std::vector<std::pair<Engine::Ref<Engine::Transform>, bool>> masks; // the mixing transforms that were found
    float previousNormalizedSpeed = 1, currentNormalizedSpeed = 1;
    float transitionSpeed = 1;
    float maxPreviousStateWeight = 0, maxCurrentStateWeight = 0; // after the transition's curve
    int animationIndex = 0; // which of two banks of the player's layers the next state plays in
    const Transition* currentTransition = nullptr;
    std::vector<const Transition*> transitions; // taken in this update
    Transition initialTransition;
    bool inReset = false, inTransition = false, leaving = false;
    unsigned changes = 0; // grows with every transition and reset
};

}
