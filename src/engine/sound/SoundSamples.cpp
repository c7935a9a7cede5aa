#include "engine/sound/SoundSamples.h"

#include <sndfile.h>

#include "engine/base/Error.h"
#include "engine/frame/Frame.h"
#include "engine/sound/SoundOutput.h"

namespace Engine {
namespace {

constexpr int64_t LongestSound = 48'000 * 60 * 15; // frames: a quarter of an hour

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

/// An open file. Only one worker at a time uses it.
struct SoundSamples::Unpacker {
    explicit Unpacker(const std::vector<uint8_t>& bytes) : file{bytes} {
        reader.reset(sf_open_virtual(&operations, SFM_READ, &info, &file));
    }

    /// Gives the number of frames that the file has there.
    int64_t Unpack(int64_t start, int64_t wanted, int16_t* to) {
        levels.resize(static_cast<size_t>(wanted * info.channels));
        GoTo(start, wanted);
        const int64_t read = sf_readf_float(reader.get(), levels.data(), wanted);
        std::transform(levels.begin(), levels.begin() + read * info.channels, to, FromLevel);
        at = start + read;
        return read;
    }

    /// Where the library has less than two seconds to skip, it ends up some milliseconds off. So it reads on.
    void GoTo(int64_t start, int64_t room) {
        const bool isNear = at < start && start - at < 3 * info.samplerate;
        while (isNear && at < start) {
            const int64_t read = sf_readf_float(reader.get(), levels.data(), std::min(start - at, room));
            if (read <= 0) break;
            at += read;
        }
        if (at != start) sf_seek(reader.get(), start, SEEK_SET);
    }

    SoundBytes file;
    SF_VIRTUAL_IO operations = SoundBytes::Operations();
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> reader{nullptr, sf_close};
    int64_t at = 0;
    std::vector<float> levels;
};

SoundSamples::SoundSamples(int channels, int rate, int64_t frames)
    : channels(channels), rate(rate), frames(frames),
      blocks(static_cast<size_t>((frames + BlockFrames - 1) / BlockFrames)) {}

SoundSamples::~SoundSamples() = default;

std::shared_ptr<SoundSamples> SoundSamples::FromLevels(int channels, int rate, const std::vector<float>& interleaved) {
    std::shared_ptr<SoundSamples> made(new SoundSamples(channels, rate, std::ssize(interleaved) / channels));
    for (int64_t i = 0; i < std::ssize(made->blocks); ++i) {
        const int64_t count = made->FramesIn(i) * channels;
        auto& samples = made->blocks[static_cast<size_t>(i)].samples =
            std::make_unique<int16_t[]>(static_cast<size_t>(count));
        std::transform(interleaved.begin() + i * BlockFrames * channels,
                       interleaved.begin() + i * BlockFrames * channels + count, samples.get(), FromLevel);
    }
    return made;
}

std::shared_ptr<SoundSamples> SoundSamples::Read(const std::vector<uint8_t>& file) {
    // The library would try its readers of thirty other kinds of files.
    const auto startsWith = [&](std::string_view mark) {
        return file.size() > mark.size() && std::equal(mark.begin(), mark.end(), file.begin());
    };
    if (!startsWith("OggS") && !startsWith("RIFF")) throw FormatError("it is neither Ogg nor WAV");
    if (!IsWhole(file)) throw FormatError("it ends too early");
    auto unpacker = std::make_unique<Unpacker>(file);
    if (!unpacker->reader) throw FormatError(sf_strerror(nullptr));
    const SF_INFO& info = unpacker->info;
    if (info.channels < 1 || info.channels > 2)
        throw FormatError("it has " + std::to_string(info.channels) + " channels");
    if (info.samplerate < 1000 || info.samplerate > 192'000)
        throw FormatError("its rate is " + std::to_string(info.samplerate));
    if (info.frames > LongestSound) throw FormatError("it is too long");
    if (info.frames < 1) throw FormatError("it is empty");

    std::shared_ptr<SoundSamples> made(new SoundSamples(info.channels, info.samplerate, info.frames));
    const int64_t claimed = made->FramesIn(0);
    auto& first = made->blocks[0].samples = std::make_unique<int16_t[]>(static_cast<size_t>(claimed * info.channels));
    const int64_t read = unpacker->Unpack(0, claimed, first.get());
    if (read == 0) throw FormatError("it is empty");
    if (read < claimed) { // the header's length is only a claim
        made->frames = read;
        made->blocks.resize(1);
    }
    if (made->blocks.size() == 1) return made;
    made->unpacker = std::move(unpacker);
    if (made->IsLong()) return made;
    for (Block& block : made->blocks) block.neededAt = 0;
    std::lock_guard lock(SoundOutput::The().lock);
    made->StartUnpacking();
    return made;
}

void SoundSamples::KeepAhead(double place, bool loops) {
    if (!IsLong() || !unpacker) return;
    const int64_t now = SoundOutput::The().Clock();
    const int count = static_cast<int>(blocks.size());
    playing = std::min(static_cast<int>(place / BlockFrames), count - 1);
    bool isMoreNeeded = false; // than jobs were posted for, however far they are: recorded runs repeat
    for (int i = playing; i < playing + BlocksAhead && (i < count || loops); ++i)
        isMoreNeeded |= std::exchange(blocks[static_cast<size_t>(i % count)].neededAt, now) < 0;
    // Where it begins it may begin again at any moment.
    for (size_t i = 1; i < blocks.size(); ++i)
        if (blocks[i].neededAt < now - SoundClock::Rate) blocks[i] = {};
    if (isMoreNeeded) StartUnpacking();
}

int SoundSamples::FindNeeded() const {
    const int count = static_cast<int>(blocks.size());
    for (int i = 0; i < count; ++i) {
        const int at = (playing + i) % count;
        const Block& block = blocks[static_cast<size_t>(at)];
        if (!block.samples && block.neededAt >= 0) return at;
    }
    return -1;
}

// A job that captures nothing takes no memory, and so music costs a steady frame none.
void SoundSamples::StartUnpacking() {
    Waiting().push_back(weak_from_this());
    Frame::RunOnPool([] {
        std::unique_lock lock(SoundOutput::The().lock);
        while (!Waiting().empty()) {
            const std::shared_ptr<SoundSamples> next = Waiting().front().lock();
            Waiting().erase(Waiting().begin());
            if (next) next->Unpack(lock);
        }
    });
}

std::vector<std::weak_ptr<SoundSamples>>& SoundSamples::Waiting() {
    static auto& waiting = *new std::vector<std::weak_ptr<SoundSamples>>;
    return waiting;
}

void SoundSamples::Unpack(std::unique_lock<std::recursive_mutex>& lock) {
    if (!unpacker || std::exchange(isUnpacking, true)) return; // another worker sees what is needed by now
    for (int block = FindNeeded(); block >= 0; block = FindNeeded()) {
        lock.unlock();
        const int64_t count = FramesIn(block);
        auto samples = std::make_unique<int16_t[]>(static_cast<size_t>(count * channels));
        unpacker->Unpack(block * BlockFrames, count, samples.get());
        lock.lock();
        blocks[static_cast<size_t>(block)].samples = std::move(samples);
    }
    isUnpacking = false;
    if (!IsLong()) unpacker.reset();
}

}
