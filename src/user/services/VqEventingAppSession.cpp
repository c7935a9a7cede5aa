/*
 * Extends the session tracking with the player's last screen and a daily report about the user.
 * `Init` restores the time of the last report before the base class starts, and `AfterInit`
 * settles whether this is the first run. A pause stores the current screen in the preferences; the
 * next process reads it back in `AfterInit` and reports it once.
 */
#include "user/services/VqEventingAppSession.h"

#include "core/prefs/UserPrefs.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

void VqEventingAppSession::Init() {
    // Restored before the base `Init`, so that a session created from there already meets the
    // daily limit.
    lastSessionEvent = LastTime(UserPrefs::GetDateTime("LastSessionEventSentAt"));
    wasAppKilled = true;
    EventingAppSession::Init();
}

void VqEventingAppSession::AfterInit() {
    // The stored value works opposite to its name: it is true or missing until the first event has
    // been added, and false afterwards.
    isFirstRun = UserPrefs::GetBool("NewSessionEventSent", true);
    bigQueryTracker->SetSessionId(SessionId());
    // A report time proves an earlier run even when the flag is missing.
    if (LastSessionEventSentAt() != Engine::DateTime()) {
        isFirstRun = false;
    } else if (isFirstRun) {
        AddNewSessionEvent({});
        UserPrefs::SetBool("NewSessionEventSent", false);
    }
    // The qualified call runs the version of `AppSession` and passes over any override in the
    // classes between.
    AppSession::OnAppResume();
    if (std::exchange(wasAppKilled, false)) AddLastSessionScreenData();
}

void VqEventingAppSession::OnAppPause() {
    EventingAppSession::OnAppPause();
    // Without a state manager there is no screen to name, and the values of an earlier pause stay.
    if (!gameStateManager) return;
    const auto screen = bigQueryTracker->GetScreenDurationData();
    auto current = gameStateManager->CurrentState();
    UserPrefs::SetString("LastSessionLastScreenSeen", current ? current->Tag() : "EmptyState");
    UserPrefs::SetLong("LastSessionLastScreenDuration", screen.duration);
    UserPrefs::SetLong("LastSessionLastScreenFrameCount", screen.frameCount);
}

void VqEventingAppSession::CreateNewSession(Engine::DateTime previousSessionEnd) {
    EventingAppSession::CreateNewSession(previousSessionEnd);
    SendNewSessionUserData();
}

void VqEventingAppSession::AddNewSessionEvent(std::optional<int> previousDurationMillis) {
    EventingAppSession::AddNewSessionEvent(previousDurationMillis);
    // An empty optional isn't equal to 0, so the first event from `AfterInit` doesn't send the
    // user's data here; only a known duration of 0 does.
    if (previousDurationMillis == 0) SendNewSessionUserData();
}

void VqEventingAppSession::SendNewSessionUserData() {
    // Several paths lead here, and this limit keeps them to one report a day. The time is set
    // after sending, so an exception on the way leaves the report due.
    if (lastSessionEvent.IsWithin(Engine::TimeSpan::FromDays(1))) return;
    userManager->SendNewSessionUserData();
    lastSessionEvent = LastTime::Now();
    UserPrefs::SetDateTime("LastSessionEventSentAt", lastSessionEvent.Time());
    UserPrefs::SaveDelayed();
}

void VqEventingAppSession::AddLastSessionScreenData() {
    const std::string screen = UserPrefs::GetString("LastSessionLastScreenSeen");
    const int64_t duration = UserPrefs::GetLong("LastSessionLastScreenDuration");
    // Nothing is stored before the first pause, and a screen without a duration isn't worth an
    // event.
    if (screen.empty() || duration == 0) return;
    bigQueryTracker->AddScreenEnterEvent(screen, "StartUp", {}, duration,
                                         UserPrefs::GetLong("LastSessionLastScreenFrameCount"), {});
}

}
