#include "effects/timeline/TimelinePlayerExtensions.h"

#include "effects/timeline/SceneTracks.h"
#include "engine/values/Format.h"

namespace Brenvik::TimelinePlayerExtensions {
namespace {

void VisitTracks(const Engine::List<std::shared_ptr<TimelineTrack>>& tracks, std::string_view name,
                 const std::function<void(TimelineTrack&)>& action) {
    for (const auto& track : tracks) {
        if (!track) continue;
        if (track->name == name) action(*track);
        VisitTracks(track->children, name, action);
    }
}

template <class T> T& ClipOfKind(TimelinePlayer& player, std::string_view trackName, std::string_view clipName) {
    T* clip = GetClip<T>(player, trackName, clipName);
    if (!clip) throw Engine::InvalidCastError("the clip " + std::string(clipName) + " is of another kind");
    return *clip;
}

}

void StopAndReset(TimelinePlayer& player) {
    player.SetTime(0);
    player.Evaluate();
    player.Stop();
}

void StopAtEnd(TimelinePlayer& player) {
    player.SetTime(player.Duration());
    player.Evaluate();
    player.Stop();
}

void PlayFromStart(TimelinePlayer& player, bool rebuildGraph) {
    if (rebuildGraph) player.Rebuild();
    player.SetTime(0);
    player.Play();
}

void PlayWithSpeed(TimelinePlayer& player, double speed) {
    player.speed = static_cast<float>(speed);
    player.Play();
}

void SetBinding(TimelinePlayer& player, std::string_view trackName, Engine::Object* value) {
    ForEachTrack(player, trackName, [&](TimelineTrack& track) { player.Bind(track.name, value); });
}

void SetAnimationBinding(TimelinePlayer& player, std::string_view trackName, std::string_view clipName,
                         Engine::Clip* animationClip) {
    auto& asset = ClipOfKind<AnimationClipAsset>(player, trackName, clipName);
    const auto authored = std::exchange(asset.clip, animationClip);
    player.Rebuild();
    asset.clip = authored;
}

void SetControlTrackSourceObject(TimelinePlayer& player, std::string_view trackName, std::string_view clipName,
                                 Engine::SceneObject* source) {
    std::string& name = ClipOfKind<ControlClip>(player, trackName, clipName).sourceObject.name;
    if (name.empty()) name = Engine::Format("{0}/{1}", trackName, clipName);
    player.SetReference(name, source);
}

void ForEachTrack(TimelinePlayer& player, std::string_view trackName,
                  const std::function<void(TimelineTrack&)>& trackAction) {
    if (player.timeline && trackAction) VisitTracks(player.timeline->tracks, trackName, trackAction);
}

void SetTrackMuteStatus(TimelinePlayer& player, std::string_view trackName, bool muted) {
    ForEachTrack(player, trackName, [muted](TimelineTrack& track) { track.muted = muted; });
}

TimelineTrack& FindTrack(TimelinePlayer& player, std::string_view trackName) {
    TimelineTrack* first = nullptr;
    ForEachTrack(player, trackName, [&](TimelineTrack& track) {
        if (!first) first = &track;
    });
    if (first) return *first;
    throw Engine::ArgumentError(
        Engine::Format("Could not find the track {0} on {1}", trackName, player.timeline->Name()));
}

Engine::TimelineClip& FindClip(TimelinePlayer& player, std::string_view trackName, std::string_view clipName) {
    for (Engine::TimelineClip& clip : FindTrack(player, trackName).clips)
        if (clip.name == clipName) return clip;
    throw Engine::ArgumentError(Engine::Format("Could not find clip [{0}] on [{1}] at [{2}] timeline.", clipName,
                                               trackName, player.timeline->Name()));
}

}
