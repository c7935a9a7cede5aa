#pragma once

#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

/// What the settings show: the player's choices, and what phone and services offer.
struct SettingsData {
    bool canRestoreWithGameCenter = false; // the backend knows this game under another player
    bool isSignedIntoGameCenter = false;
    bool isMusicActive = false;
    bool isSfxActive = false;
    bool isHapticActive = false;
    bool reminderSoundActive = false;
    bool areInterestBasedAdsDisabled = false;
    bool subscribedToPushNotifications = false;
    bool ageGatePassed = false;
    bool gameCenterAvailable = false;
    bool areCouponsEnabled = false;
    bool isGdprConsentRequired = false;
    bool pushNotificationsAvailable = false;
    bool showHowToPlay = false;
    bool isHapticAvailable = false;
    bool isSupportAvailable = false;
    Quality quality = Quality::Undefined;
};

}
