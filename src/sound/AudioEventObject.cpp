/*
 * Turns a held sound with its volume, pitch and delay into one pooled instance that returns to the
 * pool when it ends.
 */
#include "sound/AudioEventObject.h"

#include "engine/objects/Transform.h"
#include "sound/AudioEventManager.h"

namespace Brenvik {

void AudioEventObject::InternalPlay(float playVolume, float playPitch, std::shared_ptr<AudioEventInfo> info,
                                    const Engine::Transform* position) const {
    constexpr float Nothing = 0.0001f;
    // Tested before the data is asked, so a silent play does not use up a step of a climbing
    // sound.
    if (playPitch <= Nothing || playVolume <= Nothing || !audioEventData) return;
    AudioEvent* instance = AudioEventManager::CreateAudioEvent(&audioEventData->GetAudioEventData(), attachTransform,
                                                               EAudioEventAttributes::AutoDelete);
    if (!instance) return;
    instance->SetVolume(playVolume);
    instance->SetPitch(playPitch);
    // Has to follow CreateAudioEvent, which moves an attached instance to its parent's origin.
    if (position) instance->GetTransform().SetPosition(position->Position());
    instance->PlayFullArg(true, userDefinedPlayIndex, std::move(info), delay, true, false);
}

}
