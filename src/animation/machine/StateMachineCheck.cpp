/*
 * Looks for mistakes in state machines: missing clips, timed events outside the part that is
 * played, and transitions that don't lead to the events code waits for. The registered check goes
 * through the layers and states by itself, while StateMachineCheck answers its caller's questions
 * about single parameters and events. Raises follows the transitions with LeadsTo, which asks
 * RaisesItself about the states it reaches. Findings go to the ContentCheck as mistakes.
 */
#include "animation/machine/StateMachineCheck.h"

#include <set>

#include "animation/AnimationStateMachine.h"
#include "animation/clips/AnimationClipInfo.h"
#include "engine/animation/Clip.h"
#include "engine/content/ContentCheck.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora::Animation {

using namespace Engine;

namespace {

// Being a set, it names a clip once even if several points, sets or variants share it.
std::set<std::string> ClipPathsOf(const State& state) {
    std::set<std::string> paths;
    for (const BlendTreePoint& point : state.blendTreePoints)
        for (const AnimationSetClipInfo& set : point.animationSetClipInfos)
            for (const ClipInfo& clip : set.clipInfos) paths.insert(clip.animationClipReference);
    return paths;
}

void CheckClipsOf(const State& state, ContentCheck& check) {
    const std::set<std::string> paths = ClipPathsOf(state);
    if (paths.empty() && !state.clipEvents.empty())
        check.Mistake(Format("state {0} has timed events and no clip", state.name));
    for (const std::string& path : paths) {
        const Clip* clip = AssetReference<Clip>(path).Load();
        if (!clip) return check.Mistake(Format("state {0}: there is no clip \"{1}\"", state.name, path));
        // With a time curve the state's time is no longer the clip's, so the range worked out
        // below wouldn't tell which events are reached.
        if (state.timeAnimationCurve) continue;
        // A loop counts as the whole clip, whatever its playRange. Otherwise a range of 0.25 to
        // 0.75 on a 2 s clip covers 0.5 s up to, but not including, 1.5 s.
        const float start = state.loop ? 0 : state.playRange.x * clip->length;
        const float end = (state.loop ? 1 : state.playRange.y) * clip->length;
        for (const AnimationEvent& event : state.clipEvents)
            if (event.time < start || event.time >= end)
                return check.Mistake(Format("state {0} never reaches {1}: it plays \"{2}\" from {3} to {4} s",
                                            state.name, event.method, path, start, end));
    }
}

bool HasEvent(const AnimationEvents& events, std::string_view method) {
    return std::ranges::any_of(events, [&](const AnimationEvent& event) { return event.method == method; });
}

bool RaisesItself(const State& state, std::string_view method) {
    if (HasEvent(state.enterEvents, method) || HasEvent(state.clipEvents, method)) return true;
    // Exit events need a way out, so they count only if the state has transitions of its own.
    if (HasEvent(state.exitEvents, method) && !state.transitions.empty()) return true;
    const auto clipRaises = [&](const std::string& path) {
        const auto* own =
            AssetReference<AnimationClipEvent>(path + AnimationClipInfo::AnimationClipEventExtenstion).Load();
        return own && (HasEvent(own->events, method) || HasEvent(own->enterEvents, method));
    };
    const std::set<std::string> paths = ClipPathsOf(state);
    // Which of the clips will play isn't known here, so each of them must raise the event. The
    // empty set is ruled out first because all_of would hold for it.
    return !paths.empty() && std::ranges::all_of(paths, clipRaises);
}

bool LeadsTo(const Layer& layer, const Transition& transition, std::string_view method, std::set<int>& seen) {
    if (!transition.enabled) return false;
    if (HasEvent(transition.prePlayEvents, method) || HasEvent(transition.postPlayEvents, method)) return true;
    // States can lead back to each other, and ending the branch at a visited state keeps the
    // recursion finite. The transition's own events are tested before this, because a second way
    // into a visited state may still raise the event.
    if (!seen.insert(transition.destinationStateIndex).second) return false;
    const State& state = layer.states[transition.destinationStateIndex];
    const auto leadsOn = [&](const Transition& next) { return LeadsTo(layer, next, method, seen); };
    return RaisesItself(state, method) || std::ranges::any_of(state.transitions, leadsOn);
}

bool Answers(const Transition& transition, int parameter, int value) {
    return transition.enabled && std::ranges::any_of(transition.conditions, [&](const Condition& condition) {
               // One condition of this form is enough, and the transition's other conditions are
               // ignored. A != or > that the value would satisfy doesn't count.
               return condition.parameterIndex == parameter && condition.conditionMode == ConditionMode::Equal &&
                      condition.valueInt == value;
           });
}

}

void AddStateMachineChecks() {
    ContentCheck::Add(typeid(AnimationStateMachine), [](Object& object, ContentCheck& check) {
        for (const Layer& layer : static_cast<AnimationStateMachine&>(object).layers)
            for (const State& state : layer.states) CheckClipsOf(state, check);
    });
    ContentCheck::AddNames(typeid(AnimationStateMachine), [](Object& object) {
        const auto& machine = static_cast<AnimationStateMachine&>(object);
        std::vector<std::string> names;
        for (const Parameter& parameter : machine.parameters) names.push_back(parameter.name);
        for (const Layer& layer : machine.layers)
            for (const State& state : layer.states) names.push_back(state.name);
        return names;
    });
}

void StateMachineCheck::HasParameter(std::string_view name, bool isTrigger) const {
    const int index = machine.FindParameterIndex(name);
    if (index < 0 || machine.parameters[index].IsTrigger() != isTrigger)
        check.Mistake(Format("code writes \"{0}\", which should be a parameter that is {1} trigger", name,
                             isTrigger ? "a" : "no"));
}

void StateMachineCheck::Raises(std::string_view parameter, int value, std::string_view valueName,
                               std::initializer_list<std::string_view> events) const {
    if (machine.layers.empty()) return;
    const Layer& layer = machine.layers[0];
    const int index = machine.FindParameterIndex(parameter);
    bool isAnswered = false;
    for (const State& state : layer.states)
        for (const Transition& transition : state.transitions) {
            if (!Answers(transition, index, value)) continue;
            isAnswered = true;
            for (std::string_view event : events) {
                // Each event needs a fresh set: states visited in the search for one event would
                // be passed over in the search for the next.
                std::set<int> seen;
                if (!LeadsTo(layer, transition, event, seen))
                    check.Mistake(
                        Format("code waits for {0} after \"{1}\", and no state raises it", event, transition.name));
            }
        }
    if (!isAnswered) check.Mistake(Format("code waits for a transition on {0} == {1}", parameter, valueName));
}

}
