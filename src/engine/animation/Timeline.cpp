/*
 * Plays timelines by moving a time along and letting one mixer for each track apply the clips
 * found there. Build flattens the tree of tracks into a list with copied clips and new mixers;
 * each frame AdvanceAll moves the enabled players, and Mix weighs the clips and calls the mixers.
 * Mixers may call back into their player, so while `mixing` is set the list is neither rebuilt nor
 * cleared, and a teardown waits until the mix is over.
 */
#include "engine/animation/Timeline.h"

#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Registry.h"
#include "engine/time/ObjectClock.h"

namespace Engine {
namespace {

// Never destroyed, so players that go at program exit can still take themselves out.
List<Ref<TimelinePlayer>>& TimelinesInUse() {
    static auto& players = *new List<Ref<TimelinePlayer>>;
    return players;
}

/// Field by field; objects, curves and gradients stay shared.
std::shared_ptr<TimelineClipData> CopyOf(const std::shared_ptr<TimelineClipData>& data) {
    const Type* type = data ? FindType(typeid(*data)) : nullptr;
    // Missing data, unregistered kinds and kinds that can't be made are shared instead of copied.
    if (!type || !type->CanMake()) return data;
    void* copy = type->Make();
    // Gives the start of the whole object, whatever its kind, to match what Make returned.
    const void* original = dynamic_cast<const void*>(data.get());
    type->EachField([&](const Member& field) { field.value->assign(field.In(copy), field.In(original)); });
    std::shared_ptr<TimelineClipData> result;
    ValueTypeOf<std::shared_ptr<TimelineClipData>>().share(&result, copy);
    return result;
}

// Muted tracks and children count too, so muting doesn't shorten a timeline. A clip at 2 of length
// 3 ends at 5.
double EndOf(const TimelineTrack& track) {
    double end = 0;
    for (const TimelineClip& clip : track.clips) end = std::max(end, clip.start + clip.length);
    for (auto& child : track.children)
        if (child) end = std::max(end, EndOf(*child));
    return end;
}

}

double Timeline::Duration() const {
    if (duration > 0) return duration;
    double end = 0;
    for (auto& track : tracks)
        if (track) end = std::max(end, EndOf(*track));
    return end;
}

TimelinePlayer::~TimelinePlayer() { TimelinesInUse().Remove(this); }

double TimelinePlayer::Duration() const { return timeline ? timeline->Duration() : 0; }

// The first binding with the track's name wins, so tracks of one name share a target.
Object* TimelinePlayer::Bound(const TimelineTrack& track) const {
    for (const Binding& binding : bindings)
        if (binding.track == track.name) return binding.target;
    return nullptr;
}

void TimelinePlayer::Bind(std::string track, Object* target) {
    for (Binding& binding : bindings)
        if (binding.track == track) {
            binding.target = target;
            return;
        }
    bindings.push_back({std::move(track), target});
}

Object* TimelinePlayer::Reference(std::string_view name) const {
    for (const NamedReference& reference : references)
        if (reference.name == name) return reference.target;
    return nullptr;
}

void TimelinePlayer::SetReference(std::string name, Object* target) {
    const auto known = std::ranges::find(references, name, &NamedReference::name);
    if (known != references.end())
        known->target = target;
    else
        references.push_back({std::move(name), target});
}

void TimelinePlayer::Tell(void (TimelineMixer::*hook)()) {
    // By index, with the size read anew each time, since a hook may call the player and change the
    // list.
    for (size_t i = 0; i < built.size(); ++i)
        if (TimelineMixer* mixer = built[i].mixer.get()) Guarded("timeline track", [&] { (mixer->*hook)(); });
}

void TimelinePlayer::Build() {
    // Another timeline in the field leads to a new build, but edits within the same one show only
    // after Rebuild.
    if (mixing || (builtFrom.Get() == timeline.Get() && builtFrom)) return;
    TearDown();
    builtFrom = timeline;
    if (!timeline) return;
    const auto add = [&](auto& self, const std::shared_ptr<TimelineTrack>& track) -> void {
        // A muted track takes its children with it.
        if (!track || track->muted) return;
        Built each;
        each.track = track;
        for (const TimelineClip& clip : track->clips) {
            each.clips.push_back({clip.name, clip.start, clip.length, CopyOf(clip.data)});
            // The input points at data that the copied clip owns; the data stays in place when the
            // lists grow or move.
            each.inputs.push_back({each.clips.back().data.get(), 0, 0, clip.start, clip.length});
        }
        // May be null, as for a track that only holds children; these are still added.
        each.mixer = track->MakeMixer(*this);
        built.push_back(std::move(each));
        for (auto& child : track->children) self(self, child);
    };
    for (auto& track : timeline->tracks) add(add, track);
    // All mixers exist by now, and each has its start hook before the first one hears that it was
    // created.
    Tell(&TimelineMixer::OnGraphStart);
    Tell(&TimelineMixer::OnCreated);
}

void TimelinePlayer::TearDown() {
    tearDownLater = mixing; // a mixer may end the player that is just asking it
    if (mixing) return;
    Tell(&TimelineMixer::OnGraphStop);
    Tell(&TimelineMixer::OnDestroyed);
    built.clear();
    builtFrom = nullptr;
}

// During a mix the teardown is put off and Build returns at once; the mixers are made again by the
// next Build.
void TimelinePlayer::Rebuild() {
    TearDown();
    Build();
}

void TimelinePlayer::Play() {
    if (!timeline || playing) return;
    Build();
    playing = true;
    Tell(&TimelineMixer::OnPlay);
    // Shows the current time at once, without waiting for the next frame.
    Mix(0);
}

void TimelinePlayer::Pause() {
    if (!playing) return;
    playing = false;
    Tell(&TimelineMixer::OnPause);
}

void TimelinePlayer::Stop() {
    // Asked before Pause and TearDown wipe the answer. Stopping an idle player thus tells nobody.
    const bool told = playing || !built.empty();
    Pause();
    TearDown();
    time = initialTime;
    if (told) onStopped(*this);
}

void TimelinePlayer::Evaluate(double step) {
    if (!timeline) return;
    Build();
    Mix(step);
}

void TimelinePlayer::Mix(double step) {
    if (mixing) return;
    mixing = true;
    // Noted before the mixers run, so if one of them sets the time, a manual player mixes again
    // next frame.
    mixedTime = time;
    MixTracks(step);
    mixing = false;
    if (tearDownLater) TearDown();
}

void TimelinePlayer::MixTracks(double step) {
    // Each mixer prepares before the first one mixes, so a time set in Prepare counts for all
    // tracks.
    for (Built& each : built)
        if (each.mixer) Guarded("timeline track", [&] { each.mixer->Prepare(step); });
    // Once a mixer has stopped the player its time is the first again, which the other tracks mustn't show.
    for (size_t i = 0; i < built.size() && !tearDownLater; ++i) {
        Built& each = built[i];
        if (!each.mixer) continue;
        WeighClips(each, time, step);
        Guarded("timeline track", [&] { each.mixer->Mix(each.inputs, Bound(*each.track), step); });
    }
}

void TimelinePlayer::WeighClips(Built& each, double now, double step) const {
    bool anyActive = false;
    for (TimelineInput& input : each.inputs) {
        const double end = input.start + input.length;
        // The last moment of a timeline belongs to the clip that ends there, and no long frame skips a short clip.
        const bool active =
            now >= input.start && (now < end || (now == end && end >= Duration()) || now - step < input.start);
        input.weight = active ? 1.0f : 0.0f;
        // A clip from 2 to 2.1 that a step of 0.4 jumps over, from 1.9 to 2.3, is active for this
        // frame, with its time held at 0.1.
        input.time = std::clamp(now - input.start, 0.0, input.length);
        anyActive |= active;
    }
    // Where clips of one track overlap, the earlier one gives way to the later.
    for (size_t k = 1; k < each.inputs.size(); ++k) {
        // Clips from 0 to 4 and 3 to 6 share 1, so at 3.25 the later weighs 0.25 and the earlier
        // 0.75. Only neighbours are compared, which needs clips in order of their start.
        TimelineInput &before = each.inputs[k - 1], &after = each.inputs[k];
        const double shared = before.start + before.length - after.start;
        if (shared <= 0 || now < after.start || now >= after.start + shared || after.weight == 0) continue;
        after.weight = static_cast<float>((now - after.start) / shared);
        before.weight = 1 - after.weight;
    }
    if (anyActive || !each.track->hold || each.inputs.empty()) return;
    // Outside all clips the nearest one holds its value: the last that ended, else the first to come.
    TimelineInput* holder = &each.inputs.front();
    for (TimelineInput& input : each.inputs)
        if (input.start <= now) holder = &input;
    // Its time is already clamped, so it shows its last moment, or its first if it is still to
    // come.
    holder->weight = 1;
}

void TimelinePlayer::Advance(double step) {
    if (!playing) return;
    Build(); // a mixer may have stopped it and played it again
    if (manual) {
        // Mixes only when someone has set another time since the last mix.
        if (time != mixedTime) Mix(0);
        return;
    }
    const double length = Duration(), before = time, moved = step * speed;
    time += moved;
    if (time < length && time >= 0) {
        Mix(moved);
    } else if (loop && length > 0) {
        // The second fmod is for playing backwards: with length 10, -1 becomes 9 and 12 becomes 2.
        time = std::fmod(std::fmod(time, length) + length, length);
        Mix(moved);
    } else {
        // Mixers get the distance really covered: from 9.9 with a move of 0.3 and length 10, that
        // is 0.1. Running backwards past 0 ends here too.
        const double end = time = std::clamp(time, 0.0, length);
        Mix(end - before);                  // the last pose stays
        if (playing && time == end) Stop(); // unless a track has paused it or sent it back
    }
}

void TimelinePlayer::AdvanceAll(float step) {
    // A copy, since tracks switch players on and off; it keeps its memory from frame to frame.
    static auto& players = *new List<Ref<TimelinePlayer>>;
    players = TimelinesInUse();
    // Asked for each player in turn, since an earlier one may have destroyed it or switched it
    // off.
    for (const auto& player : players)
        if (player && player->ActiveAndEnabled())
            Guarded("timeline", [&] { player->Advance(step * ObjectClock::PaceOf(*player)); });
}

void TimelinePlayer::WhenEnabled() {
    TimelinesInUse().push_back(this);
    time = initialTime;
    if (playAtStart) Play();
}

// Ends without calling onStopped, unlike Stop.
void TimelinePlayer::WhenDisabled() {
    TimelinesInUse().Remove(this);
    Pause();
    TearDown();
}

}
