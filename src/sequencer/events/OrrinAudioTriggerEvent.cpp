/*
 * Plays a sound with its own volume and pitch when the event is entered, and does nothing if no
 * data is set or the manager gives no sound.
 */
#include "sequencer/events/OrrinAudioTriggerEvent.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventManager.h"

namespace Pentaro::Orrin {

void OrrinAudioTriggerEvent::OnEnterCallback(int) {
    if (!audioEventData) return;
    Brenvik::AudioEvent* sound = Brenvik::AudioEventManager::CreateAudioEvent(&audioEventData->GetAudioEventData());
    if (!sound) return;
    sound->Release(); // first, so that the pool gets it back even if it fails to play
    // Volume and pitch are set before Play, so that the sound starts with them.
    sound->SetVolume(volume);
    sound->SetPitch(pitch);
    sound->Play();
}

// parent is registered as a field too, though playing does not read it.
void OrrinAudioTriggerEvent::Register() {
    Engine::Class<OrrinAudioTriggerEvent, OrrinTriggerEvent>("OrrinAudioTriggerEvent")
        .Field("audioEventData", &OrrinAudioTriggerEvent::audioEventData)
        .Field("volume", &OrrinAudioTriggerEvent::volume)
        .Field("pitch", &OrrinAudioTriggerEvent::pitch)
        .Field("parent", &OrrinAudioTriggerEvent::parent);
}

}
