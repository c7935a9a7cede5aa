#pragma once

#include "animation/BaseAnimationEvents.h"
#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

/// Hears the events of a raccoon's clips and hands them on to the enemy that owns it. It stands beside the machine.
class RaccoonAnimationEvents : public BaseAnimationEvents {
public:
    Engine::CallbackList<> onRaccoonDisappear, onDespawn, onDefeatEnd, onAlertEnd;
    Engine::CallbackList<float> onScreenSlam; // the side of the screen, -1 to 1
    int raccoonAudioIndex = 0;                // which argument of `PlayRaccoonAudioEvent` is its voice

    void PlayRaccoonAudioEvent(AudioEventData* basic, AudioEventData* big, AudioEventData* runner,
                               AudioEventData* flyer, AudioEventData* splitter);

    static void Register();
};

}
