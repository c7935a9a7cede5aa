#pragma once

#include "effects/timeline/TrackAssetBase.h"

namespace Brenvik {

/// A clip that acts by itself, without a target of its track.
class PlayableClip : public TimelineClipBase {
public:
    /// The clip becomes active, or the player goes on inside it.
    virtual void OnPlay(Engine::TimelinePlayer& player) = 0;
    /// The clip ends, or the player pauses or stops inside it. `progress` is 0 to 1.
    virtual void OnPause(float progress) = 0;

    bool playing = false;
};

/// The track for clips that act by themselves.
class PlayableTrack : public TrackOf<void, PlayableClip> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
    static void Register();
};

}
