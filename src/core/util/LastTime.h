#pragma once

#include <optional>

#include "engine/time/Clock.h"

namespace Brenvik {

/// When something happened last, if ever. The player may set the clock: a time that lies ahead was noted by a wrong
/// one, tells nothing, and holds nobody back until it comes.
class LastTime {
public:
    using DateTime = Engine::DateTime;
    using TimeSpan = Engine::TimeSpan;

    LastTime() = default;
    /// The smallest date stands for never.
    explicit LastTime(DateTime time) : time(time) {}
    static LastTime Now(DateTime now = Engine::Clock::UtcNow()) { return LastTime(now); }

    /// To be stored.
    DateTime Time() const { return time; }
    bool IsAhead(DateTime now = Engine::Clock::UtcNow()) const { return time > now; }
    /// None if it never happened or lies ahead.
    std::optional<TimeSpan> Since(DateTime now = Engine::Clock::UtcNow()) const {
        return time == DateTime::Least || IsAhead(now) ? std::nullopt : std::optional(now - time);
    }
    /// Whether it was known to happen less than so long ago.
    bool IsWithin(TimeSpan span, DateTime now = Engine::Clock::UtcNow()) const {
        const auto since = Since(now);
        return since && *since < span;
    }

private:
    DateTime time;
};

}
