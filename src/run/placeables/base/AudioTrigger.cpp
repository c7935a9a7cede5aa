/*
 * Plays a sound from its own place when something enters it, and stays in the world for the length
 * of the echo.
 */
#include "run/placeables/base/AudioTrigger.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AudioTrigger::PlayTriggerSound() const { audioEventOnTrigger.PlayOnPosition(GetTransform()); }

Vector3 AudioTrigger::DeSpawnPosition() const { return GetTransform().Position() + Forward * reverbDistance; }

void AudioTrigger::OnCustomTriggerEnter(CollidableObject* col) {
    CollidableObject::OnCustomTriggerEnter(col);
    // Read after the base call, so a trigger cleared during that call stays silent.
    if (!cleared) PlayTriggerSound();
}

void AudioTrigger::Register() {
    Class<AudioTrigger, CollidableObject>("AudioTrigger")
        .Field("audioEventOnTrigger", &AudioTrigger::audioEventOnTrigger)
        .Field("reverbDistance", &AudioTrigger::reverbDistance);
}

}
