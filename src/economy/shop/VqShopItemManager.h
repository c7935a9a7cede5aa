#pragma once

#include "economy/rewards/RewardItem.h"
#include "economy/shop/gadgets/GadgetShopManager.h"
#include "monetisation/shop/ShopItemManager.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqGameStateManager;
class VqRewardingHelper;
struct RewardingPurchase;

/// Answers the game's questions about shop items, and grants those that were bought.
class VqShopItemManager : public ShopItemManager {
public:
    static constexpr const char* ShopScreenId = "Shop";
    static constexpr std::array<std::string_view, 2> RepresentativeIapItemTypes{IapShopItem::IapType,
                                                                                DiscountIapShopItem::DiscountIapType};
    static constexpr std::array<std::string_view, 3> AllIapItemTypes{
        IapShopItem::IapType, DiscountIapShopItem::DiscountIapType, UpsellIapShopItem::UpsellIapType};

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<ConfigDispatcher> configDispatcher;

    void Init() override;
    /// Throws before `Init`.
    GadgetShopManager& GetGadgetShopManager() const { return *Engine::Wired(gadgetShopManager.get()); }
    void RefreshGadgets() const { GetGadgetShopManager().RefreshGadgets(); }

    /// What the shop can sell now, without the partner edition's packs. Empty until the store has told its products.
    Engine::List<std::shared_ptr<IapShopItemHandler>> FindPurchaseScreenItems() const;
    /// The shop's first valid item that sells this pack, also one of the partner edition; none if there is none.
    std::shared_ptr<IapShopItemHandler> FindDMItem(std::string_view iapId) const;
    bool DMCanShow(const ShopItemHandler* handler) const override;
    /// Has the store sell it, unless it has dropped it since it was shown.
    void Buy(IapShopItemHandler& handler, const std::string& stateName);

    /// Grants the item as it was when it was bought, and gives back its currencies. If it holds nothing that can be
    /// granted, that is logged and the answer is none.
    std::shared_ptr<Data::RewardData> CheckItemsAndGiveRewards(const RewardingPurchase& purchase,
                                                               const Engine::Json& processingData);

private:
    void ReportCompletion(const std::string& iapId);
    std::string FindCurrentStateName() const;

    std::unique_ptr<GadgetShopManager> gadgetShopManager;
};

}
