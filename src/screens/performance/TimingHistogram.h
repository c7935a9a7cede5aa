#pragma once

#include <array>
#include <string>

namespace Brenvik::Velmora {

/// How many frames took how long.
class TimingHistogram {
public:
    struct HistoItem {
        int count = 0;
        float duration = 0; // seconds
    };
    /// Seconds; what takes longer falls into one more bucket.
    static constexpr std::array<float, 9> Limits{0.010f, 0.012f, 0.015f, 0.020f, 0.025f,
                                                 0.032f, 0.040f, 0.050f, 0.066f};

    void AppendTiming(float seconds) {
        size_t bucket = 0;
        while (bucket < Limits.size() && seconds >= Limits[bucket]) ++bucket;
        ++items[bucket].count;
        ++totalFrameCount;
        items[bucket].duration += seconds;
        totalDuration += seconds;
    }

    void Reset() { *this = TimingHistogram(); }
    /// The number of frames, then a line for each bucket.
    std::string ToString() const;

    std::array<HistoItem, Limits.size() + 1> items;
    float totalDuration = 0;
    int totalFrameCount = 0;
};

}
