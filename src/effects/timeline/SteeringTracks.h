#pragma once

#include "effects/timeline/PlayableTrack.h"
#include "engine/content/AuthoredCall.h"

namespace Brenvik {

class EventsTrackClip;

/// Listeners of an events clip. Its kind says which of the clip's parameters they get.
class EventBaseConfig : public Engine::Asset {
public:
    Engine::List<Engine::AuthoredCall> eventTrigger;
    virtual Engine::Value Argument(const EventsTrackClip& clip, const Engine::TimelinePlayer& player) const = 0;
};

class EventsTrackClip : public TimelineClipBase {
public:
    Engine::Ref<EventBaseConfig> trackEvent;
    int intParam = 0;
    float floatParam = 0;
    SceneReference objectParam;
    std::string stringParam;

    bool triggered = false;
};

/// Each clip fires its event once whenever it becomes active, also by scrubbing.
class EventsTrack : public TrackOf<void, EventsTrackClip, true> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

class LoopTrackClip : public TimelineClipBase {
public:
    int repeat = 0; // jumps back to the clip's start; below 0: for ever
    int counter = 0;
};

/// Sends its player back. Each clip counts its own jumps.
class LoopTrack : public TrackOf<void, LoopTrackClip> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

/// Pauses the player once in each pass, until the game plays it again.
class PauseTimelineAsset : public PlayableClip {
public:
    void OnPlay(Engine::TimelinePlayer& player) override;
    void OnPause(float progress) override;
    void Reset() { isStopped = false; }

private:
    bool isStopped = false;
    bool halting = false;
};

class SequenceClip : public TimelineClipBase {
public:
    bool playBackwards = false;
};

/// Plays another timeline player, stretched to the length of each clip.
class SequenceTrack : public TrackOf<Engine::TimelinePlayer, SequenceClip, true> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

void RegisterSteeringTracks();

}
