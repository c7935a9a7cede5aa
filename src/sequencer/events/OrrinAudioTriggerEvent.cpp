#include "sequencer/events/OrrinAudioTriggerEvent.h"

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

void OrrinAudioTriggerEvent::OnEnterCallback(int) {
    if (audioEventData) playAudioEvent(*audioEventData, volume, pitch);
}

void OrrinAudioTriggerEvent::Register() {
    Engine::Class<OrrinAudioTriggerEvent, OrrinTriggerEvent>("OrrinAudioTriggerEvent")
        .Field("audioEventData", &OrrinAudioTriggerEvent::audioEventData)
        .Field("volume", &OrrinAudioTriggerEvent::volume)
        .Field("pitch", &OrrinAudioTriggerEvent::pitch)
        .Field("parent", &OrrinAudioTriggerEvent::parent);
}

}
