#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Journey {

/// What a stretch of frames has cost, for the step `measure`.
class FrameTimes {
public:
    FrameTimes();

    void BeginFrame();
    void EndFrame();
    /// One line about the frames since the last call, which are then forgotten.
    std::string TakeSummary();

private:
    struct Cost {
        size_t frame = 0; // counted from the beginning of the stretch
        double milliseconds = 0;
        double ownMilliseconds = 0; // of the main thread's processor: the rest is drawing, the disk or other programs
        uint64_t allocations = 0;
    };
    std::vector<Cost> costs;
    double startedAt = 0;
    double ownTimeBefore = 0;
    uint64_t allocatedBefore = 0;
};

}
