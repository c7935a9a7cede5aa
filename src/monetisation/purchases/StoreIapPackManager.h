#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class EventBus;
class MainExecutor;
}

namespace Brenvik::Velmora {

/// Not built yet: the purchase packs that the store offers, with their prices.
class StoreIapPackManager : public Engine::Object {
public:
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<MainExecutor> mainExecutor;

    void Setup() {}
};

}
