// sounds [FOLDER]: writes the interface's sounds, wood and cloth, into content/sounds.

#include <sndfile.h>

#include <filesystem>
#include <iostream>
#include <vector>

#include "engine/maths/Maths.h"
#include "engine/maths/Random.h"

using namespace Engine;

namespace {

constexpr int Rate = 48000;

class Recording {
public:
    explicit Recording(float seconds) : samples(static_cast<size_t>(seconds * Rate)) {}

    /// A struck bar of wood: the tone, and an overtone two octaves up that dies at once.
    Recording& Wood(float at, float pitch, float loudness, float ring) {
        return Add(at, [=](float t) {
            const float strike = std::min(t / 0.002f, 1.0f);
            return loudness * strike *
                   (std::sin(2 * Pi * pitch * t) * std::exp(-t / ring) +
                    0.35f * std::sin(2 * Pi * pitch * 3.93f * t) * std::exp(-t / (ring * 0.18f)));
        });
    }

    /// Cloth in the wind: soft noise that swells from one brightness to another.
    Recording& Cloth(float at, float length, float loudness, float from, float to) {
        RandomSource noise(7);
        float low = 0, lower = 0;
        return Add(at, [=, &noise, &low, &lower](float t) {
            if (t > length) return 0.0f;
            const float part = t / length, brightness = Lerp(from, to, part);
            low += (noise.Range(-1.0f, 1.0f) - low) * brightness;
            lower += (low - lower) * 0.04f;
            return (low - lower) * loudness * std::pow(std::sin(Pi * part), 2.0f);
        });
    }

    void Write(const std::filesystem::path& file) const {
        SF_INFO info{};
        info.samplerate = Rate;
        info.channels = 1;
        info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
        SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
        if (!out) throw std::runtime_error(file.string() + ": " + sf_strerror(nullptr));
        sf_write_float(out, samples.data(), static_cast<sf_count_t>(samples.size()));
        sf_close(out);
        std::cout << file.filename().string() << ": " << std::filesystem::file_size(file) / 1024 << " KB\n";
    }

private:
    template <class F> Recording& Add(float at, F&& tone) {
        for (size_t i = static_cast<size_t>(at * Rate); i < samples.size(); ++i) {
            const float left = static_cast<float>(samples.size() - i) / Rate; // no click at the end
            samples[i] += tone(static_cast<float>(i) / Rate - at) * std::min(left / 0.01f, 1.0f);
        }
        return *this;
    }
    std::vector<float> samples;
};

constexpr float G4 = 392, C5 = 523.25f, E5 = 659.25f, G5 = 783.99f;

}

int main(int count, char** arguments) {
    try {
        const std::filesystem::path folder = count > 1 ? arguments[1] : "content/sounds";
        if (!std::filesystem::is_directory(folder))
            throw std::runtime_error(folder.string() + ": there is no such folder");
        Recording(0.12f).Wood(0, G4, 0.4f, 0.025f).Write(folder / "press.ogg");
        Recording(0.18f).Wood(0, C5, 0.35f, 0.045f).Write(folder / "release.ogg");
        Recording(0.6f)
            .Cloth(0, 0.26f, 0.5f, 0.05f, 0.3f)
            .Wood(0.09f, C5, 0.3f, 0.1f)
            .Wood(0.17f, G5, 0.28f, 0.12f)
            .Write(folder / "open.ogg");
        Recording(0.5f)
            .Cloth(0, 0.22f, 0.45f, 0.3f, 0.04f)
            .Wood(0.04f, E5, 0.26f, 0.08f)
            .Wood(0.11f, C5, 0.28f, 0.1f)
            .Write(folder / "close.ogg");
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
