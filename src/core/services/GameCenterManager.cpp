/*
 * Keeps what is known about the player's sign-in and passes requests to GameCenterPlugin. Two
 * optionals hold availability and sign-in state, and the plugin is asked only while they are
 * empty. SignIn and SignOut leave the stored state alone; SetIsSignedIn changes it and tells
 * analytics and listeners.
 */
#include "core/services/GameCenterManager.h"

#include "core/analytics/TrackingManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/IAgeGate.h"

namespace Brenvik {

bool GameCenterManager::Available() {
    if (!available) available = gameCenterPlugin->IsAvailable();
    return *available;
}

bool GameCenterManager::IsSignedIn() {
    if (!Available()) return false;
    if (!signedIn) signedIn = gameCenterPlugin->IsSignedIn();
    return *signedIn;
}

void GameCenterManager::SetIsSignedIn(bool value) {
    // An unknown state equals neither value, so a first report gets through. One that repeats what
    // IsSignedIn has already stored ends here, without a callback.
    if (signedIn == value) return;
    signedIn = value;

    const char* done = value ? UserTrackingDidLogInPref : UserTrackingDidLogOutPref;
    const char* undone = value ? UserTrackingDidLogOutPref : UserTrackingDidLogInPref;
    // Logging in sets the log-in mark and removes the log-out mark. A log-in after a restart thus
    // adds no second event, while the next log-out does.
    if (!UserPrefs::HasKey(done)) {
        UserPrefs::SetBool(done, true);
        trackingManager->AddEvent("game-features", value ? "log-in" : "log-out", GameCenterPlugin::GamingPlatformName,
                                  "", std::nullopt, std::nullopt, "", "");
        UserPrefs::Remove(undone);
        UserPrefs::SaveDelayed(1.2f);
    }
    onGameCenterSignIn(value);
}

void GameCenterManager::SignIn() {
    if (ageGateManager->IsPassed() && !IsSignedIn()) gameCenterPlugin->SignIn();
}

void GameCenterManager::SignOut() {
    if (IsSignedIn()) gameCenterPlugin->SignOut();
}

std::string GameCenterManager::PlayerId() { return gameCenterPlugin->PlayerId(); }
void GameCenterManager::HighScoreUpdated(const std::string& jsonString) { onHighScoreUpdate(jsonString); }
void GameCenterManager::OpenAchievements() { gameCenterPlugin->OpenAchievements(); }
void GameCenterManager::UnlockAchievement(int id) { gameCenterPlugin->UnlockAchievement(id); }

}
