/*
 * Collects frame timings in a routine that runs while the component is enabled. OnUpdate notes
 * when a frame's work begins and the routine reads the clock at the end of that frame, so the
 * histogram holds the work alone, while the average frame rate comes from whole frame steps.
 */
#include "screens/performance/PerformanceTest.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void PerformanceTest::WhenEnabled() {
    StopRoutines(); // switching off the component alone doesn't end them
    frameStartTime = Engine::Clock::RealSinceStart();
    framesProcessed = 0;
    StartRoutine(MeasureFrames());
}

void PerformanceTest::OnUpdate() { frameStartTime = Engine::Clock::RealSinceStart(); }

Engine::Routine PerformanceTest::MeasureFrames() {
    for (;;) {
        co_await Engine::EndOfFrame();
        // The 31st frame is the first to count.
        if (++framesProcessed <= FramesToSkip) continue;
        timingHistogram.AppendTiming(static_cast<float>(Engine::Clock::RealSinceStart() - frameStartTime));
        ++frameCount;
        totalDuration += Engine::Clock::FrameStep();
    }
}

PerformanceTest::PerformanceTestResult PerformanceTest::Result() const {
    return {timingHistogram, frameCount < 1 ? 0 : static_cast<float>(frameCount) / totalDuration};
}

void PerformanceTest::Register() { Engine::Class<PerformanceTest, Engine::Component>("PerformanceTest"); }

}
