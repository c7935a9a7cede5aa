#include "effects/timeline/SteeringTracks.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using Engine::TimelinePlayer;

namespace {

class EventConfig : public EventBaseConfig {
    Engine::Value Argument(const EventsTrackClip&, const TimelinePlayer&) const override { return {}; }
};
class EventFloatConfig : public EventBaseConfig {
    Engine::Value Argument(const EventsTrackClip& clip, const TimelinePlayer&) const override {
        return clip.floatParam;
    }
};
class EventIntConfig : public EventBaseConfig {
    Engine::Value Argument(const EventsTrackClip& clip, const TimelinePlayer&) const override { return clip.intParam; }
};
class EventStringConfig : public EventBaseConfig {
    Engine::Value Argument(const EventsTrackClip& clip, const TimelinePlayer&) const override {
        return clip.stringParam;
    }
};
class EventObjectConfig : public EventBaseConfig {
    Engine::Value Argument(const EventsTrackClip& clip, const TimelinePlayer& player) const override {
        return player.Reference(clip.objectParam.name);
    }
};

class EventsTrackMixerBehaviour : public MixerBehaviourBase<EventsTrack, EventsTrackClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object*, double) override {
        for (const Engine::TimelineInput& input : inputs) {
            EventsTrackClip& clip = ClipOf(input);
            const bool wasTriggered = std::exchange(clip.triggered, input.weight > 0);
            if (clip.triggered && !wasTriggered && clip.trackEvent) Invoke(clip);
        }
    }

private:
    void Invoke(const EventsTrackClip& clip) const {
        const Engine::Value argument = clip.trackEvent->Argument(clip, player);
        for (Engine::AuthoredCall listener : clip.trackEvent->eventTrigger) {
            if (!listener.target) continue;
            // The event is shared and names objects of the template; the table knows their copies.
            if (auto* copy = player.Reference(std::to_string(listener.target->InstanceId()))) listener.target = copy;
            Engine::Guarded("timeline event", [&] { listener.Invoke(argument); });
        }
    }
};

class LoopTrackMixerBehaviour : public MixerBehaviourBase<LoopTrack, LoopTrackClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object*, double step) override {
        for (const Engine::TimelineInput& input : inputs) {
            LoopTrackClip& clip = ClipOf(input);
            if (clip.repeat >= 0 && clip.counter >= clip.repeat) continue;
            if (input.start + input.length > player.Time() + 2 * step) continue;
            if (clip.repeat >= 0) ++clip.counter;
            player.SetTime(input.start);
        }
    }
    void OnGraphStop() override { player.SetTime(0); }
};

class SequenceMixerBehaviour : public MixerBehaviourBase<SequenceTrack, SequenceClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double step) override {
        auto* nested = dynamic_cast<TimelinePlayer*>(bound);
        if (!player.IsPlaying() || !nested || !nested->timeline || nested == &player) return;
        if (!director) {
            director = nested;
            wasManual = nested->manual;
            timelineDuration = nested->Duration();
        }
        for (const Engine::TimelineInput& input : inputs) {
            if (input.weight <= 0) continue;
            const double progress = input.time / input.length;
            const bool starts = !director->IsPlaying();
            if (starts) {
                director->manual = true;
                director->Rebuild();
            }
            director->SetTime((ClipOf(input).playBackwards ? 1 - progress : progress) * timelineDuration);
            if (starts) director->Play();
            director->Evaluate(step);
        }
    }

    void OnPause() override {
        if (director) director->Pause();
    }
    void OnGraphStop() override {
        if (!director) return;
        director->manual = wasManual;
        director->Stop();
    }

private:
    Engine::Ref<TimelinePlayer> director;
    bool wasManual = false;
    double timelineDuration = 0;
};

}

void PauseTimelineAsset::OnPlay(TimelinePlayer& player) {
    if (std::exchange(isStopped, true)) return;
    halting = true; // its own pause doesn't count as having played through, however late in the clip it comes
    player.Pause();
    halting = false;
}

void PauseTimelineAsset::OnPause(float progress) {
    if (progress >= 0.9f && !halting) Reset();
}

std::unique_ptr<Engine::TimelineMixer> EventsTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<EventsTrackMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> LoopTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<LoopTrackMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> SequenceTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<SequenceMixerBehaviour>(*this, player);
}

void RegisterSteeringTracks() {
    using Engine::Class;
    using Engine::RecordClass;
    Class<EventBaseConfig, Engine::Asset>("EventBaseConfig").Field("eventTrigger", &EventBaseConfig::eventTrigger);
    Class<EventConfig, EventBaseConfig>("EventConfig");
    Class<EventFloatConfig, EventBaseConfig>("EventFloatConfig");
    Class<EventIntConfig, EventBaseConfig>("EventIntConfig");
    Class<EventObjectConfig, EventBaseConfig>("EventObjectConfig");
    Class<EventStringConfig, EventBaseConfig>("EventStringConfig");
    RecordClass<EventsTrack>("EventsTrack").Base<TrackAssetBase>();
    RecordClass<EventsTrackClip>("EventsTrackClip")
        .Base<TimelineClipBase>()
        .Field("trackEvent", &EventsTrackClip::trackEvent)
        .Field("intParam", &EventsTrackClip::intParam)
        .Field("floatParam", &EventsTrackClip::floatParam)
        .Field("objectParam", &EventsTrackClip::objectParam)
        .Field("stringParam", &EventsTrackClip::stringParam);

    RecordClass<LoopTrack>("LoopTrack").Base<TrackAssetBase>();
    RecordClass<LoopTrackClip>("LoopTrackClip").Base<TimelineClipBase>().Field("repeat", &LoopTrackClip::repeat);
    RecordClass<PauseTimelineAsset>("PauseTimelineAsset").Base<PlayableClip>();
    RecordClass<SequenceTrack>("SequenceTrack").Base<TrackAssetBase>();
    RecordClass<SequenceClip>("SequenceClip")
        .Base<TimelineClipBase>()
        .Field("playBackwards", &SequenceClip::playBackwards);
}

}
