/*
 * Works out from a count of failures when the next try is due.
 */
#include "core/rest/RetryWait.h"

#include <algorithm>
#include <cmath>

#include "engine/http/Http.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

void RetryWait::NoteFailure() {
    constexpr double LongestWait = 300;
    // A return since the last failure starts the row again: 1, 2, 4 and so on to 256, then 300
    // seconds.
    if (std::exchange(returns, Http::Returns()) != Http::Returns()) failures = 0;
    endsAt = Clock::SinceStart() + std::min(std::exp2(failures++), LongestWait);
}

bool RetryWait::IsOver() const { return Clock::SinceStart() >= endsAt || returns != Http::Returns(); }

}
