#include "core/session/AppSession.h"

#include "core/events/EventBus.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppTiming.h"
#include "core/util/LastTime.h"

namespace Brenvik {

using namespace Engine;

void AppSession::Init() {
    startTime = UserPrefs::GetDateTime("AppSession.StartTime", appTiming->UtcNow());
    pauseTime = UserPrefs::GetDateTime("AppSession.PauseTime", appTiming->UtcNow());
    sessionId = UserPrefs::GetInt("AppSession.SessionId");
    AfterInit();
}

void AppSession::AfterInit() { OnAppResume(); }

void AppSession::OnAppResume() {
    const auto away = LastTime(pauseTime).Since(appTiming->UtcNow());
    if (away && *away <= SessionResetPauseDuration) return;
    CreateNewSession(pauseTime);
    FireNewSessionEvent();
}

void AppSession::OnAppPause() {
    UserPrefs::SetDateTime("AppSession.StartTime", startTime);
    pauseTime = appTiming->UtcNow();
    UserPrefs::SetDateTime("AppSession.PauseTime", pauseTime);
}

void AppSession::ForceNewSession(bool fireEvent) {
    CreateNewSession(appTiming->UtcNow());
    if (fireEvent) FireNewSessionEvent();
}

void AppSession::CreateNewSession(DateTime previousSessionEnd) {
    previousSessionDuration = previousSessionEnd - startTime;
    startTime = pauseTime = appTiming->UtcNow();
    if (sessionId < std::numeric_limits<int>::max()) ++sessionId;
    appTiming->ResetRunningTime("AppSession.session", false);
    UserPrefs::SetDateTime("AppSession.StartTime", startTime);
    UserPrefs::SetDateTime("AppSession.PauseTime", pauseTime);
    UserPrefs::SetInt("AppSession.SessionId", sessionId);
    UserPrefs::SaveDelayed();
}

void AppSession::FireNewSessionEvent() {
    eventBus->FireEvent(CommonEvent::NewSession, std::make_shared<TimeSpan>(previousSessionDuration));
}

}
