#pragma once

namespace Brenvik {

/// Where the phone sends the game's sound. This platform needs no telling.
class AudioPlugin {
public:
    static void ForceToSpeaker() {}
    static void SetCorrectAudioSessionType() {}
};

}
