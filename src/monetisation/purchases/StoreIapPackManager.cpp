/*
 * Reads the store's product list into packs by id, spread over frames, and replaces the previous
 * set at the end. Setup must come before Load, because the routine runs on the executor made
 * there. Until the swap, lookups are answered from the old set.
 */
#include "monetisation/purchases/StoreIapPackManager.h"

#include "core/events/EventBus.h"
#include "core/threading/CoroutineExecutor.h"
#include "core/threading/MainExecutor.h"
#include "core/util/Assert.h"

namespace Brenvik::Velmora {

using Engine::Json;

StoreIapPackManager::StoreIapPackManager() = default;
StoreIapPackManager::~StoreIapPackManager() = default;

void StoreIapPackManager::Setup() { executor = std::make_unique<CoroutineExecutor>(mainExecutor.Get()); }

void StoreIapPackManager::Load(const std::string& data) {
    Assert::State(executor != nullptr, "Not set up");
    executor->Post(Unmarshal(data));
}

std::shared_ptr<const StoreIapPack> StoreIapPackManager::GetPack(const std::string& iapId) const {
    Assert::State(Ready(), "Not ready");
    const auto found = iapPackMap.find(iapId);
    return found == iapPackMap.end() ? nullptr : found->second;
}

Engine::Routine StoreIapPackManager::Unmarshal(std::string data) {
    const Json products = Json::TryParse(data);
    decltype(iapPackMap) packs;
    for (int i = 0; i < products.Count(); ++i) {
        co_await Engine::NextFrame();
        // The catch is inside the loop, so a damaged product costs just itself. Of two with the
        // same id the first stays.
        try {
            const auto pack = std::make_shared<const StoreIapPack>(products[i]);
            packs.try_emplace(pack->id, pack);
        } catch (const Engine::ArgumentError& error) {
            Engine::Log::Warning(Engine::Format("The store's product {0} is left out: {1}", i, error.what()));
        }
    }
    // The event also fires when a filled set becomes empty. Listeners have to ask `Ready` before
    // GetPack, which would throw then.
    if (packs.empty() && iapPackMap.empty()) co_return;
    // Packs that GetPack handed out outlive the swap, since their holders share ownership.
    iapPackMap = std::move(packs);
    eventBus->FireEvent(CommonEvent::StoreIapPacksLoaded);
}

}
