/*
 * Turns the pack entries of the grid document into a map by id and tells listeners when it was
 * replaced. Setup has to come first, since it makes the executor that later loads are posted to. A
 * grid that is ready by then is read to the end inside Setup; a later change comes as an event and
 * is read over several frames. Both ways run the same routine.
 */
#include "monetisation/purchases/GridIapPackManager.h"

#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/threading/CoroutineExecutor.h"
#include "core/threading/MainExecutor.h"
#include "core/util/Assert.h"

namespace Brenvik::Velmora {

using Engine::Json;

GridIapPackManager::GridIapPackManager() = default;
GridIapPackManager::~GridIapPackManager() = default;

void GridIapPackManager::Setup() {
    executor = std::make_unique<CoroutineExecutor>(mainExecutor.Get());
    eventBus->AddListener(CommonEvent::GridChanged, this, &GridIapPackManager::OnGridChanged);
    if (gridManager->Ready()) Load(gridManager->JsonData(), true);
}

void GridIapPackManager::OnGridChanged(Engine::Value grid) {
    if (const auto document = grid.Record<Json>()) Load(*document, false);
}

void GridIapPackManager::Load(const Json& grid, bool immediately) {
    if (immediately) return Unmarshal(grid).RunToEnd();
    Assert::State(executor != nullptr, "Not set up");
    executor->Post(Unmarshal(grid));
}

std::optional<int> GridIapPackManager::GetAmount(const GridIapPack& pack, std::string_view itemName) {
    const auto found = pack.itemMap.find(itemName);
    return found == pack.itemMap.end() ? std::nullopt : std::optional(found->second.amount);
}

Engine::Routine GridIapPackManager::Unmarshal(Json grid) {
    const std::vector<Json> entries = grid["ext"]["bIs"].Items();
    decltype(iapPackMap) packs;
    for (const Json& entry : entries) {
        co_await Engine::NextFrame();
        const std::string id = entry["id"].AsText();
        // The size before insertion is the position, so blank and repeated ids leave no gap: ids
        // "a", "", "a", "b" give a=0 and b=1.
        if (!Engine::IsBlank(id)) packs.try_emplace(id, entry, static_cast<int>(packs.size()));
    }
    // Listeners hear of a set that became empty, but not of an empty one that follows an empty
    // one.
    if (packs.empty() && iapPackMap.empty()) co_return;
    iapPackMap = std::move(packs);
    eventBus->FireEvent(CommonEvent::GridIapPacksChanged);
}

}
