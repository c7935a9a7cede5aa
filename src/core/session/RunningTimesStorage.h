#pragma once

#include <map>
#include <string>

#include "engine/values/DateTime.h"

namespace Brenvik {

/// How long the app was running, by id.
using RunningTimes = std::map<std::string, Engine::TimeSpan>;

/// Keeps running times in the preferences.
class RunningTimesStorage {
public:
    explicit RunningTimesStorage(std::string prefKey = "AppTiming.RunningTimes") : prefKey(std::move(prefKey)) {}

    RunningTimes Read() const;
    /// `write` also asks for a delayed save.
    void Write(const RunningTimes& runningTimes, bool write) const;

private:
    std::string prefKey;
};

}
