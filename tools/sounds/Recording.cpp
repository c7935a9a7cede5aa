#include "Recording.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

size_t Count(double seconds) { return static_cast<size_t>(std::lround(seconds * Rate)); }

/// The squares of the samples, after a high-pass at 150 Hz.
std::vector<double> Energies(const Samples& samples) {
    std::vector<double> energies;
    double bass = 0;
    for (float sample : samples) {
        bass += (sample - bass) * 2 * M_PI * 150 / Rate;
        energies.push_back((sample - bass) * (sample - bass));
    }
    return energies;
}

float Decibels(double energy) { return static_cast<float>(10 * std::log10(energy + 1e-12)); }

/// An echo that is fed back and gets duller each time.
void AddEchoes(const Samples& dry, Samples& wet, double delay, float ringSeconds) {
    Samples line(Count(delay));
    const auto feedback = static_cast<float>(std::pow(0.001, delay / ringSeconds));
    float dull = 0;
    for (size_t i = 0; i < wet.size(); ++i) {
        float& echo = line[i % line.size()];
        wet[i] += echo;
        dull += (echo - dull) * 0.6f;
        echo = (i < dry.size() ? dry[i] : 0) + dull * feedback;
    }
}

/// Smears echoes into a wash without colouring them.
void Diffuse(Samples& samples, double delay) {
    Samples line(Count(delay));
    for (size_t i = 0; i < samples.size(); ++i) {
        float& delayed = line[i % line.size()];
        const float out = delayed - 0.6f * samples[i];
        delayed = samples[i] + 0.6f * out;
        samples[i] = out;
    }
}

}

Recording Recording::Loop(double seconds) {
    Recording loop;
    loop.samples.resize(Count(seconds));
    loop.loops = true;
    return loop;
}

Recording& Recording::Add(double at, const Samples& sound, float gain) {
    const size_t start = Count(at);
    if (!loops) samples.resize(std::max(samples.size(), start + sound.size()));
    for (size_t i = 0; i < sound.size(); ++i) samples[(start + i) % samples.size()] += sound[i] * gain;
    return *this;
}

Recording& Recording::Room(float wet, float seconds) {
    Samples room(samples.size() + Count(seconds));
    for (double delay : {0.0253, 0.0291, 0.0337, 0.0379, 0.0419, 0.0467}) AddEchoes(samples, room, delay, seconds);
    for (double delay : {0.0127, 0.0077, 0.0051}) Diffuse(room, delay);
    return Add(0, room, wet / 6);
}

Samples Recording::Master(float loudness) const {
    constexpr float Knee = 0.4f, Ceiling = 0.7f, Inaudible = 0.001f;
    const float gain = std::pow(10.0f, (loudness - (loops ? MeanLoudness(samples) : LoudestMoment(samples))) / 20);
    Samples result = samples;
    for (float& sample : result) {
        sample *= gain;
        const float over = std::abs(sample) - Knee;
        if (over <= 0) continue;
        const auto share = static_cast<float>(std::tanh(double{over} / (Ceiling - Knee)));
        sample = std::copysign(Knee + (Ceiling - Knee) * share, sample);
    }
    while (!loops && !result.empty() && std::abs(result.back()) < Inaudible) result.pop_back();
    return result;
}

float MeanLoudness(const Samples& samples) {
    const std::vector<double> energies = Energies(samples);
    return Decibels(std::accumulate(energies.begin(), energies.end(), 0.0) / static_cast<double>(energies.size()));
}

float LoudestMoment(const Samples& samples) {
    const std::vector<double> energies = Energies(samples);
    const size_t window = Count(0.1);
    double sum = 0, most = 0;
    for (size_t i = 0; i < energies.size(); ++i) {
        sum += energies[i] - (i >= window ? energies[i - window] : 0);
        most = std::max(most, sum);
    }
    return Decibels(most / static_cast<double>(window));
}

float Peak(const Samples& samples) {
    float peak = 0;
    for (float sample : samples) peak = std::max(peak, std::abs(sample));
    return peak;
}
