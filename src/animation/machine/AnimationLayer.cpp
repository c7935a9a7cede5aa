#include "animation/machine/AnimationLayer.h"

#include "animation/AnimationStateMachine.h"
#include "animation/clips/AnimationManager.h"
#include "core/util/StaticRandom.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/maths/Maths.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora::Animation {

using namespace Engine;

namespace {

constexpr int BankSize = AnimationStateMachine::MaxAnimationsPerLayer;
constexpr float CutTime = AnimationStateMachine::AdditiveCutTime;

/// Keeps a flag raised to the end of the scope, also when a handler throws.
class RaisedFlag {
public:
    explicit RaisedFlag(bool& flag) : flag(flag) { flag = true; }
    ~RaisedFlag() { flag = false; }

private:
    bool& flag;
};

}

int Layer::FindStateIndex(std::string_view stateName) const {
    return AnimationStateMachine::FindBaseIndex(stateName, states);
}

void Layer::Initialize(AnimationStateMachine& owner, int index) {
    machine = &owner;
    layerIndex = index;
    const auto parameter = [&](int at) { return at < 0 ? nullptr : &owner.parameters[at]; };
    for (State& state : states) {
        state.parameterX = parameter(state.parameterXIndex);
        state.parameterY = parameter(state.parameterYIndex);
        state.parameterIndex = parameter(state.parameterIndexIndex);
    }
    previousActiveAnimations.reserve(BankSize);
    currentActiveAnimations.reserve(BankSize);
    transitions.reserve(MaxIterationCount);
}

Parameter& Layer::TimeParameter() const { return machine->parameters[layerIndex]; }

void Layer::Reset() {
    if (inReset || !machine) return;
    RaisedFlag resetting(inReset);
    LeaveCurrentState();
    ++changes;
    normalizedTime = 0;
    previousState = currentState = nullptr;
    previousStateIndex = currentStateIndex = -1;
    animationIndex = 0;
    StopClips();
    transitions.clear();
}

void Layer::StopClips() {
    StopAnimationStates(previousActiveAnimations);
    StopAnimationStates(currentActiveAnimations);
}

void Layer::Update(float deltaTime) {
    if (!enabled) return Reset();
    if (defaultStateIndex < 0) throw InvalidOperationError("Default state is null!");

    const bool isPaused = currentState && !machine->updateIfPaused && deltaTime <= 0;
    const bool hasChanged = !isPaused && TakeTransitions();
    const float stateDeltaTime = hasChanged ? 0 : deltaTime;
    if (!currentState) return;
    if (currentState->switch_) {
        TimeParameter().valueFloat += stateDeltaTime;
    } else {
        if (previousState) previousState->UpdateBlendTree(previousActiveAnimations, previousNormalizedSpeed, weight);
        currentState->UpdateBlendTree(currentActiveAnimations, currentNormalizedSpeed, weight);
        const unsigned before = changes;
        UpdateCurrentState(stateDeltaTime, deltaTime);
        if (previousState && changes == before) UpdatePreviousState(stateDeltaTime);
    }
    for (const ActiveAnimations* clips : {&previousActiveAnimations, &currentActiveAnimations})
        for (const ActiveAnimation& clip : *clips)
            if (clip.animationClipInfo) clip.animationClipInfo->SetUsed();
}

void Layer::PostUpdate() {
    for (const Transition* transition : transitions) transition->ResetTriggers(machine->parameters);
    transitions.clear();
}

// Transitions ---------------------------------------------------------------------------------------------------------

bool Layer::TakeTransitions() {
    RaisedFlag changing(inTransition);
    int taken = 0;
    while (const Transition* transition = machine->CanPlay() ? FindTransition(taken == 0) : nullptr) {
        OnTransition(*transition);
        if (++taken == MaxIterationCount) throw InvalidOperationError("Infinite loop!");
    }
    return taken > 0;
}

const Transition* Layer::FindTransition(bool fromAnyState) {
    if (currentState && !currentState->switch_ && currentTransition && currentTransition->atomic) return nullptr;
    if (const Transition* found = fromAnyState ? states[0].CheckStateTransitions(machine->parameters) : nullptr)
        return found;
    if (currentState) return currentState->CheckStateTransitions(machine->parameters);
    initialTransition.destinationStateIndex = defaultStateIndex;
    return &initialTransition;
}

void Layer::OnTransition(const Transition& transition) {
    const Receivers& receivers = machine->callbackComponents;
    const unsigned before = changes;
    machine->callbacks.onPreStateChangeEvent(layerIndex, currentStateIndex, transition.destinationStateIndex);
    TimeParameter().valueFloat = 0;
    LeaveCurrentState();
    if (changes != before) return;
    const float weightBefore = currentStateWeight;
    BeginCrossFade(transition);

    State& destination = states[transition.destinationStateIndex];
    const unsigned entered = ++changes;
    currentState = &destination;
    currentStateIndex = transition.destinationStateIndex;
    currentNormalizedTime = destination.playRange.x;
    InvokeEvents(destination.enterEvents, receivers);
    InvokeEvents(transition.prePlayEvents, receivers);
    if (changes != entered) return;
    if (!destination.switch_) {
        currentStateWeight = transitionSpeed > 0 ? 1 - weightBefore : 1;
        if (transitionSpeed <= 0) StopAnimationStates(previousActiveAnimations);
        StopAnimationStates(currentActiveAnimations);
        const bool plays = Play(destination, true);
        if (changes != entered) return;
        if (plays) animationIndex = 1 - animationIndex;
    }
    InvokeEvents(transition.postPlayEvents, receivers);
    if (changes != entered) return;
    transitions.push_back(&transition);
    machine->callbacks.onPostStateChangeEvent(layerIndex, previousStateIndex, currentStateIndex);
}

void Layer::LeaveCurrentState() {
    const State* state = currentState; // a clip's event may reset the layer
    if (leaving || !state) return;
    RaisedFlag isLeaving(leaving);
    // In a switch state the list holds the clips of a state that was left before.
    for (size_t i = 0; !state->switch_ && i < currentActiveAnimations.size(); ++i)
        if (const AnimationClipEvent* events = currentActiveAnimations[i].Events())
            events->OnExit(machine->callbackComponents);
    InvokeEvents(state->exitEvents, machine->callbackComponents);
}

void Layer::BeginCrossFade(const Transition& transition) {
    loopCount = 0;
    if (!currentState) {
        transitionSpeed = 0;
        return;
    }
    if (!currentState->switch_) {
        previousActiveAnimations.swap(currentActiveAnimations);
        previousNormalizedTime = std::exchange(currentNormalizedTime, 0.0f);
        previousNormalizedSpeed = std::exchange(currentNormalizedSpeed, 0.0f);
        maxPreviousStateWeight = std::exchange(maxCurrentStateWeight, 0.0f);
        previousState = currentState;
        previousStateIndex = currentStateIndex;
    } else if (currentTransition && currentTransition->duration >= transition.duration) {
        return; // the way through a switch state takes the longer of its two cross-fades
    }
    currentTransition = &transition;
    transitionSpeed = transition.duration > 0 ? 1 / transition.duration : 0;
}

// Time and weights ----------------------------------------------------------------------------------------------------

void Layer::UpdateCurrentState(float deltaTime, float realDeltaTime) {
    State& state = *currentState;
    const float fadeSpeed = speed * transitionSpeed;
    currentStateWeight = fadeSpeed > 0 ? std::min(currentStateWeight + fadeSpeed * realDeltaTime, 1.0f) : 1;
    const Curve* curve = currentTransition ? currentTransition->animationCurve.get() : nullptr;
    maxCurrentStateWeight = curve ? curve->Evaluate(currentStateWeight) : currentStateWeight;
    if (maxCurrentStateWeight >= 1) currentTransition = nullptr;
    if (currentTransition && !currentTransition->updateTime) deltaTime = 0;

    if (currentActiveAnimations.empty()) {
        TimeParameter().valueFloat += deltaTime;
        return;
    }
    const unsigned before = changes;
    UpdateAnimationTime(state, currentNormalizedSpeed * state.speed * speed * deltaTime, true);
    if (changes != before) return;
    float& time = TimeParameter().valueFloat;
    time = state.timeInSeconds ? time + deltaTime : currentNormalizedTime + static_cast<float>(loopCount);
    for (const ActiveAnimation& clip : currentActiveAnimations)
        clip.SetWeight(clip.Weight() * maxCurrentStateWeight * state.weight);
}

void Layer::UpdatePreviousState(float deltaTime) {
    State& state = *previousState;
    UpdateAnimationTime(state, previousNormalizedSpeed * state.speed * speed * deltaTime, false);
    const float share = (1 - maxCurrentStateWeight) * maxPreviousStateWeight;
    for (const ActiveAnimation& clip : previousActiveAnimations) clip.SetWeight(clip.Weight() * share * state.weight);
    if (share > 0.000001f) return;
    StopAnimationStates(previousActiveAnimations);
    previousNormalizedTime = previousNormalizedSpeed = maxPreviousStateWeight = 0;
    previousState = nullptr;
}

void Layer::UpdateAnimationTime(State& state, float step, bool isCurrent) {
    float& time = isCurrent ? currentNormalizedTime : previousNormalizedTime;
    const ActiveAnimations& clips = isCurrent ? currentActiveAnimations : previousActiveAnimations;
    if (state.useNormalizedTime && isCurrent) time = normalizedTime;
    float from = time;
    bool looped = false;
    if (!state.useNormalizedTime) {
        const float length = additive && clips.size() == 1 ? clips[0].Length() : 0;
        time += length > CutTime ? step * length / (length - CutTime) : step;
        if (!state.loop) time = std::min(time, state.playRange.y);
        looped = state.loop && time >= state.loopRange.y;
    }
    if (looped) {
        const float round = state.loopRange.y - state.loopRange.x;
        time = round > 0 ? time - round : state.loopRange.x;
        if (isCurrent) ++loopCount;
        if (isCurrent && state.restartOnLoopEnd) RestartCurrentClips();
    }

    float to = time;
    if (state.timeAnimationCurve) {
        from = state.timeAnimationCurve->Evaluate(from);
        to = state.timeAnimationCurve->Evaluate(to);
    }
    for (const ActiveAnimation& clip : clips) {
        if (!clip.animationState) continue;
        clip.animationState->SetNormalisedTime(ShownTime(to, clip));
        if (looped && additive) time = std::max(time, ShownTime(to, clip));
    }
    if (isCurrent) InvokeClipEvents(state, from, to, looped);
}

/// An additive clip starts with the pose that it is measured against, which is never shown.
float Layer::ShownTime(float time, const ActiveAnimation& clip) const {
    if (!additive || clip.Length() <= 0) return time;
    const float lead = CutTime / clip.Length();
    return lead + (1 - lead) * time;
}

void Layer::RestartCurrentClips() {
    const float lengthBefore = currentActiveAnimations[0].Length();
    const float weightBefore = currentActiveAnimations[0].Weight();
    StopAnimationStates(currentActiveAnimations);
    // Back into its own bank: the other one may hold the state that fades out.
    animationIndex = 1 - animationIndex;
    const bool plays = Play(*currentState, false);
    animationIndex = 1 - animationIndex;
    if (!plays || currentActiveAnimations.empty()) return;
    const float length = currentActiveAnimations[0].Length();
    if (length > 0) currentNormalizedTime *= lengthBefore / length;
    for (const ActiveAnimation& clip : currentActiveAnimations) clip.SetWeight(weightBefore);
}

void Layer::InvokeClipEvents(const State& state, float from, float to, bool looped) {
    const unsigned before = changes;
    const float earliest = additive ? CutTime + 0.000001f : 0;
    const Receivers& receivers = machine->callbackComponents;
    for (size_t i = 0; changes == before && i < currentActiveAnimations.size(); ++i) {
        const ActiveAnimation clip = currentActiveAnimations[i];
        const float length = clip.Length();
        const float start = ShownTime(from, clip) * length, end = ShownTime(to, clip) * length;
        const auto invoke = [&](const AnimationEvents& events) {
            if (looped) InvokeEventsBetween(events, start, length, earliest, receivers);
            InvokeEventsBetween(events, looped ? 0 : start, end, earliest, receivers);
        };
        if (i == 0) invoke(state.clipEvents);
        if (const AnimationClipEvent* own = clip.Events()) invoke(own->events);
    }
}

// Clips ---------------------------------------------------------------------------------------------------------------

bool Layer::Play(State& state, bool callOnEnter) {
    const int set = machine->currentAnimationSetIndex;
    if (state.blendTreePoints.empty() || !state.blendTreePoints[0].IsValid(set)) return false;
    const bool isChosen = state.parameterIndex && state.parameterIndex->valueInt >= 0;
    const int variant = isChosen ? state.parameterIndex->valueInt : StaticRandom::Next(100);
    const unsigned before = changes;
    for (int i = 0; changes == before && machine->CanPlay() && i < state.blendTreePoints.Count(); ++i) {
        BlendTreePoint& point = state.blendTreePoints[i];
        ClipInfo* clip = point.GetClipInfo(set, variant);
        if (!clip || clip->animationClipReference.empty()) clip = point.GetClipInfo(0, variant);
        const int clipLayer = (2 * layerIndex + animationIndex) * BankSize + i;
        currentActiveAnimations.push_back(clip ? PlayClip(state, *clip, clipLayer) : ActiveAnimation());
        const AnimationClipEvent* events = currentActiveAnimations.back().Events();
        if (clip) machine->callbacks.onPlayEvent(*clip);
        if (callOnEnter && events && changes == before) events->OnEnter(machine->callbackComponents);
    }
    return true;
}

ActiveAnimation Layer::PlayClip(const State& state, ClipInfo& clipInfo, int clipLayer) {
    const std::string& path = clipInfo.animationClipReference;
    AnimationClipInfo* info = machine->callbacks.LoadAnimationClipInfo(path, state.priority);
    clipInfo.animationClipInfo = info;
    if (!info) throw Error(Format("PlayClip AnimationClipInfo {0} for state {1}", path, state.name));
    if (info->WasDropped()) info->LoadFromResources();
    if (!info->AnimationClip())
        throw Error(Format("PlayClip AnimationClipInfo.AnimationClip {0} for state {1}", path, state.name));

    ActiveAnimation active;
    active.animationClipInfo = info;
    ClipState* playing = &FindOrAddClipState(*info, info->name);
    if (playing->enabled) {
        active.animationClipInstance = &AnimationManager::PopAnimationClipInstance(*info);
        playing = &FindOrAddClipState(*info, active.animationClipInstance->clipName);
    }
    // The player may have been playing something by itself, or for another machine.
    for (const auto& other : machine->targetAnimation->States())
        if (other->layer == clipLayer) other->enabled = false;
    playing->SetMasks(masks);
    playing->additive = additive;
    playing->wrap = Clip::Wrap::Hold;
    playing->layer = clipLayer;
    playing->time = 0;
    playing->speed = 0; // the layer sets the time
    playing->weight = 0;
    playing->enabled = true;
    active.animationState = playing;
    return active;
}

/// Clips stay with the player when they stop, so that starting them again costs nothing.
ClipState& Layer::FindOrAddClipState(const AnimationClipInfo& info, const std::string& stateName) const {
    ClipPlayer& player = *machine->targetAnimation;
    ClipState* known = player.Find(stateName);
    return known && known->GetClip() == info.AnimationClip() ? *known : player.Add(*info.AnimationClip(), stateName);
}

void Layer::StopAnimationStates(ActiveAnimations& clips) {
    for (const ActiveAnimation& clip : clips) {
        if (clip.animationState) clip.animationState->enabled = false;
        if (clip.animationClipInstance) AnimationManager::PushAnimationClipInstance(*clip.animationClipInstance);
    }
    clips.clear();
}

void Layer::BindToTarget() {
    ClipPlayer& player = *machine->targetAnimation;
    masks.clear();
    for (const MixTransform& mix : mixTransforms)
        if (Transform* bone = player.GetTransform().FindDeep(mix.transformName))
            masks.emplace_back(bone, mix.recursive);

    const int set = machine->currentAnimationSetIndex;
    for (State& state : states) {
        const int chosen = state.parameterIndex ? state.parameterIndex->valueInt : -1;
        for (BlendTreePoint& point : state.blendTreePoints)
            for (const ClipInfo& clip : point.animationSetClipInfos[set].clipInfos) {
                if (chosen >= 0 && &clip != point.GetClipInfo(set, chosen)) continue;
                const AnimationClipInfo* info = AnimationManager::FindAnimationClipInfo(clip.animationClipReference);
                if (!info || !info->AnimationClip()) continue;
                ClipState& prepared = FindOrAddClipState(*info, info->name);
                if (!prepared.enabled) prepared.SetMasks(masks);
                player.Bind(prepared);
            }
    }
}

}
