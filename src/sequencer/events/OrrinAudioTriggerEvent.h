#pragma once

#include "sequencer/events/OrrinTriggerEvent.h"

namespace Brenvik {
class AudioEventData;
}

namespace Pentaro::Orrin {

/// Plays a sound event. One that may not play now is skipped.
class OrrinAudioTriggerEvent : public OrrinTriggerEvent {
public:
    Engine::Ref<Brenvik::AudioEventData> audioEventData;
    float volume = 1, pitch = 1;
    Engine::Ref<Engine::SceneObject> parent; // for tools

    static void Register();

protected:
    void OnEnterCallback(int frame) override;
};

}
