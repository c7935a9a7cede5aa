#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/values/Json.h"

namespace Engine {

/// What a run tells about itself on exit (`--report`). Timings and memory aside, two runs with one seed and input give
/// the same one.
class Report {
public:
    /// Around each frame; waiting for the display doesn't count.
    void BeginFrame();
    void EndFrame();
    Json Write(uint64_t seed) const;

    /// The game takes touches from the next frame on: `startMs` is the time from the program's start to the end of this
    /// one.
    static void NoteStarted();

    /// What went wrong so far.
    static Json Errors();
    /// What the game holds now because it asked for it: neither code nor files count.
    static int64_t MemoryMb();

    /// Other modules add figures of their own: "states", or those of a run.
    static void Add(std::string name, std::function<Json()> figure);
    /// One of those as it is now; missing for an unknown name.
    static Json Figure(std::string_view name);

private:
    std::vector<float> milliseconds;
    std::vector<uint32_t> allocations;
    double startedAt = 0;
    uint64_t allocatedBefore = 0;
    static inline bool hasStarted = false;
    int64_t startMilliseconds = 0;
    int64_t peakMemoryMb = 0;
};

}
