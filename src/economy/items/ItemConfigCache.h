#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class MainExecutor;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;

/// Not built yet: downloads, verifies and stores the tables of items.
class ItemConfigCache : public Engine::Object {
public:
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<VqBigQueryTracker> bqTracker;

    void Init() {}
};

}
