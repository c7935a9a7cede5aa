/*
 * Offers two overlay switches and the last performance report as marked properties, which the
 * debug panel turns into widgets. The switches are static flags, so they act on the overlays
 * without a reference to them.
 */
#include "debug/performance/PerformanceDebugMenu.h"

#include "debug/performance/FpsController.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "screens/performance/PerformanceTest.h"

namespace Brenvik::Velmora {

std::string PerformanceDebugMenu::LastPerformanceReport() const {
    const auto& result = PerformanceTest::latest;
    // No test has finished yet, so there is no result to read.
    if (!result) return "";
    return Engine::Format("Average FPS: {0}\n", result->averageFPS) + result->histogram.ToString();
}

bool PerformanceDebugMenu::ShowsFps() const { return FpsController::showFpsPing; }

void PerformanceDebugMenu::SetShowsFps(bool shows) { FpsController::showFpsPing = shows; }

void PerformanceDebugMenu::Register() {
    using Self = PerformanceDebugMenu;
    // Each debug mark belongs to the property before it, so the order of this chain matters. The
    // two bools become toggles; the report is a label without a caption and appears as bare text.
    Engine::Class<Self, Engine::Object>("PerformanceDebugMenu")
        .DebugTab("Speed")
        .Property("ShowsFps", &Self::ShowsFps, &Self::SetShowsFps)
        .DebugValue("Frame rate")
        .Property("ShowsMonitor", &Self::ShowsMonitor, &Self::SetShowsMonitor)
        .DebugValue("Monitor")
        .Property("LastPerformanceReport", &Self::LastPerformanceReport, &Self::SetLastPerformanceReport)
        .DebugLabel();
}

}
