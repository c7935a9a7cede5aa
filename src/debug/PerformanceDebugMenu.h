#pragma once

#include "screens/performance/PerformanceTest.h"

namespace Brenvik::Velmora {

/// Not built yet: the debug menu that shows what a performance test measured.
class PerformanceDebugMenu {
public:
    static void SetPerformanceTestResult(const PerformanceTest::PerformanceTestResult&) {}
};

}
