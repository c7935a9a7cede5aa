#pragma once

#include "sound/AudioEventData.h"

namespace Brenvik {

/// A sound that climbs a scale while it is played in quick succession, as coins do.
class ClimbingAudioEventData : public AudioEventData {
public:
    Engine::List<int> semitones; // the steps, counted from the clip's own pitch
    int repeatFrom = 0;          // the step that follows the last one
    float restartAfter = 0.5f;   // seconds of silence after which it begins at the first step again

    /// Each call is one play: it takes the next step.
    AudioEventData& GetAudioEventData() override;

    static void Register();

private:
    int nextStep = 0;
    double lastPlayed = 0;
};

}
