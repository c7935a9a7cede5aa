#pragma once

#include "core/session/TimeUtils.h"

namespace Brenvik::Velmora {

/// Missions count in local milliseconds: those since 1970 plus the present offset of the time zone.
namespace MissionTime {

constexpr int64_t MillisForOneDay = 86'400'000;
/// The last minutes before midnight, in which no extra mission is offered.
constexpr int64_t MillisToMidnightForExtraEvents = 5 * 60'000;

inline int64_t Now() {
    return TimeUtils::CurrentTimeMillis() + TimeUtils::CurrentTimeZoneOffsetSeconds() * int64_t(1000);
}
/// The coming midnight.
constexpr int64_t Tomorrow(int64_t now) { return (now / MillisForOneDay + 1) * MillisForOneDay; }
/// Sunday is 0. The first day of 1970 was a Thursday.
constexpr int DayOfWeek(int64_t now) { return static_cast<int>((now / MillisForOneDay + 4) % 7); }
/// Negative for a time that is over.
inline Engine::TimeSpan Until(int64_t time) {
    return Engine::TimeSpan::FromMilliseconds(static_cast<double>(time) - static_cast<double>(Now()));
}

}

}
