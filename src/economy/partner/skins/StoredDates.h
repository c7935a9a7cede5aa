#pragma once

#include "core/prefs/UserPrefs.h"
#include "engine/time/Clock.h"

/// Local dates in the preferences, as texts.
namespace Brenvik::Velmora::StoredDates {

inline Engine::DateTime Today() { return Engine::Clock::LocalNow().Date(); }

/// The smallest date if there is none. One behind `latest` was stored while the clock was wrong, and counts as none.
inline Engine::DateTime Load(std::string_view key, Engine::DateTime latest = Today().AddDays(1)) {
    const auto date = Engine::DateTime::Parse(UserPrefs::GetString(key));
    return date && *date <= latest ? *date : Engine::DateTime::Least;
}
/// Returns the date.
inline Engine::DateTime Store(std::string_view key, Engine::DateTime date) {
    UserPrefs::SetString(key, date.ToText());
    UserPrefs::SaveDelayed();
    return date;
}

// Something that happens once a day. Earlier versions kept only the day of the month, which still stands beside the
// date.
inline void StoreToday(std::string_view dateKey, std::string_view dayKey) {
    UserPrefs::SetInt(dayKey, Today().Day());
    Store(dateKey, Today());
}
inline bool IsToday(std::string_view dateKey, std::string_view dayKey) {
    const Engine::DateTime date = Load(dateKey);
    return date == Engine::DateTime::Least ? UserPrefs::GetInt(dayKey) == Today().Day() : date == Today();
}

}
