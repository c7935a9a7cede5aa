#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

namespace Engine {

/// The samples of a sound, in whole numbers: as floats they would take twice the room.
class SoundSamples {
public:
    static constexpr float Full = 16'384; // leaves room for the peaks that packing adds

    /// Of an Ogg or WAV file, on any thread. Unpacks the beginning; a worker does the rest, far faster than it plays.
    /// Throws FormatError that tells what is wrong.
    static std::shared_ptr<SoundSamples> Read(const std::vector<uint8_t>& file);
    static std::shared_ptr<SoundSamples> FromLevels(int channels, int rate, const std::vector<float>& interleaved);

    int Channels() const { return channels; }
    int Rate() const { return rate; }
    int64_t Frames() const { return frames; }

    /// One sample for each channel. None while it isn't unpacked, which plays as silence.
    const int16_t* Find(int64_t frame) const { return frame < ready ? &values[frame * channels] : nullptr; }

private:
    struct Unpacker;
    SoundSamples(int channels, int rate, int64_t frames);

    int channels, rate;
    int64_t frames;
    std::unique_ptr<int16_t[]> values; // the channels in turn
    std::atomic<int64_t> ready{0};     // only these may be read; a worker raises the count
};

}
