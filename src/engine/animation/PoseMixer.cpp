/*
 * Blends clip samples into channels, each one property of one transform, and writes the result
 * back. SetRoot comes first, then Bind, which turns track paths into indexes into the shared
 * channel list. A frame runs from Begin through Add calls closed by EndGroup, highest group first,
 * then AddOnTop, then Write. Samples gather in a channel's group sum and move from there into its
 * pose, while `left` tells how much lower groups may still cover.
 */
#include "engine/animation/PoseMixer.h"

#include <bit>

#include "engine/maths/Maths.h"

namespace Engine {
namespace {

using Lanes = float __attribute__((vector_size(16)));

Lanes ToLanes(const Vector4& v) { return std::bit_cast<Lanes>(v); }
Lanes ToLanes(Rotation r) { return Lanes{r.x, r.y, r.z, r.w}; }
// Lanes hold x, y, z, w, but the constructor takes w first.
Rotation ToRotation(Lanes v) { return Normalised(Rotation(v[3], v[0], v[1], v[2])); }

float DotOfLanes(Lanes a, Lanes b) {
    // Adding the products to themselves with the halves swapped leaves 0+2 and 1+3 in the first
    // two lanes, whose sum is the dot product.
    const Lanes products = a * b, pairs = products + __builtin_shufflevector(products, products, 2, 3, 0, 1);
    return pairs[0] + pairs[1];
}

/// A rotation and its negative are the same, but only the one nearer to the other mixes with it.
Lanes Facing(Lanes value, Lanes other, Clip::Target target) {
    return target == Clip::Target::Rotation && DotOfLanes(value, other) < 0 ? -value : value;
}

Lanes PoseOf(const Transform& transform, Clip::Target target) {
    switch (target) {
    case Clip::Target::Position:
        return ToLanes(Vector4(transform.LocalPosition(), 0));
    case Clip::Target::Rotation:
        return ToLanes(transform.LocalRotation());
    case Clip::Target::Scale:
        return ToLanes(Vector4(transform.LocalScale(), 0));
    }
    return Lanes{};
}

}

// Another root drops the channels, so bindings made before hold stale indexes and must be made
// again.
void PoseMixer::SetRoot(Transform& value) {
    if (root.Get() == &value) return;
    root = &value;
    channels.clear();
}

int PoseMixer::FindChannel(const Clip::Track& track, const std::function<bool(const Transform&)>& takesPart) {
    Transform* transform = track.path.empty() ? root.Get() : root->Find(track.path);
    if (!transform || (takesPart && !takesPart(*transform))) return -1;
    // Clips that move the same property of a transform share its channel, or they couldn't blend.
    // So the rest pose is read once, and a clip bound in mid-play doesn't take an animated pose
    // for it.
    for (size_t i = 0; i < channels.size(); ++i)
        if (channels[i].transform.Get() == transform && channels[i].target == track.target) return static_cast<int>(i);
    Channel& made = channels.emplace_back();
    made.transform = transform;
    made.target = track.target;
    made.rest = PoseOf(*transform, track.target);
    return static_cast<int>(channels.size()) - 1;
}

PoseMixer::Binding PoseMixer::Bind(Clip& clip, const std::function<bool(const Transform&)>& takesPart) {
    Binding binding;
    binding.clip = &clip;
    // Tracks without a channel get an entry too, which keeps the indexes equal to the clip's.
    for (const Clip::Track& track : clip.tracks)
        binding.tracks.push_back({track.IsSound() ? FindChannel(track, takesPart) : -1, 0, 0});
    return binding;
}

void PoseMixer::Begin() {
    // Group sums aren't cleared here, since EndGroup does it: Adds that no EndGroup closes would
    // leak into the next frame.
    for (Channel& channel : channels) {
        channel.pose = Lanes{};
        channel.left = 1;
    }
}

/// Each track of a clip that takes part, with what it moves.
template <class F> void PoseMixer::EachTrack(Binding& binding, F&& mix) {
    const Clip* clip = binding.clip;
    if (!clip) return;
    const size_t count = std::min(binding.tracks.size(), clip->tracks.size());
    const Clip::Track* tracks = clip->tracks.data();
    Binding::Track* bound = binding.tracks.data();
    Channel* moved = channels.data();
    for (size_t i = 0; i < count; ++i)
        if (bound[i].channel >= 0) mix(tracks[i], bound[i], moved[bound[i].channel]);
}

/// `Evaluate`, with a short way for nearly every track of every frame: it stands still, or lies on a line between the
/// keys of last time or the next two.
inline PoseMixer::Lanes PoseMixer::Sample(const Clip::Track& track, float time, int& hint) {
    const size_t count = track.times.size();
    if (track.steps == Clip::Steps::Linear) {
        const float* times = track.times.data();
        const Vector4* values = track.values.data();
        if (count == 1) return ToLanes(values[0]);
        auto key = static_cast<size_t>(hint);
        // With keys at 0, 1 and 2, hint 0 and time 1.25, the key moves on to 1 and the fraction
        // below is 0.25. Times outside that span, as after a jump, go to Evaluate.
        if (key + 2 < count && time >= times[key + 1]) ++key;
        if (key + 1 < count && time >= times[key] && time < times[key + 1]) {
            hint = static_cast<int>(key);
            const Lanes from = ToLanes(values[key]);
            const Lanes to = Facing(ToLanes(values[key + 1]), from, track.target);
            return from + (to - from) * ((time - times[key]) / (times[key + 1] - times[key]));
        }
    }
    return ToLanes(track.Evaluate(time, hint));
}

void PoseMixer::Add(Binding& binding, float time, float weight) {
    if (weight <= 0) return;
    groupHasClips = true;
    EachTrack(binding, [=](const Clip::Track& track, Binding::Track& bound, Channel& channel) {
        Lanes value = Sample(track, time, bound.hint);
        // Turned towards the sum so far, or rotations of opposite sign would cancel out.
        if (channel.groupWeight > 0) value = Facing(value, channel.group, track.target);
        channel.group += value * weight;
        channel.groupWeight += weight;
    });
}

void PoseMixer::EndGroup() {
    if (!std::exchange(groupHasClips, false)) return;
    for (Channel& channel : channels) {
        if (channel.groupWeight <= 0) continue;
        // Weights 0.3 and 0.2 stay a plain sum that covers half and leaves 0.5 to the next group;
        // 1 and 1 are divided by 2 and cover everything.
        Lanes value = channel.groupWeight > 1 ? channel.group / channel.groupWeight : channel.group;
        if (channel.left < 1) value = Facing(value, channel.pose, channel.target);
        channel.pose += value * channel.left;
        channel.left -= std::min(1.0f, channel.groupWeight) * channel.left;
        channel.group = Lanes{};
        channel.groupWeight = 0;
    }
}

void PoseMixer::AddOnTop(Binding& binding, float time, float weight) {
    if (weight <= 0) return;
    EachTrack(binding, [&](const Clip::Track& track, Binding::Track& bound, Channel& channel) {
        // The rest pose first fills what no group covered, so that the difference lands on a whole
        // pose. With `left` at 0, a group ended later would add nothing.
        channel.pose += Facing(channel.rest, channel.pose, channel.target) * channel.left;
        channel.left = 0;
        if (track.times.size() == 1) return;
        const Lanes start = Sample(track, 0, bound.hintAtStart), now = Sample(track, time, bound.hint);
        if (track.target == Clip::Target::Position) {
            channel.pose += (now - start) * weight;
        } else if (track.target == Clip::Target::Scale) {
            // Scale changes by ratio: from 1 to 1.5 at weight 0.5 multiplies by 1.25. An axis that
            // starts at 0 has no ratio and stays as mixed.
            for (int axis = 0; axis < 3; ++axis)
                if (start[axis] != 0) channel.pose[axis] *= LerpUnclamped(1.0f, now[axis] / start[axis], weight);
        } else {
            const Rotation difference = Inverse(ToRotation(start)) * ToRotation(now);
            channel.pose = ToLanes(ToRotation(channel.pose) * Slerp(NoRotation, difference, weight));
        }
    });
}

inline void PoseMixer::Put(const Channel& channel, Lanes value) {
    Transform* transform = channel.transform;
    if (!transform) return;
    switch (channel.target) {
    case Clip::Target::Position:
        transform->SetLocalPosition({value[0], value[1], value[2]});
        break;
    case Clip::Target::Rotation:
        // Blended rotations come out shorter than 1 and get their length back here; a zero sum
        // can't be divided.
        if (const float squared = DotOfLanes(value, value); squared > 0) value /= std::sqrt(squared);
        transform->SetLocalRotation(Rotation(value[3], value[0], value[1], value[2]));
        break;
    case Clip::Target::Scale:
        transform->SetLocalScale({value[0], value[1], value[2]});
        break;
    }
}

void PoseMixer::Write() {
    for (const Channel& channel : channels) {
        // No group covered this channel, so its transform keeps what it has. At 0.25, the rest
        // pose below fills the last quarter.
        if (channel.left == 1) continue;
        Lanes pose = channel.pose;
        if (channel.left > 0) pose += Facing(channel.rest, pose, channel.target) * channel.left;
        Put(channel, pose);
    }
}

void PoseMixer::WriteRest() {
    for (const Channel& channel : channels) Put(channel, channel.rest);
}

}
