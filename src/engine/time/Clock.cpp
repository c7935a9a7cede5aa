#include "engine/time/Clock.h"

#include <ctime>

namespace Engine {
namespace {

using Real = std::chrono::steady_clock;

constexpr double LongestStep = 1.0 / 3, FirstStep = 1.0 / 60;

// Workers read the clocks too, so what they read is atomic.
struct ClockState {
    const Real::time_point start = Real::now();
    std::atomic<int64_t> frames = 0;
    std::atomic<double> sinceStart = 0;
    double step = FirstStep, realStep = FirstStep, frameStartedAt = -1;
    std::array<double, 10> lastSteps{};

    // With fixed steps.
    std::atomic<bool> fixed = false;
    std::atomic<double> fixedNow = 0;
    std::atomic<int64_t> fixedStartTicks = 0;
    double fixedStep = 0;
};

ClockState& Time() {
    static ClockState state;
    return state;
}

int64_t ToTicks(double seconds) { return std::llround(seconds * static_cast<double>(TimeSpan::PerSecond)); }

}

namespace Clock {

float FrameStep() { return static_cast<float>(Time().step); }

float SmoothFrameStep() {
    ClockState& time = Time();
    auto count = std::clamp<int64_t>(time.frames, 1, static_cast<int64_t>(time.lastSteps.size()));
    double sum = time.frames == 0 ? time.step : 0;
    for (double step : time.lastSteps) sum += step;
    return static_cast<float>(sum / static_cast<double>(count));
}

double SinceStart() { return Time().sinceStart; }

double RealSinceStart() {
    ClockState& time = Time();
    return time.fixed ? time.fixedNow.load() : std::chrono::duration<double>(Real::now() - time.start).count();
}

double RealFrameStep() { return Time().realStep; }
int64_t FrameCount() { return Time().frames; }

DateTime UtcNow() {
    ClockState& time = Time();
    if (time.fixed) return DateTime(time.fixedStartTicks + ToTicks(time.fixedNow), DateTime::Kind::Utc);
    auto sinceUnixStart = std::chrono::system_clock::now().time_since_epoch();
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::PerSecond>>;
    return DateTime(DateTime::UnixStart.Ticks() + std::chrono::duration_cast<Ticks>(sinceUnixStart).count(),
                    DateTime::Kind::Utc);
}

DateTime LocalNow() {
    DateTime utc = UtcNow();
    return DateTime(utc.Ticks() + ZoneOffset(utc).ticks, DateTime::Kind::Local);
}

TimeSpan ZoneOffset(const DateTime& utc) {
    int64_t sinceUnixStart = utc.Ticks() - DateTime::UnixStart.Ticks();
    int64_t seconds = sinceUnixStart / TimeSpan::PerSecond - (sinceUnixStart % TimeSpan::PerSecond < 0 ? 1 : 0);
    std::time_t moment = seconds;
    std::tm local{};
    if (!localtime_r(&moment, &local)) return {};
    return {local.tm_gmtoff * TimeSpan::PerSecond};
}

void UseFixedSteps(double seconds, DateTime utcStart) {
    ClockState& time = Time();
    time.fixedStep = time.step = time.realStep = seconds;
    time.fixedNow = 0;
    time.fixedStartTicks = utcStart.Ticks();
    time.fixed = true;
    time.sinceStart = 0;
    time.frames = 0;
    time.lastSteps = {};
}

void Advance(TimeSpan span) {
    ClockState& time = Time();
    time.fixedNow = time.fixedNow + static_cast<double>(span.ticks) / static_cast<double>(TimeSpan::PerSecond);
}

void ShiftDate(TimeSpan span) { Time().fixedStartTicks += span.ticks; }

void UseRealTime() {
    ClockState& time = Time();
    time.fixed = false;
    time.frameStartedAt = -1;
}

bool HasFixedSteps() { return Time().fixed; }

void BeginFrame() {
    ClockState& time = Time();
    if (time.fixed) {
        time.step = time.realStep = time.fixedStep;
        time.fixedNow = time.fixedNow + time.fixedStep;
    } else {
        double now = RealSinceStart();
        time.realStep = time.frameStartedAt < 0 ? FirstStep : now - time.frameStartedAt;
        time.frameStartedAt = now;
        time.step = std::min(time.realStep, LongestStep);
    }
    time.sinceStart = time.sinceStart + time.step;
    time.lastSteps[static_cast<size_t>(time.frames) % time.lastSteps.size()] = time.step;
    ++time.frames;
}

}

void Stopwatch::Start() {
    if (running) return;
    running = true;
    startedAt = Clock::RealSinceStart();
}

void Stopwatch::Stop() {
    if (running) sum += Clock::RealSinceStart() - startedAt;
    running = false;
}

void Stopwatch::Reset() {
    running = false;
    sum = 0;
}

TimeSpan Stopwatch::Elapsed() const { return {ToTicks(running ? sum + Clock::RealSinceStart() - startedAt : sum)}; }

}
