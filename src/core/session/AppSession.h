#pragma once

#include "engine/objects/Ref.h"
#include "engine/values/DateTime.h"

namespace Brenvik {

class AppTiming;
class EventBus;

/// Counts sessions. One ends when the app was paused for more than three minutes, or the clock has gone back behind the
/// pause; the next one is announced as `CommonEvent::NewSession`.
class AppSession {
public:
    static constexpr Engine::TimeSpan SessionResetPauseDuration{3 * Engine::TimeSpan::PerMinute};

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<AppTiming> appTiming; // initialised before this

    virtual ~AppSession() = default;

    int SessionId() const { return sessionId; }
    bool IsFirstSession() const { return sessionId == 0; }
    Engine::DateTime StartTime() const { return startTime; }
    Engine::DateTime PauseTime() const { return pauseTime; }
    Engine::TimeSpan PreviousSessionDuration() const { return previousSessionDuration; }

    /// A start counts as a resume after the last stored pause.
    virtual void Init();
    virtual void AfterInit();
    virtual void OnAppResume();
    virtual void OnAppPause();
    virtual void ForceNewSession(bool fireEvent);
    virtual void CreateNewSession(Engine::DateTime previousSessionEnd);
    virtual void FireNewSessionEvent();

protected:
    Engine::DateTime startTime, pauseTime; // UTC
    int sessionId = 0;
    Engine::TimeSpan previousSessionDuration;
};

}
