/*
 * Takes clock and allocation readings before a frame and stores the differences after it.
 * BeginFrame must therefore come before each EndFrame. The list keeps the order of the frames;
 * TakeSummary sorts a copy and clears the list, which starts a new stretch whose frames count from
 * 0 again. Only the peak memory runs on over all stretches.
 */
#include "FrameTimes.h"

#include <algorithm>
#include <ctime>

#include <fmt/format.h>

#include "engine/base/Allocations.h"
#include "engine/frame/Workers.h"
#include "engine/program/Report.h"

namespace Journey {
namespace {

constexpr size_t NamedFrames = 3;
constexpr size_t MostFrames = 60 * 60 * 30; // room taken at once, so that `weigh` doesn't see the list grow

double Milliseconds(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// What SecondsWaited gains between two readings drops out of their difference, so such waits don't
// lengthen a frame.
double WallMilliseconds() { return Milliseconds(CLOCK_MONOTONIC) - 1e3 * Engine::Workers::SecondsWaited(); }
double OwnMilliseconds() { return Milliseconds(CLOCK_THREAD_CPUTIME_ID); }
double AllMilliseconds() { return Milliseconds(CLOCK_PROCESS_CPUTIME_ID); }

}

FrameTimes::FrameTimes() { costs.reserve(MostFrames); }

void FrameTimes::BeginFrame() {
    allocatedBefore = Engine::AllocationCount();
    startedAt = WallMilliseconds();
    ownTimeBefore = OwnMilliseconds();
    allTimeBefore = AllMilliseconds();
}

void FrameTimes::EndFrame() {
    const Cost cost{costs.size(), WallMilliseconds() - startedAt, OwnMilliseconds() - ownTimeBefore,
                    AllMilliseconds() - allTimeBefore, Engine::AllocationCount() - allocatedBefore};
    // Once the list is full, further frames go unrecorded until the next summary; clearing it
    // keeps the room.
    if (costs.size() < MostFrames) costs.push_back(cost);
    peakMemoryMb = std::max(peakMemoryMb, Engine::Report::MemoryMb());
}

double FrameTimes::MostWork() const {
    double most = 0;
    for (const Cost& cost : costs) most = std::max(most, cost.ownMilliseconds);
    return most;
}

std::string FrameTimes::TakeSummary() {
    const auto hardest = std::ranges::max_element(costs, {}, &Cost::ownMilliseconds);
    // Must be formatted before `costs` is cleared, as `hardest` points into it.
    const std::string most =
        costs.empty() ? "" : fmt::format("; most work {:.1f} (frame {})", hardest->ownMilliseconds, hardest->frame);
    std::vector<Cost> sorted = costs;
    costs.clear();
    if (sorted.empty()) return "no frames";
    // Longest first, so a percentile is an index from the top: of 200 frames, p50 is entry 100 and
    // p99 is entry 2, the third longest. Below 100 frames, p99 is the longest itself.
    std::ranges::sort(sorted, std::greater(), &Cost::milliseconds);
    const auto allocating = std::ranges::count_if(sorted, [](const Cost& cost) { return cost.allocations > 0; });
    std::string line =
        fmt::format("{} frames, {} allocate; ms: p50 {:.1f}, p99 {:.1f}, longest", sorted.size(), allocating,
                    sorted[sorted.size() / 2].milliseconds, sorted[sorted.size() / 100].milliseconds);
    for (size_t i = 0; i < std::min(NamedFrames, sorted.size()); ++i)
        line += fmt::format(" {:.1f} (frame {}, worked {:.1f} + {:.1f})", sorted[i].milliseconds, sorted[i].frame,
                            sorted[i].ownMilliseconds, sorted[i].allMilliseconds - sorted[i].ownMilliseconds);
    return line + most + fmt::format("; peak memory {} MB", peakMemoryMb);
}

}
