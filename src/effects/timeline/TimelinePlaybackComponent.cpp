#include "effects/timeline/TimelinePlaybackComponent.h"

#include "effects/timeline/TimelinePlayerExtensions.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void TimelinePlaybackComponent::WhenCreated() {
    timeline = GetComponent<Engine::TimelinePlayer>();
    if (!timeline) throw Engine::NullReferenceError("TimelinePlaybackComponent needs a timeline component.");
}

void TimelinePlaybackComponent::WhenEnabled() {
    if (timeline) timeline->onStopped.Add(this, &TimelinePlaybackComponent::OnTimelineStop);
}

void TimelinePlaybackComponent::WhenDisabled() {
    if (!timeline) return;
    timeline->onStopped.Remove(this, &TimelinePlaybackComponent::OnTimelineStop);
    if (behaviourOnDisable == PlaybackStopBehaviour::ForceLastFrame) ForceLastFrame();
    if (behaviourOnDisable == PlaybackStopBehaviour::ForceFirstFrame) TimelinePlayerExtensions::StopAndReset(*timeline);
}

void TimelinePlaybackComponent::OnTimelineStop(Engine::TimelinePlayer&) {
    if (behaviourOnStop == PlaybackStopBehaviour::ForceLastFrame) {
        ForceLastFrame();
        timeline->SetTime(timeline->initialTime); // where the next `Play` begins
    }
    if (behaviourOnStop == PlaybackStopBehaviour::ForceFirstFrame) {
        timeline->SetTime(0);
        timeline->Evaluate();
    }
}

void TimelinePlaybackComponent::ForceLastFrame() {
    timeline->SetTime(timeline->Duration());
    timeline->Evaluate();
}

float TimelineEntry::PlayTimelineEntry(float /*withDelay*/) const {
    for (const std::string& name : muteTracks) TimelinePlayerExtensions::MuteTrack(*transition, name);
    transition->Rebuild();
    for (const std::string& name : muteTracks) TimelinePlayerExtensions::UnmuteTrack(*transition, name);
    const auto duration = static_cast<float>(transition->Duration());
    transition->Play();
    return duration;
}

void TimelinePlaybackComponent::Register() {
    Engine::Enumeration<PlaybackStopBehaviour>("PlaybackStopBehaviour",
                                               {{"None", PlaybackStopBehaviour::None},
                                                {"ForceFirstFrame", PlaybackStopBehaviour::ForceFirstFrame},
                                                {"ForceLastFrame", PlaybackStopBehaviour::ForceLastFrame}});
    Engine::Class<TimelinePlaybackComponent, Component>("TimelinePlaybackComponent")
        .Field("behaviourOnDisable", &TimelinePlaybackComponent::behaviourOnDisable)
        .Field("behaviourOnStop", &TimelinePlaybackComponent::behaviourOnStop);
    Engine::RecordClass<TimelineEntry>("TimelineEntry")
        .Field("transition", &TimelineEntry::transition)
        .Field("muteTracks", &TimelineEntry::muteTracks);
}

}
