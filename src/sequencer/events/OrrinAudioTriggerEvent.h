#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/Callbacks.h"
#include "sequencer/events/OrrinTriggerEvent.h"

namespace Pentaro::Orrin {

/// Plays a sound event. One that may not play now is skipped.
class OrrinAudioTriggerEvent : public OrrinTriggerEvent {
public:
    /// Plays it with this volume and pitch, and takes it back when it has ended.
    /// Not built yet: AudioEventManager, which does this.
    inline static Engine::Callback<Engine::Asset&, float, float> playAudioEvent;

    Engine::Ref<Engine::Asset> audioEventData;
    float volume = 1, pitch = 1;
    Engine::Ref<Engine::SceneObject> parent; // for tools

    static void Register();

protected:
    void OnEnterCallback(int frame) override;
};

}
