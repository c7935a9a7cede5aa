#pragma once

#include <string>

#include "engine/values/DateTime.h"

namespace Brenvik::Velmora {

/// What is left of a time, for players to read.
class TimerTextHelper {
public:
    /// "59:05", "01:00:00" or, with the text for days, "2 d"; empty once it is over.
    static std::string GetFormattedTimerText(Engine::TimeSpan left);
    /// The day that has begun counts too.
    static std::string GetDaysText(int days);
};

}
