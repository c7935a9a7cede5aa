#pragma once

#include <cstdint>
#include <string>

namespace Brenvik::Velmora {

/// What the performance manager tells analytics about the device.
class PerformanceTracker {
public:
    virtual ~PerformanceTracker() = default;
    virtual void AddGameInfoFps(const std::string& quality, const std::string& source, int64_t fps) = 0;
    virtual void AddGameInfoLoadingTime(int64_t milliseconds, int64_t processorCount) = 0;
    virtual void AddLowMemoryWarningEvent(const std::string& data) = 0;
};

}
