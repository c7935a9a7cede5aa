#pragma once

#include "debug/DebugMenu.h"
#include "screens/performance/PerformanceTest.h"

namespace Brenvik::Velmora {

/// Switches the overlays, and shows what the last performance test measured.
class PerformanceDebugMenu : public DebugMenu {
public:
    static inline bool showsMonitor = false;

    static void SetPerformanceTestResult(const PerformanceTest::PerformanceTestResult& result);
    std::string LastPerformanceReport() const { return lastPerformanceReport; }

    static void Register();

private:
    bool ShowsFps() const;
    void SetShowsFps(bool shows);
    bool ShowsMonitor() const { return showsMonitor; }
    void SetShowsMonitor(bool shows) { showsMonitor = shows; }
    void SetLastPerformanceReport(std::string report) { lastPerformanceReport = std::move(report); }

    static inline std::string lastPerformanceReport;
};

}
