#include "engine/sound/SoundSamples.h"

#include <sndfile.h>

#include "engine/base/Error.h"
#include "engine/frame/Frame.h"

namespace Engine {
namespace {

constexpr int64_t LongestSound = 48'000 * 60 * 15; // frames: a quarter of an hour
constexpr int64_t UnpackedAtOnce = 48'000 / 2;     // frames

/// A file in memory, as the reader of sound files wants it.
struct SoundBytes {
    std::vector<uint8_t> bytes;
    sf_count_t at = 0;

    static SF_VIRTUAL_IO Operations() {
        SF_VIRTUAL_IO operations{};
        operations.get_filelen = [](void* self) { return static_cast<sf_count_t>(Of(self).bytes.size()); };
        operations.seek = [](sf_count_t offset, int whence, void* self) {
            auto& file = Of(self);
            const auto size = static_cast<sf_count_t>(file.bytes.size());
            const sf_count_t base = whence == SEEK_CUR ? file.at : whence == SEEK_END ? size : 0;
            return file.at = std::clamp<sf_count_t>(base + offset, 0, size);
        };
        operations.read = [](void* to, sf_count_t count, void* self) {
            auto& file = Of(self);
            count = std::clamp<sf_count_t>(count, 0, static_cast<sf_count_t>(file.bytes.size()) - file.at);
            std::copy_n(file.bytes.begin() + file.at, count, static_cast<uint8_t*>(to));
            file.at += count;
            return count;
        };
        operations.write = [](const void*, sf_count_t, void*) -> sf_count_t { return 0; };
        operations.tell = [](void* self) { return Of(self).at; };
        return operations;
    }
    static SoundBytes& Of(void* self) { return *static_cast<SoundBytes*>(self); }
};

/// The library plays what there is of a file that ends too early.
bool IsWhole(const std::vector<uint8_t>& file) {
    const auto at = [&](size_t place) { return place < file.size() ? size_t(file[place]) : 0; };
    if (file[0] ==
        'R') { // WAV tells its length; an unknown one is all ones, and a last odd byte may lack its neighbour
        const size_t length = at(4) | at(5) << 8 | at(6) << 16 | at(7) << 24;
        return length == UINT32_MAX || length + 8 <= file.size() + 1;
    }
    // Ogg: page after page, and the last one is marked.
    bool isLast = false;
    size_t page = 0;
    while (page < file.size() && at(page) == 'O') {
        isLast = at(page + 5) & 4;
        const size_t parts = at(page + 26), table = page + 27;
        page = table + parts;
        for (size_t i = 0; i < parts; ++i) page += at(table + i);
    }
    return isLast && page <= file.size();
}

int16_t FromLevel(float level) {
    if (std::isnan(level)) return 0;
    return static_cast<int16_t>(
        std::clamp<float>(level * SoundSamples::Full + std::copysign(0.5f, level), INT16_MIN, INT16_MAX));
}

}

/// An open file, and the samples that it fills.
struct SoundSamples::Unpacker {
    explicit Unpacker(const std::vector<uint8_t>& bytes) : file{bytes} {
        reader.reset(sf_open_virtual(&operations, SFM_READ, &info, &file));
    }

    /// False when the file gives no more.
    bool UnpackMore() {
        const int64_t ready = samples->ready;
        const int64_t wanted = std::min(UnpackedAtOnce, samples->frames - ready);
        std::vector<float> levels(static_cast<size_t>(wanted * info.channels));
        const int64_t read = sf_readf_float(reader.get(), levels.data(), wanted);
        std::ranges::transform(levels, samples->values.get() + ready * info.channels, FromLevel);
        samples->ready = ready + read;
        return read == wanted && ready + read < samples->frames;
    }

    SoundBytes file;
    SF_VIRTUAL_IO operations = SoundBytes::Operations();
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> reader{nullptr, sf_close};
    std::shared_ptr<SoundSamples> samples;
};

SoundSamples::SoundSamples(int channels, int rate, int64_t frames)
    : channels(channels), rate(rate), frames(frames),
      values(std::make_unique_for_overwrite<int16_t[]>(static_cast<size_t>(frames * channels))) {}

std::shared_ptr<SoundSamples> SoundSamples::FromLevels(int channels, int rate, const std::vector<float>& interleaved) {
    std::shared_ptr<SoundSamples> made(new SoundSamples(channels, rate, std::ssize(interleaved) / channels));
    std::transform(interleaved.begin(), interleaved.begin() + made->frames * channels, made->values.get(), FromLevel);
    made->ready = made->frames;
    return made;
}

std::shared_ptr<SoundSamples> SoundSamples::Read(const std::vector<uint8_t>& file) {
    // The library would try its readers of thirty other kinds of files.
    const auto startsWith = [&](std::string_view mark) {
        return file.size() > mark.size() && std::equal(mark.begin(), mark.end(), file.begin());
    };
    if (!startsWith("OggS") && !startsWith("RIFF")) throw FormatError("it is neither Ogg nor WAV");
    if (!IsWhole(file)) throw FormatError("it ends too early");
    auto unpacker = std::make_shared<Unpacker>(file);
    if (!unpacker->reader) throw FormatError(sf_strerror(nullptr));
    const SF_INFO& info = unpacker->info;
    if (info.channels < 1 || info.channels > 2)
        throw FormatError("it has " + std::to_string(info.channels) + " channels");
    if (info.samplerate < 1000 || info.samplerate > 192'000)
        throw FormatError("its rate is " + std::to_string(info.samplerate));
    if (info.frames > LongestSound) throw FormatError("it is too long");
    if (info.frames < 1) throw FormatError("it is empty");

    std::shared_ptr<SoundSamples> made(new SoundSamples(info.channels, info.samplerate, info.frames));
    unpacker->samples = made;
    const bool hasMore = unpacker->UnpackMore();
    if (made->ready == 0) throw FormatError("it is empty");
    if (!hasMore) {
        made->frames = made->ready; // the header's length is only a claim
        return made;
    }
    Frame::RunOnPool([unpacker] {
        while (unpacker->UnpackMore()) {
        }
    });
    return made;
}

}
