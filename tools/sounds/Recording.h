#pragma once

#include <vector>

/// Samples a second. Everything is mono: the game is played on phones.
inline constexpr int Rate = 32000;

using Samples = std::vector<float>;

/// A tape that notes and noises are added to.
class Recording {
public:
    /// One that grows with what is added.
    Recording() = default;
    /// One of a fixed length. What rings beyond its end goes on at its start, so that it repeats without a seam.
    static Recording Loop(double seconds);

    Recording& Add(double at, const Samples& sound, float gain = 1);
    /// Adds a room: `wet` is its share, `seconds` how long it rings.
    Recording& Room(float wet, float seconds);

    bool Loops() const { return loops; }
    /// The samples at a loudness in dB: a loop's mean, or that of a one-shot's loudest tenth of a second. Peaks are
    /// rounded off before they would clip, and a silent end is cut.
    Samples Master(float loudness) const;

private:
    Samples samples;
    bool loops = false;
};

/// Loudness in dB below full scale, without the bass that a phone doesn't play.
float MeanLoudness(const Samples& samples);
float LoudestMoment(const Samples& samples);
float Peak(const Samples& samples);
