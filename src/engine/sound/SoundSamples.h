#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

namespace Engine {

/// The samples of a sound, in whole numbers: as floats they would take twice the room. Of a long one only what plays
/// soon is unpacked.
///
/// All but the making happens under the lock of `SoundOutput`, since the mixing thread reads here.
class SoundSamples : public std::enable_shared_from_this<SoundSamples> {
public:
    static constexpr float Full = 16'384; // leaves room for the peaks that packing adds

    /// Of an Ogg or WAV file. Unpacks the beginning, which takes a moment, on any thread. Throws FormatError that tells
    /// what is wrong.
    static std::shared_ptr<SoundSamples> Read(const std::vector<uint8_t>& file);
    static std::shared_ptr<SoundSamples> FromLevels(int channels, int rate, const std::vector<float>& interleaved);
    ~SoundSamples();

    int Channels() const { return channels; }
    int Rate() const { return rate; }
    int64_t Frames() const { return frames; }

    /// One sample for each channel. None while they aren't unpacked, which plays as silence.
    const int16_t* Find(int64_t frame) const {
        const int16_t* block = blocks[static_cast<size_t>(frame / BlockFrames)].samples.get();
        return block ? block + frame % BlockFrames * channels : nullptr;
    }
    /// Has a worker unpack what a voice at this place plays within the next seconds, and drops what is long past.
    void KeepAhead(double place, bool loops);

private:
    static constexpr int64_t BlockFrames = 16'384;
    static constexpr int MostBlocksHeld = 12; // a sound with more is unpacked bit by bit
    static constexpr int BlocksAhead = 8;     // four seconds of music

    struct Block {
        std::unique_ptr<int16_t[]> samples;
        int64_t neededAt = -1; // on the sample clock; below 0: never
    };
    struct Unpacker;

    SoundSamples(int channels, int rate, int64_t frames);
    bool IsLong() const { return std::ssize(blocks) > MostBlocksHeld; }
    int64_t FramesIn(int64_t block) const { return std::min(BlockFrames, frames - block * BlockFrames); }
    void StartUnpacking();
    void Unpack(std::unique_lock<std::recursive_mutex>& lock);
    static std::vector<std::weak_ptr<SoundSamples>>& Waiting();
    int FindNeeded() const;

    int channels, rate;
    int64_t frames;
    std::vector<Block> blocks;
    std::unique_ptr<Unpacker> unpacker; // none when all is unpacked for good
    int playing = 0;                    // the block that is needed first
    bool isUnpacking = false;
};

}
