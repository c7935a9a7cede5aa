#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class EventBus;
class GridManager;
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Not built yet: the purchase packs of the remote configuration.
class GridIapPackManager : public Engine::Object {
public:
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<GridManager> gridManager;

    void Setup() {}
};

}
