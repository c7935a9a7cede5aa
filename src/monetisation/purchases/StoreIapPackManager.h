#pragma once

#include <memory>

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "monetisation/purchases/IapPack.h"

namespace Brenvik {
class CoroutineExecutor;
class EventBus;
class MainExecutor;
}

namespace Brenvik::Velmora {

/// The products that the store offers, with their prices.
class StoreIapPackManager : public Engine::Object {
public:
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<MainExecutor> mainExecutor;

    StoreIapPackManager();
    ~StoreIapPackManager() override;

    void Setup();
    /// Reads the store's list, one product a frame, then puts it in place of the old one and fires
    /// `CommonEvent::StoreIapPacksLoaded`. A list without a usable product leaves no packs.
    void Load(const std::string& data);
    bool Ready() const { return !iapPackMap.empty(); }
    /// None for a product that the store doesn't sell. Throws InvalidOperationError unless it is `Ready`.
    std::shared_ptr<const StoreIapPack> GetPack(const std::string& iapId) const;

private:
    Engine::Routine Unmarshal(std::string data);

    std::unique_ptr<CoroutineExecutor> executor;
    std::map<std::string, std::shared_ptr<const StoreIapPack>> iapPackMap;
};

}
