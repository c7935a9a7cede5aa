/*
 * Samples the time and the allocations of each frame and sums them up as JSON. BeginFrame and
 * EndFrame bracket a frame in that order, since the end subtracts what the beginning noted, and
 * both sample vectors grow in step. Write takes percentiles of them and then runs the figures that
 * other modules registered. That list belongs to the process, not to one Report, and holds
 * functions, so a figure is computed when it is asked for.
 */
#include "engine/program/Report.h"

#include <array>
#include <chrono>
#include <cmath>
#include <cstdio>

#include <fcntl.h>
#include <unistd.h>

#include "engine/base/Allocations.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/drawing/Window.h"

namespace Engine {
namespace {

using NamedFigure = std::pair<std::string, std::function<Json()>>;
// Built on first use, so a module may add its figure even while static objects are still being
// initialised.
std::vector<NamedFigure>& OtherFigures() {
    static std::vector<NamedFigure> figures;
    return figures;
}

double NowInMilliseconds() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

/// Not the age of the process: `./play` builds in it before the program takes its place.
const double programStart = NowInMilliseconds();

// Picks by nearest rank, without averaging: of 4 values, part 0.5 gives index 0.5 * 3 + 0.5 = 2,
// the upper middle one, and part 1 gives the last. The vector comes by value because nth_element
// reorders it.
template <class T> T At(std::vector<T> values, double part) {
    if (values.empty()) return 0;
    const auto place =
        values.begin() + static_cast<std::ptrdiff_t>(part * static_cast<double>(values.size() - 1) + 0.5);
    std::nth_element(values.begin(), place, values.end());
    return *place;
}

}

void Report::Add(std::string name, std::function<Json()> figure) {
    // A later figure replaces the one of the same name and moves to the end. This must precede the
    // move of `name` below.
    std::erase_if(OtherFigures(), [&](const NamedFigure& each) { return each.first == name; });
    OtherFigures().emplace_back(std::move(name), std::move(figure));
}

Json Report::Figure(std::string_view name) {
    for (auto& [each, figure] : OtherFigures())
        if (each == name) return figure();
    return {};
}

void Report::BeginFrame() {
    // What the report itself keeps must not count.
    if (milliseconds.size() == milliseconds.capacity()) {
        // The first call makes room for 36,000 frames, the next growth for 108,000. It happens
        // before the clock and the counter are read, and leaves EndFrame's push_back nothing to
        // allocate.
        milliseconds.reserve(milliseconds.size() * 2 + 36'000);
        allocations.reserve(milliseconds.capacity());
    }
    startedAt = NowInMilliseconds();
    allocatedBefore = AllocationCount();
}

void Report::EndFrame() {
    allocations.push_back(static_cast<uint32_t>(AllocationCount() - allocatedBefore));
    milliseconds.push_back(static_cast<float>(NowInMilliseconds() - startedAt - Window::LastFrame().waited));
    peakMemoryMb = std::max(peakMemoryMb, MemoryMb());
    // The exchange clears the flag, so later frames keep the start time.
    if (std::exchange(hasStarted, false)) startMilliseconds = std::llround(NowInMilliseconds() - programStart);
}

void Report::NoteStarted() { hasStarted = true; }

// It is asked in each frame, and so takes no memory itself.
int64_t Report::MemoryMb() {
    const int file = open("/proc/self/statm", O_RDONLY | O_CLOEXEC);
    if (file < 0) return 0;
    // One byte more than is read, and zeroed, so sscanf finds a terminated text.
    std::array<char, 100> text{};
    const ssize_t length = read(file, text.data(), text.size() - 1);
    close(file);
    long all = 0, ofFiles = 0;
    if (length <= 0 || std::sscanf(text.data(), "%*d %ld %ld", &all, &ofFiles) != 2) return 0;
    // Resident less shared pages, rounded down: 20,000 pages of 4096 bytes are 78 MB.
    return (all - ofFiles) * sysconf(_SC_PAGESIZE) / (1024 * 1024);
}

Json Report::Errors() {
    const Log::Errors errors = Log::ErrorsSoFar();
    Json lines = Json::Array();
    for (const std::string& line : errors.first) lines.Add(line);
    return Json::Object({{"count", errors.count}, {"first", lines}});
}

Json Report::Write(uint64_t seed) const {
    const auto rounded = [](float value) { return Json(std::round(static_cast<double>(value) * 100) / 100); };
    // The median is taken over the later half, so that the first frames don't weigh in: of 5
    // samples the last 3 stay.
    const std::vector<uint32_t> lastHalf(allocations.begin() + static_cast<std::ptrdiff_t>(allocations.size() / 2),
                                         allocations.end());
    Json report = Json::Object({
        {"frames", static_cast<int64_t>(milliseconds.size())},
        {"seed", seed},
        {"frameMs", Json::Object({{"p50", rounded(At(milliseconds, 0.5))},
                                  {"p95", rounded(At(milliseconds, 0.95))},
                                  {"p99", rounded(At(milliseconds, 0.99))},
                                  {"max", rounded(At(milliseconds, 1))}})},
        {"allocations", static_cast<int64_t>(At(lastHalf, 0.5))},
        {"drawCalls", Window::LastFrame().drawCalls},
        {"startMs", startMilliseconds},
        {"peakMemoryMb", peakMemoryMb},
        {"loadedFiles", static_cast<int64_t>(Content::LoadedCount())},
    });
    for (auto& [name, figure] : OtherFigures()) report.Set(name, figure());
    // Comes after the figures have run, so errors they log are counted too.
    report.Set("errors", Errors());
    return report;
}

}
