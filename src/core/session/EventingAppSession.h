#pragma once

#include <optional>

#include "core/session/AppSession.h"

namespace Brenvik {

class TrackingManager;

/// Also tells analytics about every new session.
class EventingAppSession : public AppSession {
public:
    Engine::Wired<TrackingManager> trackingManager;

    void AfterInit() override;
    void CreateNewSession(Engine::DateTime previousSessionEnd) override;
    virtual void AddNewSessionEvent(std::optional<int> previousDurationMillis);
};

}
