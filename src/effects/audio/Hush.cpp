/*
 * Begin mutes only what is not muted yet and notes it, so End lifts just those mutes, and a second
 * End finds both flags cleared and does nothing.
 */
#include "effects/audio/Hush.h"

#include "effects/audio/GameAudioEventManager.h"

namespace Brenvik::Velmora {

void Hush::Begin(GameAudioEventManager& audio) {
    if (!audio.MuteMusic()) {
        hasMutedMusic = true;
        audio.SetMuteMusic(true);
    }
    if (!audio.GameMuteSfxLoopable()) {
        hasMutedLoops = true;
        audio.SetGameMuteSfxLoopable(true);
    }
}

void Hush::End(GameAudioEventManager& audio) {
    if (std::exchange(hasMutedMusic, false)) audio.SetMuteMusic(false);
    if (std::exchange(hasMutedLoops, false)) audio.SetGameMuteSfxLoopable(false);
}

}
