/*
 * Passes the events of a raccoon's clips on to callback lists, and picks the raccoon's voice for
 * sounds. A clip names one sound for each of five kinds, and `raccoonAudioIndex` decides which of
 * them is heard.
 */
#include "run/setpieces/raccoons/RaccoonAnimationEvents.h"

#include "engine/registry/Class.h"
#include "sound/AudioEventData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RaccoonAnimationEvents::PlayRaccoonAudioEvent(AudioEventData* basic, AudioEventData* big, AudioEventData* runner,
                                                   AudioEventData* flyer, AudioEventData* splitter) {
    const std::array voices{basic, big, runner, flyer, splitter};
    // Index 2 plays the runner's sound, while -1 or 5 lies outside the five and falls back to the
    // basic one.
    const bool isKnown = raccoonAudioIndex >= 0 && raccoonAudioIndex < std::ssize(voices);
    PlayOneShotAudioEvent(isKnown ? voices[raccoonAudioIndex] : basic);
}

void RaccoonAnimationEvents::Register() {
    using Self = RaccoonAnimationEvents;
    Class<Self, BaseAnimationEvents>("RaccoonAnimationEvents")
        .Field("raccoonAudioIndex", &Self::raccoonAudioIndex)
        .Call("PlayRaccoonAudioEvent", &Self::PlayRaccoonAudioEvent)
        .Raises("RaccoonDisappear", &Self::onRaccoonDisappear)
        .Raises("MoveWithPlayer", &Self::onScreenSlam)
        .Raises("Despawn", &Self::onDespawn)
        .Raises("DefeatEnd", &Self::onDefeatEnd)
        .Raises("EndAlert", &Self::onAlertEnd);
}

}
