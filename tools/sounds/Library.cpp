#include "Library.h"

#include <fmt/core.h>
#include <sndfile.h>

#include <cmath>
#include <fstream>

#include "Instruments.h"

namespace {

using Path = std::filesystem::path;

void WriteOgg(const Path& path, const Samples& samples) {
    SF_INFO info{};
    info.samplerate = Rate;
    info.channels = 1;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
    if (!file) throw std::runtime_error(path.string() + ": " + sf_strerror(nullptr));
    double quality = 0.25;
    sf_command(file, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    constexpr size_t Block = 4096; // the encoder takes what it gets onto its stack
    for (size_t at = 0; at < samples.size(); at += Block)
        sf_write_float(file, &samples[at], static_cast<sf_count_t>(std::min(Block, samples.size() - at)));
    sf_close(file);
}

/// Empty if there is no such file.
Samples ReadOgg(const Path& path) {
    SF_INFO info{};
    SNDFILE* file = sf_open(path.c_str(), SFM_READ, &info);
    if (!file) return {};
    Samples samples(static_cast<size_t>(info.frames));
    sf_read_float(file, samples.data(), info.frames);
    sf_close(file);
    return samples;
}

/// The step from a loop's last sample to its first, as a fraction of the largest step in the 20 ms around it.
float SeamStep(const Samples& samples) {
    float largest = 0;
    for (size_t i = 1; i < Rate / 100; ++i) {
        const size_t mirrored = samples.size() - i;
        largest = std::max(
            {largest, std::abs(samples[i] - samples[i - 1]), std::abs(samples[mirrored] - samples[mirrored - 1])});
    }
    return std::abs(samples.front() - samples.back()) / largest;
}

/// The first take has the sound's own name.
std::string TakeName(const std::string& name, size_t take) {
    return take == 0 ? name : fmt::format("{}_{}", name, take + 1);
}

std::string ClipsText(const std::string& name, size_t takes, const Playing& playing) {
    const std::string more = playing.percentHeard < 100 ? fmt::format(R"(, "probability": {})", playing.percentHeard)
                             : playing.beatsPerMinute > 0
                                 ? fmt::format(R"(, "beatsPerMinute": {})", playing.beatsPerMinute)
                                 : "";
    std::string clips;
    for (size_t take = 0; take < takes; ++take)
        clips += fmt::format(R"({}{{"clipReference": "sounds/{}"{}}})", take ? ", " : "", TakeName(name, take), more);
    if (playing.percentHeard < 100)
        return fmt::format(R"([{}, {{"probability": {}}}], "playMode": "Probability")", clips,
                           takes * static_cast<size_t>(100 - playing.percentHeard));
    return takes > 1 ? "[" + clips + R"(], "playMode": "RandomNoRepeat")" : clips;
}

std::string EventText(const std::string& name, size_t takes, bool loops, const Playing& playing) {
    std::string text =
        fmt::format(R"({{"type": "{}AudioEventData", "//": "Written by tools/sounds.",
 "audioDefinitions": {}, "sourceData": {{"mixer": "sounds/mixer", "mixerGroup": "{}"}},
 "priority": "{}")",
                    playing.climbs ? "Climbing" : "", ClipsText(name, takes, playing), playing.group, playing.priority);
    if (loops)
        text += R"(, "loopMode": "LoopSingle", "fadeInOut": {"fadeOutTime": {"min": 0.25, "max": 0.25}})";
    else
        text += fmt::format(R"(, "instanceLimit": {}, "stealInstance": "StealOldest")", playing.instanceLimit);
    if (playing.pitchSpread > 0)
        text += fmt::format(R"(, "pitch": {{"min": {:.2f}, "max": {:.2f}}})", 1 - playing.pitchSpread,
                            1 + playing.pitchSpread);
    // From an A these are D, E, F#, A, B and D, which every world's key has; then it rocks around the upper D.
    if (playing.climbs)
        text +=
            R"(, "semitones": [-7, -5, -3, 0, 2, 5, 2, 0], "repeatFrom": 4, "restartAfter": 0.45, "overlappingLimitRelativeLength": 0.2)";
    return text + "}\n";
}

}

void Library::Add(const std::string& name, const std::vector<Recording>& takes, const Playing& playing) {
    for (size_t take = 0; take < takes.size(); ++take) AddClip(TakeName(name, take), takes[take], playing.loudness);
    std::ofstream(folder / (name + ".json")) << EventText(name, takes.size(), takes.front().Loops(), playing);
    SeedChance(1); // so that changing one sound leaves the next as it is
}

void Library::AddClip(const std::string& name, const Recording& recording, float loudness) {
    const Path path = folder / (name + ".ogg"), fresh = folder / (name + ".new");
    std::filesystem::create_directories(path.parent_path());
    WriteOgg(fresh, recording.Master(loudness));
    const Samples heard = ReadOgg(fresh);
    // Each Ogg file gets a random serial number, so only the samples tell whether it has changed.
    if (heard == ReadOgg(path))
        std::filesystem::remove(fresh);
    else
        std::filesystem::rename(fresh, path);

    const float seam = recording.Loops() ? SeamStep(heard) : 0;
    fmt::print("{:26} {:5.1f} s {:4} KB  mean {:5.1f} dB  loudest {:5.1f} dB  peak {:.2f}  seam {:.2f}\n", name,
               static_cast<double>(heard.size()) / Rate, std::filesystem::file_size(path) / 1024, MeanLoudness(heard),
               LoudestMoment(heard), Peak(heard), seam);
    if (Peak(heard) > 0.9f) throw std::runtime_error(name + " is about to clip");
    if (seam > 1) throw std::runtime_error(name + " clicks where it repeats");
}
