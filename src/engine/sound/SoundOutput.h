#pragma once

#include <memory>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSamples.h"

namespace Engine {

/// What the mixing thread knows of a source. Everything here is guarded by the output's lock.
struct SoundSource::Voice {
    std::shared_ptr<SoundSamples> samples;

    bool playing = false, paused = false, loop = false;
    double position = 0;                    // in the clip's frames
    int64_t startAt = 0, endAt = INT64_MAX; // on the sample clock
    float pitch = 1;
    float left = 0, right = 0;         // where the volume goes
    float nowLeft = -1, nowRight = -1; // where it is; below 0: not heard yet
    Vector2 lastHeard{0};              // left and right
    float onset = 1;                   // rises from 0 when a loop starts or a pause ends, both in the middle of a wave
    Vector2 dying{0};                  // what is left of the waves that were cut off

    /// Call it when the voice falls silent in the middle of a wave. The wave then dies away within 10 ms, and doesn't
    /// click.
    void CutOff() { dying += std::exchange(lastHeard, Vector2(0)); }
    int64_t Length() const { return samples ? samples->Frames() : 0; }
    int Rate() const { return samples ? samples->Rate() : SoundClock::Rate; }
};

/// The one stream: mixes all voices and counts samples.
class SoundOutput {
public:
    static SoundOutput& The();

    void Add(std::shared_ptr<SoundSource::Voice> voice);
    void Remove(const std::shared_ptr<SoundSource::Voice>& voice);

    /// `stereo` none: time passes, nothing is heard.
    void Mix(float* stereo, int64_t frames);

    void OpenCard();
    void CloseCard();
    void EachFrame();
    void SetPaused(bool paused);

    int64_t Clock() const;
    std::recursive_mutex lock;
    /// Without a card, each frame appends here what would have been heard, left and right in turn.
    std::vector<float>* tape = nullptr;

private:
    static void MixVoice(SoundSource::Voice& voice, int64_t clock, float* stereo, int64_t frames);
    static void DieAway(Vector2& dying, float* stereo, int64_t frames);
    void Limit(float* stereo, int64_t frames);

    std::vector<std::shared_ptr<SoundSource::Voice>> voices;
    Vector2 dying{0}; // what is left of voices whose sources are gone
    float limiterGain = 1;
    int64_t clock = 0;
    double owed = 0; // parts of a sample that a frame left over
    uint32_t card = 0;
    bool paused = false;
};

}
