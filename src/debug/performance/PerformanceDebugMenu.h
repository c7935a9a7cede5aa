#pragma once

#include "debug/DebugMenu.h"

namespace Brenvik::Velmora {

/// Switches the overlays, and shows what the last performance test measured.
class PerformanceDebugMenu : public DebugMenu {
public:
    static inline bool showsMonitor = false;

    /// Empty before the first test.
    std::string LastPerformanceReport() const;

    static void Register();

private:
    bool ShowsFps() const;
    void SetShowsFps(bool shows);
    bool ShowsMonitor() const { return showsMonitor; }
    void SetShowsMonitor(bool shows) { showsMonitor = shows; }
    void SetLastPerformanceReport(const std::string&) {} // a label, which nobody edits
};

}
