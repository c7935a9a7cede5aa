#pragma once

#include <span>

#include "engine/objects/Ref.h"
#include "monetisation/purchases/IapPack.h"
#include "monetisation/sales/SaleItem.h"

namespace Brenvik {
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class PromoCreativeImageHandlerPool;
class PurchasingManager;
class StoreIapPackManager;

/// Whom handlers ask about packs, rewards and pictures. It passes from the app's wiring to the factory, and on to each
/// handler.
struct SaleServices {
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<PurchasingManager> purchasingManager;
    Engine::Wired<IRewardDataFactory> rewardDataFactory;
    Engine::Wired<PromoCreativeImageHandlerPool> imagesHandlerPool;

    void SetServices(const SaleServices& services) { *this = services; }
};

/// What is on sale while the game runs: whether it can be sold, and what it gives. Screens share it with the manager,
/// so it stays usable after a new configuration has come.
class SaleHandler : public Engine::Object, public SaleServices {
public:
    const SaleItem& Sale() const { return *sale; }
    bool IsTypeSupported(std::string_view type) const { return type == sale->type; }
    /// No types stand for all.
    bool IsAnyTypeSupported(std::span<const std::string_view> types) const;

    /// Made on first use, and kept until it is invalidated.
    std::shared_ptr<IRewardData> GetRewardData();
    /// Why it can't be sold now; none when it can.
    virtual std::optional<std::string> Validate();
    /// Forgets what it has looked up.
    virtual void Invalidate() { validRewardData = nullptr; }
    std::optional<std::string> Revalidate();

    /// Once it is wired.
    virtual void Init() {}
    /// It was bought. Fills the analytics event, if there is one.
    void OnProcessComplete(IBigQueryEventBuilder* event);
    virtual void OnDestroy() { Invalidate(); }

protected:
    explicit SaleHandler(std::shared_ptr<const SaleItem> sale) : sale(std::move(sale)) {}
    virtual void Describe(IBigQueryEventBuilder& event) const;

    /// None if the app has no such pack.
    virtual const IapPack* GetValidIap(const std::string& iapId) const;
    /// None for a pack that the store doesn't sell, and until it has told its products.
    virtual std::shared_ptr<const StoreIapPack> GetValidStoreIap(const std::string& iapId) const;

private:
    const std::shared_ptr<const SaleItem> sale;
    std::shared_ptr<IRewardData> validRewardData;
};

/// Handlers of items with different ids.
template <class Handler> class SaleHandlerList : public Engine::List<std::shared_ptr<Handler>> {
public:
    /// None when there is no such handler.
    std::shared_ptr<Handler> FindById(std::string_view id) const {
        for (const auto& handler : *this)
            if (handler->Sale().id == id) return handler;
        return nullptr;
    }
    /// Takes the place of the handler with the same id, which ends, or else comes last.
    void AddUniqueById(std::shared_ptr<Handler> handler) {
        for (auto& listed : *this)
            if (listed->Sale().id == handler->Sale().id) return std::exchange(listed, std::move(handler))->OnDestroy();
        this->push_back(std::move(handler));
    }
    /// Gives it back; none when there was none.
    std::shared_ptr<Handler> RemoveById(std::string_view id) {
        auto handler = FindById(id);
        this->Remove(handler);
        return handler;
    }
    void DestroyAll() {
        for (const auto& handler : *this) handler->OnDestroy();
        this->clear();
    }
};

}
