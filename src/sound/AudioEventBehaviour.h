#pragma once

#include "sound/AudioEvent.h"

namespace Brenvik {

/// Plays a sound while it is enabled, and lets it fade out afterwards.
class AudioEventBehaviour : public Engine::Component {
public:
    Engine::Ref<AudioEventData> audioEventData;
    float volume = 1, pitch = 1;

    void WhenEnabled() override;
    void WhenDisabled() override;
    static void Register();

private:
    AudioEventHandle audioEvent;
};

}
