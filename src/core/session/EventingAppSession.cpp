#include "core/session/EventingAppSession.h"

#include "core/analytics/TrackingManager.h"
#include "core/session/AppTiming.h"

namespace Brenvik {

void EventingAppSession::AfterInit() {
    if (appTiming->IsFirstStart()) AddNewSessionEvent({});
    AppSession::AfterInit();
}

void EventingAppSession::CreateNewSession(Engine::DateTime previousSessionEnd) {
    AppSession::CreateNewSession(previousSessionEnd);
    int64_t millis = previousSessionDuration.ticks / Engine::TimeSpan::PerMillisecond;
    AddNewSessionEvent(static_cast<int>(std::clamp<int64_t>(millis, INT32_MIN, INT32_MAX)));
}

void EventingAppSession::AddNewSessionEvent(std::optional<int> previousDurationMillis) {
    trackingManager->AddEvent("session", "new-session", previousDurationMillis, "", "", std::nullopt, std::nullopt, "",
                              "", true);
    trackingManager->SendEventsToBackend(true);
}

}
