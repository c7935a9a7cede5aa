#include "effects/timeline/PlayAudioEventTrack.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventManager.h"

namespace Brenvik {
namespace {

class PlayAudioEventMixerBehaviour : public MixerBehaviourBase<PlayAudioEventTrack, PlayAudioEventClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object*, double step) override {
        lastInputs = inputs;
        if (step <= 0 || !player.IsPlaying()) return; // a track before this one may just have paused it
        for (const Engine::TimelineInput& input : inputs) {
            PlayAudioEventClip& clip = ClipOf(input);
            if (!clip.eventData) continue;
            if (input.weight > 0) clip.Play();
            if (clip.isTrigger) continue;
            if (input.weight > 0)
                clip.SetVolume(input.weight);
            else
                clip.Stop();
        }
    }

    void OnPause() override { StopAllAudios(); }
    void OnGraphStop() override { StopAllAudios(); }

private:
    void StopAllAudios() {
        for (const Engine::TimelineInput& input : lastInputs) ClipOf(input).Stop();
    }

    Inputs lastInputs;
};

}

void PlayAudioEventClip::Play() {
    if (audioEvent || (isTrigger && wasTriggered)) return;
    wasTriggered = true;
    audioEvent = AudioEventManager::CreateAudioEvent(eventData);
    if (audioEvent) audioEvent->Play();
}

void PlayAudioEventClip::Stop() {
    if (!audioEvent) return;
    audioEvent->Stop();
    audioEvent->Release();
    audioEvent = nullptr;
}

void PlayAudioEventClip::SetVolume(float volume) {
    if (audioEvent) audioEvent->SetVolume(volume);
}

std::unique_ptr<Engine::TimelineMixer> PlayAudioEventTrack::MakeMixer(Engine::TimelinePlayer& player) {
    return std::make_unique<PlayAudioEventMixerBehaviour>(*this, player);
}

void PlayAudioEventTrack::Register() {
    Engine::RecordClass<PlayAudioEventTrack>("PlayAudioEventTrack").Base<TrackAssetBase>();
    Engine::RecordClass<PlayAudioEventClip>("PlayAudioEventClip")
        .Base<TimelineClipBase>()
        .Field("eventData", &PlayAudioEventClip::eventData)
        .Field("isTrigger", &PlayAudioEventClip::isTrigger);
}

}
