#pragma once

#include "engine/time/Clock.h"

namespace Brenvik {

/// The end of a wait. The player may set the clock: if more than the whole wait is left, the end was set while the
/// clock was ahead, and the wait begins anew, so that it never takes longer than it should.
class Wait {
public:
    using DateTime = Engine::DateTime;
    using TimeSpan = Engine::TimeSpan;

    /// A stored end. The smallest date stands for a wait that is over.
    explicit Wait(DateTime end = {}) : end(end) {}
    static Wait For(TimeSpan whole, DateTime now = Engine::Clock::UtcNow()) { return Wait(now + whole); }

    /// To be stored.
    DateTime End() const { return end; }
    /// Zero or less once it is over.
    TimeSpan Left(DateTime now = Engine::Clock::UtcNow()) const { return end - now; }
    bool IsOver(DateTime now = Engine::Clock::UtcNow()) const { return end <= now; }
    /// Begins anew if more than the whole is left. Returns whether it did, and the end is to be stored.
    bool Limit(TimeSpan whole, DateTime now = Engine::Clock::UtcNow()) {
        if (Left(now) <= whole) return false;
        *this = For(whole, now);
        return true;
    }

private:
    DateTime end;
};

}
