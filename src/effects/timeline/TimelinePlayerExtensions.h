#pragma once

#include <functional>

#include "effects/timeline/TweenTracks.h"

namespace Engine {
class Clip;
}

/// Short operations on a timeline player. Names of tracks and clips are compared exactly.
namespace Brenvik::TimelinePlayerExtensions {

using Engine::TimelinePlayer;
using Engine::TimelineTrack;

/// Shows the first frame and stops.
void StopAndReset(TimelinePlayer& player);
/// Shows the last frame and stops, also if its object has been switched off on the way.
void StopAtEnd(TimelinePlayer& player);
void PlayFromStart(TimelinePlayer& player, bool rebuildGraph = false);
void PlayWithSpeed(TimelinePlayer& player, double speed);

/// Does nothing if no track has the name.
void SetBinding(TimelinePlayer& player, std::string_view trackName, Engine::Object* value);
/// This player plays the animation until its next build; the shared timeline keeps its own.
/// Both throw InvalidCastError if the clip is of another kind.
void SetAnimationBinding(TimelinePlayer& player, std::string_view trackName, std::string_view clipName,
                         Engine::Clip* animationClip);
void SetControlTrackSourceObject(TimelinePlayer& player, std::string_view trackName, std::string_view clipName,
                                 Engine::SceneObject* source);

/// Visits every track of that name, parents before their children.
void ForEachTrack(TimelinePlayer& player, std::string_view trackName,
                  const std::function<void(TimelineTrack&)>& trackAction);
/// Muting changes the shared timeline, and counts from a player's next build on.
void SetTrackMuteStatus(TimelinePlayer& player, std::string_view trackName, bool muted);
inline void MuteTrack(TimelinePlayer& player, std::string_view trackName) {
    SetTrackMuteStatus(player, trackName, true);
}
inline void UnmuteTrack(TimelinePlayer& player, std::string_view trackName) {
    SetTrackMuteStatus(player, trackName, false);
}

/// The first of that name. They throw ArgumentError if there is none.
TimelineTrack& FindTrack(TimelinePlayer& player, std::string_view trackName);
Engine::TimelineClip& FindClip(TimelinePlayer& player, std::string_view trackName, std::string_view clipName);

/// Throws InvalidCastError if the track is of another kind.
template <class T> T& GetTrack(TimelinePlayer& player, std::string_view trackName) {
    auto* track = dynamic_cast<T*>(&FindTrack(player, trackName));
    if (!track) throw Engine::InvalidCastError("the track " + std::string(trackName) + " is of another kind");
    return *track;
}

/// Returns null if the clip is of another kind.
template <class T> T* GetClip(TimelinePlayer& player, std::string_view trackName, std::string_view clipName) {
    return dynamic_cast<T*>(FindClip(player, trackName, clipName).data.get());
}

/// Binds a value track to a callback for as long as the caller keeps the result, whose two values it still has to set.
template <class T>
std::unique_ptr<TypedTweenTrack<T>> GetTweenTrack(TimelinePlayer& player, std::string_view trackName,
                                                  Engine::Callback<T> updateDelegate) {
    auto target = std::make_unique<TypedTweenTrack<T>>();
    target->updateDelegate = std::move(updateDelegate);
    SetBinding(player, trackName, target.get());
    return target;
}

}
