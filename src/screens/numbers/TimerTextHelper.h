#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace Brenvik::Velmora {

/// What is left of a time, for players to read.
class TimerTextHelper {
public:
    /// "59:05", "01:00:00", "1 d 3 h" or, from ten days on, "12 d"; empty once it is over.
    static std::string GetFormattedTimerText(Engine::TimeSpan left);
    /// The same for labels, where nobody waits for the seconds of hours: "05:30 min", "23:59 h", "1 d 3 h".
    static std::string GetTwoUnitsText(Engine::TimeSpan left);

private:
    static std::string GetDaysText(Engine::TimeSpan left);
};

}
