#pragma once

#include <cstdint>

#include "engine/values/DateTime.h"

namespace Engine {

/// What time it is, for everyone. Tests and runs with fixed steps replace the source behind it.
namespace Clock {

float FrameStep();       // seconds since the last frame, 1/3 at most
float SmoothFrameStep(); // the mean of the last ten
double SinceStart();     // the sum of all frame steps
double RealSinceStart(); // stands still only when the machine does
double RealFrameStep();  // real length of the last frame
int64_t FrameCount();

DateTime UtcNow();
DateTime LocalNow();
TimeSpan ZoneOffset(const DateTime& utc); // with daylight saving

/// Frames take exactly this long, and every other clock runs on them from a fixed date. For tests and recorded runs.
void UseFixedSteps(double seconds, DateTime utcStart);
/// Moves fixed time on without a frame: what a test does to let a due time pass.
void Advance(TimeSpan time);
/// With fixed steps, sets the date forward or back as a player can; no time passes.
void ShiftDate(TimeSpan time);
void UseRealTime();
bool HasFixedSteps();

/// The frame loop's own: starts a frame.
void BeginFrame();

}

/// Measures on the real clock, or on the fixed one.
class Stopwatch {
public:
    void Start();
    void Stop();
    void Reset();
    void Restart() {
        Reset();
        Start();
    }
    bool Running() const { return running; }
    TimeSpan Elapsed() const;
    int64_t ElapsedMilliseconds() const { return Elapsed().ticks / 10000; }

private:
    bool running = false;
    double startedAt = 0, sum = 0;
};

}
