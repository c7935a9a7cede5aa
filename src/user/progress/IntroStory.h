#pragma once

#include "core/prefs/UserPrefs.h"

/// Whether the player knows the story of the very first visit.
namespace Brenvik::Velmora::IntroStory {

inline constexpr const char* PrefsIntroStoryShown = "IntroStory.IntroStoryShown";

inline bool WasIntroSeen() { return UserPrefs::GetBool(PrefsIntroStoryShown, false); }
inline void IntroWasSeen() {
    if (WasIntroSeen()) return;
    UserPrefs::SetBool(PrefsIntroStoryShown, true);
    UserPrefs::SaveDelayed(1.2f);
}

}
