#include "Instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <random>

namespace {

constexpr double Turn = 2 * M_PI;
constexpr float HighestPartial = 0.4f * Rate;

std::mt19937 generator;

/// Calls `at` with the time of each sample, and tapers both ends.
template <class F> Samples Render(float length, F at) {
    Samples samples(static_cast<size_t>(length * Rate));
    for (size_t i = 0; i < samples.size(); ++i) {
        const float time = static_cast<float>(i) / Rate;
        samples[i] = static_cast<float>(at(time)) * std::min({1.0f, time / 0.0015f, (length - time) / 0.01f});
    }
    return samples;
}

Samples Normalised(Samples samples) {
    const float peak = Peak(samples);
    for (float& sample : samples) sample /= peak;
    return samples;
}

/// Rises, stays until `length`, and falls.
float Held(float time, float attack, float length, float release) {
    const float level = std::clamp(std::min(time / attack, 1 - (time - length) / release), 0.0f, 1.0f);
    return level * level * (3 - 2 * level);
}

float Between(float from, float to, float part) { return from * std::pow(to / from, part); }

struct Partial {
    float ratio, gain, ring;
};

/// Partials that die away each at its own pace. The first rings longest.
Samples Struck(float pitch, float ring, std::initializer_list<Partial> partials) {
    return Render(6 * ring, [&](float time) {
        double sum = 0;
        for (const Partial& partial : partials)
            if (pitch * partial.ratio < HighestPartial)
                sum += partial.gain * std::sin(Turn * pitch * partial.ratio * time) *
                       std::exp(-time / (ring * partial.ring));
        return sum * 0.75;
    });
}

/// Lets through a band around a pitch that may move.
class BandPass {
public:
    float Next(float input, float pitch, float focus) {
        const auto g = static_cast<float>(std::tan(M_PI * pitch / Rate)); // C libraries round a float's differently
        const float band = (first + g * (input - second)) / (1 + g * (g + 1 / focus));
        first = 2 * band - first;
        second += 2 * g * band;
        return band / focus;
    }

private:
    float first = 0, second = 0;
};

/// Harmonics with a vibrato that sets in late, and some breath.
Samples Blown(float pitch, float length, float breath, std::initializer_list<float> harmonics) {
    double phase = 0;
    BandPass air;
    return Render(length + 0.09f, [&](float time) {
        phase += Turn * pitch / Rate * (1 + 0.005 * std::min(1.0f, time / 0.35f) * std::sin(Turn * 5.2 * time));
        double sum = breath * air.Next(Chance(-1, 1), std::min(2 * pitch, HighestPartial), 3);
        int number = 0;
        for (float gain : harmonics)
            if (pitch * static_cast<float>(++number) < HighestPartial) sum += gain * std::sin(phase * number);
        return sum * 0.6 * Held(time, 0.03f, length, 0.08f) * (0.75 + 0.25 * std::exp(-time / 0.15));
    });
}

/// The first three resonances of the mouth.
std::array<float, 3> FormantsOf(char vowel) {
    switch (vowel) {
    case 'a':
        return {800, 1250, 2700};
    case 'e':
        return {520, 1900, 2600};
    case 'i':
        return {320, 2300, 3000};
    case 'o':
        return {500, 860, 2600};
    default:
        return {340, 760, 2400};
    }
}

}

float Hz(std::string_view note) {
    const int letter = static_cast<int>(std::string_view("C D EF G A B").find(note[0]));
    const int accidental = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    return 440 * std::exp2(static_cast<float>(letter + accidental - 9) / 12 + static_cast<float>(note.back() - '4'));
}

float Chance(float least, float most) {
    return least + (most - least) * static_cast<float>(generator() >> 8) / (1 << 24);
}
void SeedChance(unsigned seed) { generator.seed(seed); }

Samples Marimba(float pitch, float) {
    return Struck(pitch, 0.2f * std::sqrt(600 / pitch), {{1, 1, 1}, {3.98f, 0.3f, 0.22f}, {9.2f, 0.06f, 0.06f}});
}

Samples Celesta(float pitch, float) {
    return Struck(pitch, 0.4f, {{1, 1, 1}, {2.002f, 0.14f, 0.6f}, {4.01f, 0.14f, 0.2f}, {6.9f, 0.04f, 0.06f}});
}

Samples Bell(float pitch, float) {
    return Struck(pitch, 0.45f,
                  {{1, 0.7f, 1},
                   {1.003f, 0.2f, 1},
                   {2, 0.3f, 0.6f},
                   {3.01f, 0.14f, 0.35f},
                   {4.18f, 0.08f, 0.2f},
                   {5.43f, 0.04f, 0.1f}});
}

Samples Harp(float pitch, float) {
    return Struck(
        pitch, 0.42f * std::sqrt(400 / pitch),
        {{1, 0.9f, 1}, {2, 0.42f, 0.6f}, {3, 0.2f, 0.35f}, {4, 0.1f, 0.22f}, {5, 0.05f, 0.14f}, {6, 0.03f, 0.1f}});
}

Samples Pluck(float pitch, float length) {
    return Render(length + 0.06f, [&](float time) {
        double sum = 0;
        for (int number = 1; number <= 7; ++number)
            sum += std::sin(Turn * pitch * number * time) / std::pow(number, 1.25) *
                   std::exp(-time * (1.5 + 2.2 * number));
        return sum * 0.7 * Held(time, 0.004f, length, 0.05f);
    });
}

Samples Flute(float pitch, float length) { return Blown(pitch, length, 0.22f, {1, 0.2f, 0.08f, 0.02f}); }
Samples Reed(float pitch, float length) {
    return Blown(pitch, length, 0.08f, {0.9f, 0.16f, 0.42f, 0.1f, 0.17f, 0.04f, 0.05f});
}

Samples Pad(float pitch, float length) {
    return Render(length + 0.4f, [&](float time) {
        const double phase = Turn * pitch * time;
        const double sum = std::sin(phase) + 0.4 * std::sin(phase * 1.003) + 0.2 * std::sin(phase * 1.998);
        return sum * 0.6 * Held(time, 0.25f, length, 0.4f);
    });
}

Samples Wood(float pitch, float ring) {
    return Struck(pitch, ring, {{1, 1, 1}, {2.76f, 0.2f, 0.3f}, {3.93f, 0.3f, 0.18f}});
}

Samples Ting(float pitch, float ring) {
    return Struck(pitch, ring, {{1, 0.8f, 1}, {2.76f, 0.4f, 0.5f}, {5.4f, 0.25f, 0.3f}, {8.93f, 0.08f, 0.15f}});
}

Samples Drum(float pitch, float ring) {
    double phase = 0;
    return Render(6 * ring, [&](float time) {
        phase += Turn * pitch / Rate * (1 + 0.9 * std::exp(-time / 0.014));
        return 0.8 * std::exp(-time / ring) *
               (std::sin(phase) + 0.35 * std::sin(2.3 * phase) * std::exp(-3 * time / ring));
    });
}

Samples Hiss(float pitch, float ring) {
    BandPass filter, again;
    return Normalised(Render(6 * ring, [&](float time) {
        const float noise = again.Next(filter.Next(Chance(-1, 1), pitch, 1), pitch, 0.8f);
        return noise * std::min(1.0f, time / 0.005f) * std::exp(-time / ring);
    }));
}

Samples Cloth(float length, float from, float to, float focus) {
    BandPass filter, again;
    return Normalised(Render(length, [&](float time) {
        const float pitch = Between(from, to, time / length);
        const double swell = std::sin(M_PI * std::pow(time / length, 0.65));
        return again.Next(filter.Next(Chance(-1, 1), pitch, focus), pitch, 0.6f) * swell * swell;
    }));
}

Samples Glide(float length, float from, float to, float wobble) {
    double phase = 0;
    return Render(length, [&](float time) {
        phase += Turn * Between(from, to, time / length) / Rate * (1 + wobble * std::sin(Turn * 17 * time));
        return 0.85 * (std::sin(phase) + 0.18 * std::sin(2 * phase)) *
               Held(time, 0.008f, length * 0.35f, length * 0.65f);
    });
}

Samples Wet(float length, float pitch) {
    Recording splat;
    splat.Add(0, Hiss(pitch * 2.5f, length / 5), 0.8f).Add(0, Glide(0.07f, pitch, pitch / 2.5f), 0.7f);
    for (float at = 0.03f; at < length; at += Chance(0.015f, 0.05f)) {
        const float bubble = pitch * Chance(0.7f, 2.2f);
        splat.Add(at, Glide(0.04f, bubble, bubble * 1.7f), 0.4f * (1 - at / length));
    }
    return Normalised(splat.Master(-24));
}

Samples Voice(const Syllable& syllable, float pitch, float throat) {
    constexpr std::array<float, 3> Strengths{1, 0.55f, 0.18f};
    std::array<BandPass, 3> mouth;
    double phase = 0;
    return Normalised(Render(syllable.breath + syllable.length, [&](float time) {
        const float sung = time - syllable.breath;
        const float part = std::clamp(sung / syllable.length, 0.0f, 0.999f);
        const auto [first, middle, last] = syllable.pitch;
        const float now = pitch * std::lerp(std::lerp(first, middle, part), std::lerp(middle, last, part), part);
        phase += Turn * now / Rate * (1 + 0.012 * std::sin(Turn * 7 * time));
        float cords = 0;
        for (int number = 1; now * static_cast<float>(number) < 5000; ++number)
            cords += static_cast<float>(std::sin(phase * number) / number);
        const float voiced = Held(sung, 0.02f, syllable.length * 0.55f, syllable.length * 0.45f);
        const float air = Chance(-1, 1) * (0.06f * voiced + 0.35f * Held(time, 0.02f, syllable.breath, 0.02f));

        const float place = part * static_cast<float>(syllable.vowels.size() - 1);
        const auto index = static_cast<size_t>(place);
        const auto from = FormantsOf(syllable.vowels[index]);
        const auto to = FormantsOf(syllable.vowels[std::min(index + 1, syllable.vowels.size() - 1)]);
        auto sum = static_cast<float>(0.2 * std::sin(phase) * voiced);
        for (size_t i = 0; i < mouth.size(); ++i) {
            const float formant = throat * std::lerp(from[i], to[i], place - static_cast<float>(index));
            sum += Strengths[i] * mouth[i].Next(cords * voiced + air, formant, 5) * static_cast<float>(i + 1);
        }
        return sum;
    }));
}
