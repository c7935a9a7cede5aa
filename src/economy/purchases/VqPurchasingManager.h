#pragma once

#include <functional>

#include "core/config/ConfigListeners.h"
#include "monetisation/purchases/PurchasingManager.h"
#include "user/analytics/TrackedFacts.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class ScoreEvent;
class UserManager;
class VqAdManager;
class VqCurrencyManager;
class VqEventBus;
class VqRewardingHelper;
class VqShopItemManager;
class VqSpecialOfferManager;

/// Grants what the player has paid for exactly once, whenever the program dies: the goods and the transaction's id
/// reach the disk in one save, and only then is the store told. See docs/purchases.md.
///
/// `GameEvent::PurchaseRewarded` carries a `Data::RewardData` for a shop item, and otherwise an `IapPack`.
class VqPurchasingManager : public PurchasingManager, public UpdateGridConfigListener, public Payments {
public:
    static constexpr const char* Tag = "PurchasingManager";
    static constexpr const char* GridPackProcessingId = "gridPack";
    static constexpr const char* BattlePassProcessingId = "BattlePass";
    static constexpr const char* TotalAmountSpentPref = "totalAmountSpent";

    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqAdManager> adManager; // nobody asks it yet
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqSpecialOfferManager> specialOfferManager;
    Engine::Wired<VqShopItemManager> shopItemManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<ScoreEvent> scoreEventManager;

    // Rates of exchange; always above 0.
    float coinsPerGem = 101;
    float coinsPerToken = 121;
    float gemsPerToken = 2;

    void Init() override;
    void UpdateGridConfig(const Engine::Json& grid) override;
    const IapPack* FindIap(const std::string& iapId) const override;
    double TotalAmountSpent() const override { return totalAmountSpent; }

    /// An id that the game doesn't sell is ignored.
    bool RewardPurchase(const std::string& iapId, const std::string& transactionId, double price,
                        const std::string& currencyId, const std::string& receiptData,
                        const std::string& payload) override;
    /// A transaction that was granted before is only confirmed again.
    bool RewardPurchase(const RewardingPurchase& rewarding) override;

protected:
    bool ProcessPurchase(const ProcessingPurchase& purchase, const RewardingPurchase& rewarding) override;
    bool ProcessNonConsumablePurchase(const RewardingPurchase& rewarding) override;

private:
    bool ProcessSpecialOffer(const RewardingPurchase& rewarding, const Engine::Json& data);
    bool ProcessShopItem(const RewardingPurchase& rewarding, const Engine::Json& data);
    bool ProcessGridPack(const RewardingPurchase& rewarding, const Engine::Json& data);
    bool ProcessBattlePass(const RewardingPurchase& rewarding);

    /// Grants, saves and confirms. `grant` answers false if there is nothing to give, and once it has begun to give it
    /// must not throw.
    bool GrantOnce(const RewardingPurchase& rewarding, const std::function<bool()>& grant);
    void ConfirmIfSaved(const RewardingPurchase& rewarding);
    void SendUserState();

    double totalAmountSpent = 0;
};

}
