#include "FrameTimes.h"

#include <algorithm>
#include <chrono>

#include <fmt/format.h>

#include "engine/base/Allocations.h"

namespace Journey {
namespace {

constexpr size_t NamedFrames = 3;

double WallMilliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}

void FrameTimes::BeginFrame() {
    allocatedBefore = Engine::AllocationCount();
    startedAt = WallMilliseconds();
}

void FrameTimes::EndFrame() {
    const Cost cost{costs.size(), WallMilliseconds() - startedAt, Engine::AllocationCount() - allocatedBefore};
    costs.push_back(cost);
}

std::string FrameTimes::TakeSummary() {
    std::vector<Cost> sorted = std::exchange(costs, {});
    if (sorted.empty()) return "no frames";
    std::ranges::sort(sorted, std::greater(), &Cost::milliseconds);
    const auto allocating = std::ranges::count_if(sorted, [](const Cost& cost) { return cost.allocations > 0; });
    std::string line =
        fmt::format("{} frames, {} allocate; ms: p50 {:.1f}, p99 {:.1f}, longest", sorted.size(), allocating,
                    sorted[sorted.size() / 2].milliseconds, sorted[sorted.size() / 100].milliseconds);
    for (size_t i = 0; i < std::min(NamedFrames, sorted.size()); ++i)
        line += fmt::format(" {:.1f} (frame {})", sorted[i].milliseconds, sorted[i].frame);
    return line;
}

}
