#pragma once

#include "partner/plans/DromelOfferManager.h"

namespace Brenvik::Velmora {
class RewardsManager;
class VqCurrencyManager;
}

namespace Dromel {

/// Takes prices in coins and gems, and grants the same two. Real money and other items are refused. An offer's flag,
/// its price and its items reach the disk together.
class DromelVqOfferManager : public DromelOfferManager {
public:
    Engine::Wired<Brenvik::Velmora::VqCurrencyManager> currencyManager;
    Engine::Wired<Brenvik::Velmora::RewardsManager> rewardsManager;

    /// An offer with an item that can't be given isn't made.
    bool OfferItemIsBuy(const Engine::List<DromelOfferTypeData>& items) const override;
    bool CanGrant(const DromelOfferTypeData& item) const override;
    /// Also queues the item for the game's reward pop-up.
    void PurchaseItem(const std::string& id, int value) override;
    int GetGameCurrencyData(const std::string& id) const override;

    static void Register();

private:
    void OfferBuy(DromelOfferData& offer) override;
    void OfferSign(const std::string& reward) override;
};

}
