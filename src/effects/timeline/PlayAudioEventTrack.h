#pragma once

#include "effects/timeline/TrackAssetBase.h"
#include "sound/AudioEvent.h"

namespace Brenvik {

/// A trigger starts its sound once and lets it ring until the timeline pauses or stops. Any other clip sounds while it
/// is active, as loud as its weight.
class PlayAudioEventClip : public TimelineClipBase {
public:
    Engine::Ref<AudioEventData> eventData;
    bool isTrigger = true;

    void Play();
    void Stop();
    void SetVolume(float volume);

private:
    AudioEventHandle audioEvent;
    bool wasTriggered = false;
};

class PlayAudioEventTrack : public TrackOf<void, PlayAudioEventClip> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
    static void Register();
};

}
