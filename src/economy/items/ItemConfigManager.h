#pragma once

#include "core/config/ConfigDispatcher.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ItemConfigCache;
class VqBigQueryTracker;

/// Not built yet: downloads the tables of items. Without it the built-in ones count.
class ItemConfigManager : public ItemConfigSource {
public:
    Engine::Wired<ConfigDispatcher> gridDispatcher;
    Engine::Wired<ItemConfigCache> itemConfigCache;
    Engine::Wired<VqBigQueryTracker> bqTracker;

    void Init() {}
    void OnAppResume() {}
};

}
