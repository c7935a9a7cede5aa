#pragma once

#include "engine/objects/Object.h"
#include "engine/registry/Value.h"

namespace Engine {
class Json;
}

namespace Brenvik {

class AppSession;
class BigQueryTracker;
class EventBus;
class GridManager;

/// Keeps the tracker's active groups and session number up to date.
class BigQueryManager : public Engine::Object {
public:
    Engine::Wired<BigQueryTracker> bigQueryTracker;
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<AppSession> appSession;
    Engine::Wired<GridManager> gridManager;

    /// After the remote configuration was set up, and before the app session.
    void Init();

private:
    void OnGridChanged(Engine::Value eventData);
    void ParseActiveGroups(const Engine::Json& gridData);
    void UpdateBigQuerySession(Engine::Value);
};

}
