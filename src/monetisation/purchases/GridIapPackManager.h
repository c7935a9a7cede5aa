#pragma once

#include <memory>

#include "engine/objects/Routine.h"
#include "engine/registry/Value.h"
#include "monetisation/purchases/IapPack.h"

namespace Brenvik {
class CoroutineExecutor;
class EventBus;
class GridManager;
class MainExecutor;
}

namespace Brenvik::Velmora {

/// The purchase packs of the remote configuration. It fires `CommonEvent::GridIapPacksChanged` for each new set.
class GridIapPackManager : public Engine::Object {
public:
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<MainExecutor> mainExecutor;
    Engine::Wired<GridManager> gridManager;

    GridIapPackManager();
    ~GridIapPackManager() override;

    void Setup();
    /// Reads the packs inside the call, or else one a frame. The old ones stay until all are read.
    void Load(const Engine::Json& grid, bool immediately);
    const std::map<std::string, GridIapPack>& Packs() const { return iapPackMap; }

    /// None if the pack has no such item.
    static std::optional<int> GetAmount(const GridIapPack& pack, std::string_view itemName);

private:
    void OnGridChanged(Engine::Value grid);
    Engine::Routine Unmarshal(Engine::Json grid);

    std::unique_ptr<CoroutineExecutor> executor;
    std::map<std::string, GridIapPack> iapPackMap;
};

}
