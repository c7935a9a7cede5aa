/*
 * Moves named clip states forward and mixes them into one pose. AdvanceAll goes through the
 * enabled players; for each, Advance moves fades and times, has Sample write the pose through the
 * mixer, and calls events last. `states` owns the states and `order` holds bare pointers to the
 * same ones, sorted by group, so both must change together. A state is bound to its transforms
 * when it is first sampled, and again after its masks change.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/ObjectClock.h"

namespace Engine {
namespace {

constexpr int LayersInGroup = 20;
// Whole division: layers 0 to 19 give group 0, layer 25 gives group 1.
int GroupOf(const ClipState& state) { return state.layer / LayersInGroup; }

List<Ref<ClipPlayer>>& PlayersInUse() {
    // Never deleted, so a player destroyed while the program ends still finds the list.
    static auto& players = *new List<Ref<ClipPlayer>>;
    return players;
}

}

void ClipState::SetMasks(const Masks& value) {
    if (masks == value) return;
    masks = value;
    bound = false;
}

// Without masks every transform takes part. A mask whose transform is gone matches none, so a list
// of only such masks moves nothing.
bool ClipState::TakesPart(const Transform& transform) const {
    return masks.empty() || std::any_of(masks.begin(), masks.end(), [&](auto& mask) {
               const Transform* bone = mask.first;
               return bone && (&transform == bone || (mask.second && transform.IsChildOf(*bone)));
           });
}

// `time` itself runs on unwrapped. At 2.5 s in a clip of 2 s, a loop shows 0.5 and the other wraps
// show the end, 2.
float ClipState::PoseTime() const {
    const float length = Length();
    return wrap == Clip::Wrap::Loop && length > 0 ? Repeat(time, length) : Clamp(time, 0.0f, length);
}

ClipPlayer::~ClipPlayer() { PlayersInUse().Remove(this); }

ClipState& ClipPlayer::Add(Clip& added, std::string name) {
    Remove(name);
    ClipState& state = *states.emplace_back(std::make_unique<ClipState>());
    state.name = std::move(name);
    state.clip = &added;
    state.wrap = added.wrap;
    order.push_back(&state);
    return state;
}

void ClipPlayer::Remove(std::string_view name) {
    // The bare pointers go first, as the test reads names through them and the states must still
    // exist.
    std::erase_if(order, [&](ClipState* state) { return state->name == name; });
    std::erase_if(states, [&](auto& state) { return state->name == name; });
}

ClipState* ClipPlayer::Find(std::string_view name) const {
    for (auto& state : states)
        if (state->name == name) return state.get();
    return nullptr;
}

// Runs before each play, so clips put in the list later are found too. A name that is taken is
// left alone: of two clips with one name the first counts, and the default comes last.
void ClipPlayer::AddAuthored() {
    for (const Ref<Clip>& authored : clips)
        if (authored && !Find(authored->Name())) Add(*authored, authored->Name());
    if (clip && !Find(clip->Name())) Add(*clip, clip->Name());
}

bool ClipPlayer::Play() {
    AddAuthored();
    return clip && Play(clip->Name());
}

bool ClipPlayer::Play(std::string_view name) {
    AddAuthored();
    ClipState* played = Find(name);
    if (!played) return false;
    for (auto& state : states)
        if (state.get() != played && state->layer == played->layer) {
            state->enabled = false;
            state->weight = 0;
            state->fadeSpeed = 0;
        }
    // A state that is already running keeps its time, so repeated calls don't restart it. One that
    // plays backwards starts at its end.
    if (!played->enabled) played->time = played->speed < 0 ? played->Length() : 0;
    played->enabled = true;
    played->weight = 1;
    played->fadeSpeed = 0;
    return true;
}

bool ClipPlayer::CrossFade(std::string_view name, float seconds) {
    AddAuthored();
    ClipState* played = Find(name);
    if (!played) return false;
    if (seconds <= 0) return Play(name);
    if (!played->enabled) {
        played->time = played->speed < 0 ? played->Length() : 0;
        played->weight = 0;
    }
    played->enabled = true;
    for (auto& state : states) {
        if (state->layer != played->layer || !state->enabled) continue;
        // With 0.5 seconds the speed is 2 per second. A state at weight 0.25 that fades out is
        // gone after 0.125 s, since the speed doesn't depend on the weight left.
        state->fadeTo = state.get() == played ? 1 : 0;
        state->fadeSpeed = 1 / seconds;
    }
    return true;
}

void ClipPlayer::Stop() {
    for (auto& state : states) {
        state->enabled = false;
        state->weight = 0;
        state->time = 0;
        state->fadeSpeed = 0;
    }
}

void ClipPlayer::Rewind(std::string_view name) {
    if (ClipState* state = Find(name)) state->time = 0;
}

bool ClipPlayer::IsPlaying() const {
    return std::any_of(states.begin(), states.end(), [](auto& state) { return state->enabled; });
}

void ClipPlayer::Bind(ClipState& state) {
    if (state.bound || !state.clip) return;
    mixer.SetRoot(GetTransform());
    state.binding = mixer.Bind(*state.clip, [&](const Transform& transform) { return state.TakesPart(transform); });
    state.bound = true;
}

// Sorts stably, since layers can be changed at any time: layers 0, 25, 5 become 25, 0, 5. Each
// group then stands together and is closed once. Additive states wait until all groups are closed.
void ClipPlayer::Sample() {
    mixer.SetRoot(GetTransform());
    // A few states, nearly always in order already.
    for (size_t i = 1; i < order.size(); ++i)
        for (size_t at = i; at > 0 && GroupOf(*order[at - 1]) < GroupOf(*order[at]); --at)
            std::swap(order[at - 1], order[at]);

    mixer.Begin();
    bool onTop = false;
    for (size_t i = 0; i < order.size(); ++i) {
        ClipState& state = *order[i];
        if (state.enabled && state.weight > 0 && state.clip) {
            if (!state.bound) Bind(state);
            if (state.additive)
                onTop = true;
            else
                mixer.Add(state.binding, state.PoseTime(), state.weight);
        }
        // Stands outside the test above, so a group is closed even if its last state doesn't play.
        if (i + 1 == order.size() || GroupOf(*order[i + 1]) != GroupOf(state)) mixer.EndGroup();
    }
    if (onTop)
        for (ClipState* state : order)
            if (state->additive && state->enabled && state->weight > 0 && state->clip)
                mixer.AddOnTop(state->binding, state->PoseTime(), state->weight);
    mixer.Write();
}

void ClipPlayer::Sample(Clip& shown, float time) {
    mixer.SetRoot(GetTransform());
    PoseMixer::Binding binding = mixer.Bind(shown);
    mixer.Begin();
    mixer.Add(binding, Clamp(time, 0.0f, shown.length), 1);
    mixer.EndGroup();
    mixer.Write();
}

void ClipPlayer::Advance(float step) {
    bool any = false;
    for (auto& state : states) {
        if (!state->enabled) continue;
        any = true;
        if (state->fadeSpeed > 0) {
            state->weight = MoveTowards(state->weight, state->fadeTo, state->fadeSpeed * step);
            if (state->weight == state->fadeTo) {
                state->fadeSpeed = 0;
                if (state->fadeTo == 0) state->enabled = false;
            }
        }
        // Kept because the events need the way from the old time to the new one, after the pose is
        // written.
        state->timeBefore = state->time;
        state->time += step * state->speed;
    }
    if (!any) return;
    Sample();

    // Events come last: what they call may add, stop and remove clips, or end this player.
    const Ref<ClipPlayer> self = this;
    for (size_t i = 0; self && i < states.size(); ++i) {
        ClipState& state = *states[i];
        const float length = state.Length(), moved = step * state.speed;
        if (!state.enabled || moved == 0) continue;
        const float before = state.timeBefore, after = state.time;
        const bool over = moved > 0 ? state.time >= length : state.time <= 0;
        // The end pose has been written by now. Resetting before the events lets an event play the
        // same clip again without being undone here.
        if (state.wrap == Clip::Wrap::Once && over) {
            state.enabled = false;
            state.weight = 0;
            state.time = 0;
        }
        // The state isn't touched after this call, which may have removed it.
        if (state.clip) state.clip->CallEvents(before, after, state.wrap == Clip::Wrap::Loop, GetObject());
    }
}

void ClipPlayer::AdvanceAll(float step) {
    auto& players = PlayersInUse();
    for (size_t i = 0; i < players.size(); ++i)
        if (ClipPlayer* player = players[i])
            Guarded("clip player", [&] { player->Advance(step * ObjectClock::PaceOf(*player)); });
}

void ClipPlayer::WhenCreated() { AddAuthored(); }

void ClipPlayer::WhenEnabled() {
    PlayersInUse().push_back(this);
    if (!playAtStart || !clip) return;
    // Needed because WhenDisabled leaves states enabled, and Play keeps the time of those.
    Rewind(clip->Name()); // whoever shows the object again sees it from its beginning
    Play();
}

void ClipPlayer::WhenDisabled() { PlayersInUse().Remove(this); }

}
