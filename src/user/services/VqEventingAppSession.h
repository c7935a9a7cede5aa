/*
 * Declares the app session that adds screen and user reports to the eventing one. The overrides
 * follow the life of the app: `Init`, then `AfterInit`, then pauses and new sessions.
 */
#pragma once

#include "core/session/EventingAppSession.h"
#include "core/util/LastTime.h"

namespace Brenvik::Velmora {

class UserManager;
class VqBigQueryTracker;
class VqGameStateManager;

/// Also tells analytics where the player was when the app was killed, and about the player once a day.
class VqEventingAppSession : public EventingAppSession {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqBigQueryTracker> bigQueryTracker;

    // Settled by `AfterInit`; false before that. It stays true for the rest of the process in
    // which the first event was added.
    bool IsFirstRun() const { return isFirstRun; }
    // True only from `Init` until `AfterInit` has used it up.
    bool WasAppKilled() const { return wasAppKilled; }
    Engine::DateTime LastSessionEventSentAt() const { return lastSessionEvent.Time(); } // UTC

    void Init() override;
    void AfterInit() override;
    void OnAppPause() override;
    void CreateNewSession(Engine::DateTime previousSessionEnd) override;
    void AddNewSessionEvent(std::optional<int> previousDurationMillis) override;

private:
    void SendNewSessionUserData();
    void AddLastSessionScreenData();

    bool isFirstRun = false;
    bool wasAppKilled = false;
    LastTime lastSessionEvent;
};

}
