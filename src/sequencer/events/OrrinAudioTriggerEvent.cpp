#include "sequencer/events/OrrinAudioTriggerEvent.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventManager.h"

namespace Pentaro::Orrin {

void OrrinAudioTriggerEvent::OnEnterCallback(int) {
    if (!audioEventData) return;
    Brenvik::AudioEvent* sound = Brenvik::AudioEventManager::CreateAudioEvent(audioEventData);
    if (!sound) return;
    sound->SetVolume(volume);
    sound->SetPitch(pitch);
    sound->Play();
    sound->Release();
}

void OrrinAudioTriggerEvent::Register() {
    Engine::Class<OrrinAudioTriggerEvent, OrrinTriggerEvent>("OrrinAudioTriggerEvent")
        .Field("audioEventData", &OrrinAudioTriggerEvent::audioEventData)
        .Field("volume", &OrrinAudioTriggerEvent::volume)
        .Field("pitch", &OrrinAudioTriggerEvent::pitch)
        .Field("parent", &OrrinAudioTriggerEvent::parent);
}

}
