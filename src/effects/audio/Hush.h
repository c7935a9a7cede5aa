#pragma once

namespace Brenvik::Velmora {

class GameAudioEventManager;

/// Silences music and looping sounds while something else plays, and gives back only what it took.
class Hush {
public:
    void Begin(GameAudioEventManager& audio);
    /// Does nothing unless it has begun.
    void End(GameAudioEventManager& audio);

private:
    bool hasMutedMusic = false;
    bool hasMutedLoops = false;
};

}
