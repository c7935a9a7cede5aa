#pragma once

#include "engine/animation/Timeline.h"

namespace Brenvik {

/// Puts the timeline beside it on its first or last frame when it stops, or when this is switched off.
class TimelinePlaybackComponent : public Engine::Component {
public:
    enum class PlaybackStopBehaviour : int { None, ForceFirstFrame, ForceLastFrame };
    PlaybackStopBehaviour behaviourOnDisable = PlaybackStopBehaviour::None;
    PlaybackStopBehaviour behaviourOnStop = PlaybackStopBehaviour::None;

    void ForceLastFrame();

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    static void Register();

private:
    void OnTimelineStop(Engine::TimelinePlayer& stopped);

    Engine::Ref<Engine::TimelinePlayer> timeline;
};

/// A transition that is played without some of its tracks.
struct TimelineEntry {
    Engine::Ref<Engine::TimelinePlayer> transition;
    Engine::List<std::string> muteTracks; // their names; unknown ones are skipped

    /// Starts at once, whatever the delay, and returns the duration in seconds.
    float PlayTimelineEntry(float withDelay) const;
    void Stop() const { transition->Stop(); }
};

}
