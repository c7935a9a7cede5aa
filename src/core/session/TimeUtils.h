#pragma once

#include "engine/values/DateTime.h"

/// Milliseconds since 1970-01-01 UTC, and the offset of the local time zone.
namespace Brenvik::TimeUtils {

int64_t CurrentTimeMillis();
int64_t ToTimeMillis(const Engine::DateTime& dateTime); // an unspecified kind counts as local
Engine::DateTime ToDateTime(int64_t timeMillis);        // UTC

Engine::TimeSpan CurrentTimeZoneOffset();
int CurrentTimeZoneOffsetSeconds();
Engine::TimeSpan GetTimeZoneOffset(const Engine::DateTime& dateTime);

}
