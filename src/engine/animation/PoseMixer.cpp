#include "engine/animation/PoseMixer.h"

#include "engine/maths/Maths.h"

namespace Engine {
namespace {

Vector4 ToVector(Rotation r) { return {r.x, r.y, r.z, r.w}; }
Rotation ToRotation(Vector4 v) { return Normalised(Rotation(v.w, v.x, v.y, v.z)); }

Vector4 PoseOf(const Transform& transform, Clip::Target target) {
    switch (target) {
    case Clip::Target::Position:
        return {transform.LocalPosition(), 0};
    case Clip::Target::Rotation:
        return ToVector(transform.LocalRotation());
    case Clip::Target::Scale:
        return {transform.LocalScale(), 0};
    }
    return Vector4(0);
}

}

void PoseMixer::SetRoot(Transform& value) {
    if (root.Get() == &value) return;
    root = &value;
    channels.clear();
}

int PoseMixer::FindChannel(const Clip::Track& track, const std::function<bool(const Transform&)>& takesPart) {
    Transform* transform = track.path.empty() ? root.Get() : root->Find(track.path);
    if (!transform || (takesPart && !takesPart(*transform))) return -1;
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
    for (const Clip::Track& track : clip.tracks)
        binding.tracks.push_back({track.IsSound() ? FindChannel(track, takesPart) : -1, 0, 0});
    return binding;
}

void PoseMixer::Begin() {
    for (Channel& channel : channels) {
        channel.pose = Vector4(0);
        channel.left = 1;
        channel.moved = false;
    }
}

/// Each track of a clip that takes part, with what it moves.
template <class F> void PoseMixer::EachTrack(Binding& binding, F&& mix) {
    const Clip* clip = binding.clip;
    const size_t count = clip ? std::min(binding.tracks.size(), clip->tracks.size()) : 0;
    for (size_t i = 0; i < count; ++i)
        if (Binding::Track& bound = binding.tracks[i]; bound.channel >= 0)
            mix(clip->tracks.data()[i], bound, channels[static_cast<size_t>(bound.channel)]);
}

void PoseMixer::Add(Binding& binding, float time, float weight) {
    if (weight <= 0) return;
    EachTrack(binding, [&](const Clip::Track& track, Binding::Track& bound, Channel& channel) {
        Vector4 value = track.Evaluate(time, bound.hint);
        if (track.target == Clip::Target::Rotation && channel.groupWeight > 0 && Dot(value, channel.group) < 0)
            value = -value;
        channel.group += value * weight;
        channel.groupWeight += weight;
    });
}

void PoseMixer::EndGroup() {
    for (Channel& channel : channels) {
        if (channel.groupWeight <= 0) continue;
        const float covers = std::min(1.0f, channel.groupWeight) * channel.left;
        Vector4 value = channel.group / channel.groupWeight;
        if (channel.target == Clip::Target::Rotation && Dot(value, channel.pose) < 0) value = -value;
        channel.pose += value * covers;
        channel.left -= covers;
        channel.moved = true;
        channel.group = Vector4(0);
        channel.groupWeight = 0;
    }
}

void PoseMixer::AddOnTop(Binding& binding, float time, float weight) {
    if (weight <= 0) return;
    EachTrack(binding, [&](const Clip::Track& track, Binding::Track& bound, Channel& channel) {
        if (!channel.moved || channel.left > 0) {
            if (channel.target == Clip::Target::Rotation && Dot(channel.rest, channel.pose) < 0)
                channel.pose = -channel.pose;
            channel.pose += channel.rest * channel.left;
            channel.left = 0;
            channel.moved = true;
        }
        const Vector4 start = track.Evaluate(0, bound.hintAtStart), now = track.Evaluate(time, bound.hint);
        if (track.target == Clip::Target::Position) {
            channel.pose += (now - start) * weight;
        } else if (track.target == Clip::Target::Scale) {
            for (int axis = 0; axis < 3; ++axis)
                if (start[axis] != 0) channel.pose[axis] *= LerpUnclamped(1.0f, now[axis] / start[axis], weight);
        } else {
            const Rotation difference = Inverse(ToRotation(start)) * ToRotation(now);
            channel.pose = ToVector(ToRotation(channel.pose) * Slerp(NoRotation, difference, weight));
        }
    });
}

void PoseMixer::Put(const Channel& channel, Vector4 value) {
    Transform* transform = channel.transform;
    if (!transform) return;
    switch (channel.target) {
    case Clip::Target::Position:
        transform->SetLocalPosition(Vector3(value));
        break;
    case Clip::Target::Rotation:
        transform->SetLocalRotation(ToRotation(value));
        break;
    case Clip::Target::Scale:
        transform->SetLocalScale(Vector3(value));
        break;
    }
}

void PoseMixer::Write() {
    for (const Channel& channel : channels) {
        if (!channel.moved) continue;
        Vector4 rest = channel.rest;
        if (channel.target == Clip::Target::Rotation && Dot(rest, channel.pose) < 0) rest = -rest;
        Put(channel, channel.pose + rest * channel.left);
    }
}

void PoseMixer::WriteRest() {
    for (const Channel& channel : channels) Put(channel, channel.rest);
}

}
