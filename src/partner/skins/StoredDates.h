#pragma once

#include "core/prefs/UserPrefs.h"
#include "engine/time/Clock.h"

/// Local dates in the preferences, as texts.
namespace Brenvik::Velmora::StoredDates {

inline Engine::DateTime Today() { return Engine::Clock::LocalNow().Date(); }

/// The smallest date if there is none.
inline Engine::DateTime Load(std::string_view key) {
    return Engine::DateTime::Parse(UserPrefs::GetString(key)).value_or(Engine::DateTime::Least);
}

/// Returns the date.
inline Engine::DateTime Store(std::string_view key, Engine::DateTime date) {
    UserPrefs::SetString(key, date.ToText());
    UserPrefs::SaveDelayed();
    return date;
}

}
