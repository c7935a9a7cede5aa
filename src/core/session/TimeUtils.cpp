/*
 * Converts between the engine's dates and Unix milliseconds, and asks the clock for the local
 * zone's offset.
 */
#include "core/session/TimeUtils.h"

#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

int64_t TimeUtils::CurrentTimeMillis() { return ToTimeMillis(Clock::UtcNow()); }

int64_t TimeUtils::ToTimeMillis(const DateTime& dateTime) {
    // The fraction is dropped towards zero: 1.9 ms after the start of 1970 gives 1, and 0.5 ms
    // before it gives 0.
    return (dateTime.ToUtc().Ticks() - DateTime::UnixStart.Ticks()) / TimeSpan::PerMillisecond;
}

DateTime TimeUtils::ToDateTime(int64_t timeMillis) { return DateTime::FromUnixMilliseconds(timeMillis); }

TimeSpan TimeUtils::CurrentTimeZoneOffset() { return Clock::ZoneOffset(Clock::UtcNow()); }
int TimeUtils::CurrentTimeZoneOffsetSeconds() {
    return static_cast<int>(CurrentTimeZoneOffset().ticks / TimeSpan::PerSecond);
}
TimeSpan TimeUtils::GetTimeZoneOffset(const DateTime& dateTime) { return Clock::ZoneOffset(dateTime.ToUtc()); }

}
