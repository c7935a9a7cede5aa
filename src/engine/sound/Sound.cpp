#include "engine/sound/Sound.h"

#include <sndfile.h>

#include "engine/content/Content.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "engine/sound/SoundOutput.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr int64_t LongestSound = 48'000 * 60 * 15; // frames: a quarter of an hour
constexpr int64_t UnpackedFirst = 48'000 / 2;      // frames: enough until a worker goes on
constexpr int64_t UnpackedAtOnce = 48'000 * 2;     // frames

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

/// An open file, and the samples that it fills.
struct Unpacker {
    explicit Unpacker(const std::vector<uint8_t>& bytes) : file{bytes} {
        reader.reset(sf_open_virtual(&operations, SFM_READ, &info, &file));
    }

    /// False when the file gives no more.
    bool UnpackMore() {
        const int64_t ready = samples->readyFrames;
        const int64_t wanted = std::min(ready == 0 ? UnpackedFirst : UnpackedAtOnce, samples->frames - ready);
        std::vector<float> levels(static_cast<size_t>(wanted * info.channels));
        const int64_t read = sf_readf_float(reader.get(), levels.data(), wanted);
        std::ranges::transform(levels, samples->values.get() + ready * info.channels, SoundSamples::FromLevel);
        samples->readyFrames = ready + read;
        return read == wanted && ready + read < samples->frames;
    }

    SoundBytes file;
    SF_VIRTUAL_IO operations = SoundBytes::Operations();
    SF_INFO info{};
    std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> reader{nullptr, sf_close};
    std::shared_ptr<SoundSamples> samples;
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

}

int16_t SoundSamples::FromLevel(float level) {
    if (std::isnan(level)) return 0;
    return static_cast<int16_t>(std::clamp<float>(level * Full + std::copysign(0.5f, level), INT16_MIN, INT16_MAX));
}

std::unique_ptr<Sound> Sound::FromSamples(int channels, int rate, std::vector<float> interleaved) {
    if (channels < 1 || rate < 1) throw ArgumentError("a sound needs a channel and a rate");
    auto sound = std::make_unique<Sound>();
    sound->channels = channels;
    sound->rate = rate;
    auto samples = std::make_shared<SoundSamples>(std::ssize(interleaved) / channels, channels);
    interleaved.resize(static_cast<size_t>(samples->frames * channels));
    std::ranges::transform(interleaved, samples->values.get(), SoundSamples::FromLevel);
    samples->readyFrames = samples->frames;
    sound->samples = std::move(samples);
    return sound;
}

int64_t Sound::Frames() const { return samples ? samples->frames : 0; }

std::unique_ptr<Sound> Sound::Read(const std::vector<uint8_t>& file, std::string_view name) {
    return Prepare(file, name)();
}

std::function<std::unique_ptr<Sound>()> Sound::Prepare(const std::vector<uint8_t>& file, std::string_view name) {
    const auto refuse = [&](const std::string& why) -> std::function<std::unique_ptr<Sound>()> {
        throw ContentError(std::string(name) + ": no sound that can be read: " + why);
    };
    // The library would try its readers of thirty other kinds of files.
    const auto startsWith = [&](std::string_view mark) {
        return file.size() > mark.size() && std::equal(mark.begin(), mark.end(), file.begin());
    };
    if (!startsWith("OggS") && !startsWith("RIFF")) return refuse("it is neither Ogg nor WAV");
    if (!IsWhole(file)) return refuse("it ends too early");
    auto unpacker = std::make_shared<Unpacker>(file);
    if (!unpacker->reader) return refuse(sf_strerror(nullptr));
    const SF_INFO& info = unpacker->info;
    if (info.channels < 1 || info.channels > 2) return refuse("it has " + std::to_string(info.channels) + " channels");
    if (info.samplerate < 1000 || info.samplerate > 192'000)
        return refuse("its rate is " + std::to_string(info.samplerate));
    if (info.frames > LongestSound) return refuse("it is too long");
    if (info.frames < 1) return refuse("it is empty");

    auto samples = unpacker->samples = std::make_shared<SoundSamples>(info.frames, info.channels);
    const bool hasMore = unpacker->UnpackMore();
    if (samples->readyFrames == 0) return refuse("it is empty");
    if (hasMore)
        Frame::RunOnPool([unpacker] {
            while (unpacker->UnpackMore()) {
            }
        });
    else
        samples->frames = samples->readyFrames; // the header's length is only a claim

    return [samples, channels = info.channels, rate = info.samplerate] {
        auto sound = std::make_unique<Sound>();
        sound->channels = channels;
        sound->rate = rate;
        sound->samples = samples;
        return sound;
    };
}

void RegisterSound() {
    Class<Sound, Asset>("Sound");
    RecordClass<Mixer::Group>("MixerGroup")
        .Field("name", &Mixer::Group::name)
        .Field("parent", &Mixer::Group::parent)
        .Field("volume", &Mixer::Group::volume)
        .Field("exposed", &Mixer::Group::exposed);
    RecordClass<Mixer::Setting>("MixerSetting")
        .Field("name", &Mixer::Setting::name)
        .Field("volume", &Mixer::Setting::volume);
    RecordClass<Mixer::Snapshot>("MixerSnapshot")
        .Field("name", &Mixer::Snapshot::name)
        .Field("settings", &Mixer::Snapshot::settings);
    Class<Mixer, Asset>("Mixer").Field("groups", &Mixer::groups).Field("snapshots", &Mixer::snapshots);
    Enumeration<SoundSource::RollOff>("RollOff", {{"Logarithmic", SoundSource::RollOff::Logarithmic},
                                                  {"Linear", SoundSource::RollOff::Linear},
                                                  {"Custom", SoundSource::RollOff::Custom}});
    Class<SoundSource, Component>("SoundSource")
        .Field("clip", &SoundSource::clip)
        .Field("mixer", &SoundSource::mixer)
        .Field("group", &SoundSource::group)
        .Field("volume", &SoundSource::volume)
        .Field("pitch", &SoundSource::pitch)
        .Field("mute", &SoundSource::mute)
        .Field("loop", &SoundSource::loop)
        .Field("playAtStart", &SoundSource::playAtStart)
        .Field("pan", &SoundSource::pan)
        .Field("spatialBlend", &SoundSource::spatialBlend)
        .Field("spread", &SoundSource::spread)
        .Field("doppler", &SoundSource::doppler)
        .Field("leastDistance", &SoundSource::leastDistance)
        .Field("mostDistance", &SoundSource::mostDistance)
        .Field("rollOff", &SoundSource::rollOff)
        .Field("reverbMix", &SoundSource::reverbMix)
        .Field("bypassEffects", &SoundSource::bypassEffects)
        .Field("bypassListenerEffects", &SoundSource::bypassListenerEffects)
        .Field("bypassReverbZones", &SoundSource::bypassReverbZones)
        .Field("rollOffCurve", &SoundSource::rollOffCurve)
        .Field("spatialCurve", &SoundSource::spatialCurve)
        .Field("spreadCurve", &SoundSource::spreadCurve)
        .Field("reverbCurve", &SoundSource::reverbCurve)
        .Call("Play", &SoundSource::Play)
        .Call("Stop", &SoundSource::Stop);
    Class<SoundListener, Component>("SoundListener");
    Class<ReverbZone, Component>("ReverbZone").Field("mostDistance", &ReverbZone::mostDistance);

    for (const char* ending : {"ogg", "wav"}) Content::AddPreparer(ending, typeid(Sound), &Sound::Prepare);

    SoundOutput& output = SoundOutput::The();
    Frame::OnDraw().Add(Callback<>([&output] {
        const float step = Clock::FrameStep();
        for (SoundSource* source : SoundSource::Enabled()) source->Follow(step);
        output.EachFrame();
    }));
    Frame::OnPaused().Add(Callback<bool>([&output](bool paused) { output.SetPaused(paused); }));
}

}
