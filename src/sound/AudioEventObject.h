#pragma once

#include "sound/AudioEvent.h"

namespace Brenvik {

/// A sound that other components hold and play once.
struct AudioEventObject {
    Engine::Ref<AbstractAudioEventData> audioEventData;
    float volume = 1, pitch = 1;
    float delay = 0; // a time on the sample clock: one that is over starts at once
    Engine::Ref<Engine::Transform> attachTransform;
    int userDefinedPlayIndex = 0;

    bool HasData() const { return static_cast<bool>(audioEventData); }
    void Play() const { InternalPlay(volume, pitch, nullptr, nullptr); }
    void PlayOnPosition(const Engine::Transform& transform) const { InternalPlay(volume, pitch, nullptr, &transform); }
    void InternalPlay(float playVolume, float playPitch, std::shared_ptr<AudioEventInfo> info,
                      const Engine::Transform* position) const;
};

}
