/*
 * Runs the layers of an animation state machine and passes their progress on through callbacks. In
 * each frame the time step is smoothed and handed to CustomUpdate, which updates the layers in
 * order and only then lets all of them finish. Creation sets up the layers and binds them to the
 * clip player. Enabling starts from cleared parameters and states, disabling leaves the states,
 * and destruction stops the clips. Register makes the types known to the registry and to the JSON
 * reader.
 */
#include "animation/AnimationStateMachine.h"

#include "animation/clips/AnimationManager.h"
#include "animation/machine/StateMachineCheck.h"
#include "animation/machine/StateMachineReader.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

// A callback that is set replaces the manager entirely: its answer is returned even if it is null.
// Only the callback learns of the priority.
AnimationClipInfo*
AnimationStateMachineCallbacks::LoadAnimationClipInfo(const std::string& name,
                                                      Animation::State::PriorityEnum statePriority) const {
    constexpr float Timeout = 15;
    if (onLoadAnimationClipInfo) return onLoadAnimationClipInfo(name, statePriority);
    return AnimationManager::LoadFromResources(name, Timeout);
}

// Only the state's name may be unknown. The layer has to exist, so a -1 from FindLayerIndex must
// not be passed on.
int AnimationStateMachine::FindLayerStateIndex(int layerIndex, std::string_view name) const {
    return layers[layerIndex].FindStateIndex(name);
}

// Callers can keep the -1 of a parameter that wasn't found and write to it without a check. The
// getters make no such exception.
void AnimationStateMachine::SetIntParameter(int index, int value) {
    if (index != -1) parameters[index].valueInt = value;
}

void AnimationStateMachine::SetFloatParameter(int index, float value) {
    if (index != -1) parameters[index].valueFloat = value;
}

// Clears both values, since either may carry the trigger.
void AnimationStateMachine::ResetTriggerParameter(int index) {
    SetFloatParameter(index, 0);
    SetIntParameter(index, 0);
}

const std::string& AnimationStateMachine::GetLayerStateName(int layerIndex, int index) const {
    return layers[layerIndex].states[index].name;
}

int AnimationStateMachine::GetLayerStateAttributeMask(int index) const {
    const State* state = layers[index].currentState;
    return state ? state->attributeMask : 0;
}

void AnimationStateMachine::GetLayerAnimationTime(int index, float& time, float& length) const {
    const Animation::ActiveAnimations& clips = layers[index].currentActiveAnimations;
    // Null both when no clip is active and when the clip state referred to is gone.
    const ClipState* first = clips.empty() ? nullptr : clips[0].animationState.Get();
    time = first ? first->time : 0;
    length = first ? first->Length() : 0;
}

void AnimationStateMachine::SetTargetAnimation(ClipPlayer* animation) {
    targetAnimation = animation;
    // Before WhenCreated the target is only stored, as the layers aren't initialised yet;
    // WhenCreated calls this again to bind them. A null target leaves the layers as they are.
    if (!animation || !isAwake) return;
    for (Layer& layer : layers) layer.BindToTarget();
}

// Listeners are told last, when parameters and layers are already cleared, so values they set here
// last into the next update.
void AnimationStateMachine::Reset() {
    for (int i = 0; i < parameters.Count(); ++i) ResetTriggerParameter(i);
    ResetLayers();
    callbacks.onResetEvent();
}

void AnimationStateMachine::ResetLayers() {
    for (Layer& layer : layers) layer.Reset();
}

bool AnimationStateMachine::CanPlay() const { return targetAnimation && GetObject().ActiveInTree(); }

void AnimationStateMachine::CustomUpdate(float deltaTime) {
    // A listener to a state change may call this again while a layer is halfway through. Such a
    // call returns before any event is raised.
    if (!CanPlay() || std::ranges::any_of(layers, &Layer::IsChangingState)) return;
    callbacks.onPreUpdateEvent();
    for (int i = 0; i < layers.Count(); ++i) {
        // Set before the event, so listeners can read which layer is meant. After the loop it
        // stays at the last layer.
        currentLayerIndex = i;
        callbacks.onPreUpdateLayerEvent(i);
        if (CanPlay()) layers[i].Update(speed * deltaTime); // an event may have changed that
        // Raised even if the layer was skipped, so each event before a layer has its counterpart.
        callbacks.onPostUpdateLayerEvent(i);
    }
    // Only now, so that every layer has seen the same triggers.
    for (Layer& layer : layers) layer.PostUpdate();
    callbacks.onPostUpdateEvent();
}

// The result is kept, so components added later hear nothing until this is called again.
void AnimationStateMachine::UpdateCallbackComponents() { callbackComponents = Animation::FindReceivers(*this); }

// The order matters: layers are initialised first, and `isAwake` must be true before
// SetTargetAnimation, which would otherwise return without binding them.
void AnimationStateMachine::WhenCreated() {
    for (int i = 0; i < layers.Count(); ++i) layers[i].Initialize(*this, i);
    isAwake = true;
    SetTargetAnimation(targetAnimation);
    UpdateCallbackComponents();
}

void AnimationStateMachine::WhenEnabled() {
    // Without a target, parameters set earlier keep their values.
    if (targetAnimation) Reset();
}

void AnimationStateMachine::EachFrame() {
    // Owners that call CustomUpdate themselves pass their own step, which isn't smoothed.
    if (!updateTime) return;
    const float step = Clock::FrameStep();
    // Fed even while smoothing is off, so its value is current when it is switched on.
    smoothDeltaTime.Update(step);
    // Smoothing can only shorten a step. With a smoothed 0.02, a hitch of 0.1 counts as 0.02,
    // while a step of 0.01 stays as it is.
    CustomUpdate(smoothDeltaTimeEnabled ? std::min(step, smoothDeltaTime.DeltaTime()) : step);
}

void AnimationStateMachine::WhenDisabled() {
    // Parameters stay readable while disabled; with a target, the next enabling clears them.
    if (targetAnimation) ResetLayers();
}

void AnimationStateMachine::WhenDestroyed() {
    // The clip player is only referred to and may outlive this component, so the clips started on
    // it are stopped here.
    for (Layer& layer : layers) layer.StopClips();
}

void AnimationStateMachine::Register() {
    using Animation::Transition;
    // Content is read from its short form. These fields are named so that the assets of events stay loaded.
    RecordClass<Transition>("AnimationTransition")
        .Field("prePlayEvents", &Transition::prePlayEvents)
        .Field("postPlayEvents", &Transition::postPlayEvents);
    RecordClass<State>("AnimationState")
        .Field("transitions", &State::transitions)
        .Field("enterEvents", &State::enterEvents)
        .Field("exitEvents", &State::exitEvents)
        .Field("clipEvents", &State::clipEvents);
    RecordClass<Layer>("AnimationLayer").Field("states", &Layer::states);
    RecordClass<Parameter>("AnimationParameter");
    RecordClass<AnimationSet>("AnimationSet");
    Enumeration<State::PriorityEnum>("AnimationPriority", {{"Low", State::PriorityEnum::Low},
                                                           {"Normal", State::PriorityEnum::Normal},
                                                           {"High", State::PriorityEnum::High}});
    Class<AnimationStateMachine, Component>("AnimationStateMachine")
        .Field("userDefinedCallbackComponents", &AnimationStateMachine::userDefinedCallbackComponents)
        .Field("layers", &AnimationStateMachine::layers)
        .Field("parameters", &AnimationStateMachine::parameters)
        .Field("animationSets", &AnimationStateMachine::animationSets)
        .Field("targetAnimation", &AnimationStateMachine::targetAnimation)
        .Field("speed", &AnimationStateMachine::speed)
        .Field("currentAnimationSetIndex", &AnimationStateMachine::currentAnimationSetIndex)
        .Field("smoothDeltaTimeEnabled", &AnimationStateMachine::smoothDeltaTimeEnabled)
        .Field("updateTime", &AnimationStateMachine::updateTime)
        .Field("updateIfPaused", &AnimationStateMachine::updateIfPaused);
    // The reader is filed under this exact type, which is what makes the cast below valid.
    Content::AddJsonReader(typeid(AnimationStateMachine), [](const Json& json, Object& object, FieldReader& reader) {
        Animation::ReadStateMachine(json, static_cast<AnimationStateMachine&>(object), reader);
    });
    Animation::AddStateMachineChecks();
}

}
