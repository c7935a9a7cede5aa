/*
 * Moves an object through the states of an AnimatorStates asset and writes the blended pose of
 * their clips. Update takes open steps, advances the clips that show, mixes them by weight, calls
 * the present clip's events and looks for steps again. Flags and triggers only record a wish; the
 * state changes in TakeSteps, or at once through Play. Handlers run in the middle of this and may
 * change or destroy the animator.
 */
#include "engine/animation/Animator.h"

#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/ObjectClock.h"

namespace Engine {
namespace {

// The list is never destroyed, so an animator that dies at program exit can still take itself off
// it.
List<Ref<Animator>>& AnimatorsInUse() {
    static auto& animators = *new List<Ref<Animator>>;
    return animators;
}

}

Animator::~Animator() { AnimatorsInUse().Remove(this); }

const AnimatorStates::State* Animator::Current() const {
    return states && state >= 0 && state < states->states.Count() ? &states->states[static_cast<size_t>(state)]
                                                                  : nullptr;
}

int Animator::FindState(std::string_view name) const {
    if (states)
        for (int i = 0; i < states->states.Count(); ++i)
            if (states->states[static_cast<size_t>(i)].name == name) return i;
    Log::Warning("animator of " + Name() + ": there is no state \"" + std::string(name) + "\"");
    return -1;
}

bool Animator::KnowsFlag(const std::string& name) {
    if (!states) return false;
    if (states->triggers.Contains(name)) return true;
    const auto uses = [&](const List<AnimatorStates::Step>& steps) {
        return std::any_of(steps.begin(), steps.end(), [&](auto& step) { return step.flag == name; });
    };
    if (uses(states->fromAnywhere)) return true;
    for (auto& each : states->states)
        if (uses(each.steps)) return true;
    Log::Warning("animator of " + Name() + ": there is no flag \"" + name + "\"");
    return false;
}

void Animator::SetFlag(std::string name, bool value) {
    if (!KnowsFlag(name)) return;
    // Setting a flag wakes a stopped animator, clearing one doesn't.
    stopped = stopped && !value;
    const bool now = GetFlag(name);
    if (value && !now)
        flags.push_back(std::move(name));
    else if (!value && now)
        std::erase(flags, name);
}
void Animator::SetTrigger(std::string name) { SetFlag(std::move(name), true); }
void Animator::ResetTrigger(std::string name) { SetFlag(std::move(name), false); }
bool Animator::GetFlag(const std::string& name) const {
    return std::find(flags.begin(), flags.end(), name) != flags.end();
}

void Animator::Enter(int next, float normalisedTime, float fade) {
    state = next;
    stopped = false;
    const AnimatorStates::State* entered = Current();
    if (!entered) return;
    // Without a fade the older clips go at once; with one they stay below the new clip, which
    // starts at weight 0.
    if (fade <= 0) shown.clear();
    // A fade of 0.25 seconds gives 4 per second, so the weight is 0.4 after 0.1 seconds.
    fadeSpeed = fade > 0 ? 1 / fade : 0;
    Shown& now = shown.emplace_back();
    now.weight = shown.size() > 1 ? 0 : 1;
    if (entered->clip) {
        now.clip = entered->clip;
        now.time = normalisedTime * entered->clip->length;
        now.binding = BindingOf(*entered->clip);
    }
    onStateEntered(entered->name);
}

// Gives an index and not a pointer, because the vector may move its elements as it grows.
size_t Animator::BindingOf(Clip& clip) {
    for (size_t i = 0; i < bindings.size(); ++i)
        if (bindings[i].clip.Get() == &clip) return i;
    mixer.SetRoot(GetTransform());
    bindings.push_back(mixer.Bind(clip));
    return bindings.size() - 1;
}

void Animator::Play(std::string name, float normalisedTime) {
    if (const int found = FindState(name); found >= 0) Enter(found, normalisedTime, 0);
}

bool Animator::IsIn(std::string_view name) const { return Current() && Current()->name == name; }

// The time isn't wrapped, so a looping clip goes past 1 and counts as ended from its first full
// round on. Without a clip or a length the result is 0, and steps that wait for the end stay shut.
float Animator::NormalisedTime() const {
    return !shown.empty() && shown.back().clip && shown.back().clip->length > 0
               ? shown.back().time / shown.back().clip->length
               : 0;
}

bool Animator::MayTake(const AnimatorStates::Step& step) const {
    if ((step.flag.empty() || step.afterEnd) && NormalisedTime() < 1) return false;
    return step.flag.empty() || GetFlag(step.flag) == step.value;
}

void Animator::TakeSteps() {
    // A ring of steps that are all open moves on one round a frame at most.
    for (int taken = 0; states && taken <= states->states.Count(); ++taken) {
        const AnimatorStates::State* now = Current();
        if (!now) return;
        const AnimatorStates::Step* open = nullptr;
        for (const AnimatorStates::Step& step : states->fromAnywhere) // a set flag leads into its state once
            if (!open && MayTake(step) && (step.to != now->name || states->triggers.Contains(step.flag))) open = &step;
        // The state's own steps are asked only if none of those from anywhere is open.
        for (const AnimatorStates::Step& step : now->steps)
            if (!open && MayTake(step)) open = &step;
        if (!open) return;
        // Used up before Enter, whose handlers may set the trigger again for a later step.
        if (states->triggers.Contains(open->flag)) std::erase(flags, open->flag);
        const int next = FindState(open->to);
        if (next < 0) return;
        Enter(next, 0, open->fade);
    }
}

void Animator::Update(float seconds) {
    if (!states || stopped) return;
    if (state < 0) Enter(0, 0, 0);
    TakeSteps();
    const AnimatorStates::State* now = Current();
    if (!now || shown.empty()) return;

    const float step = seconds * speed;
    shown.back().weight = fadeSpeed > 0 ? std::min(1.0f, shown.back().weight + seconds * fadeSpeed) : 1;
    // Once the newest clip counts fully, the ones beneath it have no share left.
    if (shown.back().weight >= 1) shown.erase(shown.begin(), shown.end() - 1);

    const Ref<Animator> self = this;
    Shown& last = shown.back();
    const float before = last.time;
    for (Shown& each : shown) each.time += step * (&each == &last ? now->speed : 1);
    mixer.Begin();
    float left = 1;
    // From the newest down, each clip takes its weight of what is left and the oldest takes the
    // rest, so the shares add up to 1: weights of 1, 0.5 and 0.2 from old to new give 0.4, 0.4 and
    // 0.2.
    for (size_t i = shown.size(); i-- > 0;) {
        Shown& each = shown[i];
        const float weight = i == 0 ? left : left * each.weight;
        left -= weight;
        if (!each.clip) continue;
        const float length = each.clip->length;
        mixer.Add(bindings[each.binding],
                  each.clip->wrap == Clip::Wrap::Loop && length > 0 ? Repeat(each.time, length)
                                                                    : Clamp(each.time, 0.0f, length),
                  weight);
    }
    mixer.EndGroup();
    mixer.Write();

    if (Clip* clip = last.clip) clip->CallEvents(before, last.time, clip->wrap == Clip::Wrap::Loop, GetObject());
    // A clip that ended in this update leads on now, unless a handler destroyed the animator; the
    // new state's pose is written in the next update.
    if (self) TakeSteps();
}

void Animator::Rebind() {
    mixer.WriteRest();
    Forget();
}

void Animator::Forget() {
    flags.clear();
    shown.clear();
    bindings.clear();
    // The next Update takes a negative state as the sign to enter the first one.
    state = -1;
    stopped = false;
}

void Animator::Stop() { stopped = true; }

void Animator::AdvanceAll(float step) {
    auto& animators = AnimatorsInUse();
    // By index, since an update may call handlers that switch animators on or off and so change
    // the list.
    for (size_t i = 0; i < animators.size(); ++i)
        if (Animator* animator = animators[i])
            Guarded("animator", [&] { animator->Update(step * ObjectClock::PaceOf(*animator)); });
}

void Animator::WhenEnabled() { AnimatorsInUse().push_back(this); }

void Animator::WhenDisabled() {
    AnimatorsInUse().Remove(this);
    // Shown again, an object begins anew; an animator that was only switched off goes on where it was.
    if (!GetObject().ActiveInTree()) Forget();
}

}
