#include "sound/AudioEventBehaviour.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventManager.h"

namespace Brenvik {

void AudioEventBehaviour::WhenEnabled() {
    if (!audioEventData) return;
    audioEvent = AudioEventManager::CreateAudioEvent(&audioEventData->GetAudioEventData(), nullptr,
                                                     EAudioEventAttributes::AutoDelete);
    if (!audioEvent) return;
    audioEvent->SetVolume(volume);
    audioEvent->SetPitch(pitch);
    audioEvent->Play();
}

void AudioEventBehaviour::WhenDisabled() {
    if (audioEvent) audioEvent->Stop();
    audioEvent = nullptr;
}

void AudioEventBehaviour::Register() {
    Engine::Class<AudioEventBehaviour, Component>("AudioEventBehaviour")
        .Field("audioEventData", &AudioEventBehaviour::audioEventData)
        .Field("volume", &AudioEventBehaviour::volume)
        .Field("pitch", &AudioEventBehaviour::pitch);
}

}
