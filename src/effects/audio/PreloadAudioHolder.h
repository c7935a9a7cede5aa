#pragma once

#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

/// Sounds whose clips are unpacked ahead of their first use, a few in each frame.
class PreloadAudioHolder : public Engine::Asset {
public:
    static constexpr int EventsPerFrame = 5;

    Engine::List<Engine::Ref<AudioEventData>> audioForPreload;

    void PreloadAudio() const { AudioEventManager::StartPreloadingAudio(audioForPreload, EventsPerFrame); }
};

}
