#pragma once

#include "engine/objects/Component.h"
#include "screens/performance/TimingHistogram.h"

namespace Brenvik::Velmora {

/// Measures how long frames work while it is enabled.
class PerformanceTest : public Engine::Component {
public:
    struct PerformanceTestResult {
        TimingHistogram histogram;
        float averageFPS = 0;
    };
    static constexpr int FramesToSkip = 30;                    // at the start
    static inline std::optional<PerformanceTestResult> latest; // for whoever shows it

    void OnUpdate(); // before the frame's work
    PerformanceTestResult Result() const;

    void WhenEnabled() override;

    static void Register();

private:
    Engine::Routine MeasureFrames();

    TimingHistogram timingHistogram;
    int frameCount = 0, framesProcessed = 0;
    float totalDuration = 0;
    double frameStartTime = 0;
};

}
