/*
 * Gives each play of a sound the next pitch of a scale, and starts over after a long enough gap.
 */
#include "sound/ClimbingAudioEventData.h"

#include "engine/registry/Class.h"

namespace Brenvik {

AudioEventData& ClimbingAudioEventData::GetAudioEventData() {
    const double now = Engine::SoundClock::Now();
    if (now - std::exchange(lastPlayed, now) > restartAfter) nextStep = 0;
    // With steps 0, 2, 4 and repeatFrom 1 the plays run 0, 2, 4, 2, 4. The list needs at least one
    // step.
    if (nextStep >= semitones.Count()) nextStep = repeatFrom;
    // Twelve semitones double the pitch.
    pitch.min = pitch.max = std::exp2(static_cast<float>(semitones[static_cast<size_t>(nextStep++)]) / 12);
    return *this;
}

void ClimbingAudioEventData::Register() {
    Engine::Class<ClimbingAudioEventData, AudioEventData>("ClimbingAudioEventData")
        .Field("semitones", &ClimbingAudioEventData::semitones)
        .Field("repeatFrom", &ClimbingAudioEventData::repeatFrom)
        .Field("restartAfter", &ClimbingAudioEventData::restartAfter);
}

}
