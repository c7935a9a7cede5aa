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
    /// The most milliseconds that the main thread has worked in one of them, whatever held it up.
    double MostWork() const;
    /// One line about the frames since the last call, which are then forgotten.
    std::string TakeSummary();

private:
    struct Cost {
        size_t frame = 0; // counted from the beginning of the stretch
        double milliseconds = 0;
        // Of processors: the main thread's, and all. A long frame in which neither is large was held up by the machine.
        double ownMilliseconds = 0;
        double allMilliseconds = 0;
        uint64_t allocations = 0;
    };
    std::vector<Cost> costs;
    double startedAt = 0;
    double ownTimeBefore = 0;
    double allTimeBefore = 0;
    uint64_t allocatedBefore = 0;
    int64_t peakMemoryMb = 0; // since the start
};

}
