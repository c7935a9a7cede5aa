/*
 * Turns a paid transaction into goods. The RewardPurchase that takes an id drops unknown products
 * and passes the rest to the base class; the one that takes a RewardingPurchase stops transactions
 * that were granted before and adds the price to the total spent. ProcessPurchase picks a handler
 * by the processing id. Handlers give the goods inside GrantOnce, which marks the transaction and
 * saves before the store is told; the upload and the events come only after that. A handler that
 * answers false has not confirmed the purchase.
 */
#include "economy/purchases/VqPurchasingManager.h"

#include <cmath>

#include "characters/CharacterManager.h"
#include "core/config/ConfigDispatcher.h"
#include "core/logging/KvLog.h"
#include "core/prefs/UserPrefs.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/purchases/IapPacks.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "economy/shop/VqShopItemManager.h"
#include "engine/storage/Preferences.h"
#include "kinds/LiveEvents.h"
#include "monetisation/purchases/AbstractStoreManager.h"
#include "monetisation/purchases/PurchasingWorker.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using Engine::Json;

namespace {

constexpr const char* StarterPackSkinId = "Kasimo1";

// Keeps the old rate unless the value is finite and above 0, so a zero, negative, infinite or NaN
// entry never reaches the rates. With coinsPerGem at 101, an entry of 0 leaves 101 and one of 120
// replaces it.
void TakeExchangeRate(float& rate, const Json& value) {
    if (value.AsFloat() > 0 && std::isfinite(value.AsFloat())) rate = value.AsFloat();
}

}

void VqPurchasingManager::Init() {
    PurchasingManager::Init();
    // RewardPurchase writes the whole total back, so a purchase handled before this load would
    // replace the saved sum with its own price.
    totalAmountSpent = UserPrefs::GetDouble(TotalAmountSpentPref);
    configDispatcher->AddGridListenerAndUpdate(this);
}

void VqPurchasingManager::UpdateGridConfig(const Json& grid) {
    const Json economy = grid["ext"]["gE"];
    TakeExchangeRate(coinsPerGem, economy["cTGs"]);
    TakeExchangeRate(coinsPerToken, economy["cTTs"]);
    TakeExchangeRate(gemsPerToken, economy["gTTs"]);
}

const IapPack* VqPurchasingManager::FindIap(const std::string& iapId) const { return IapPacks::FindFromId(iapId); }

bool VqPurchasingManager::RewardPurchase(const std::string& iapId, const std::string& transactionId, double price,
                                         const std::string& currencyId, const std::string& receiptData,
                                         const std::string& payload) {
    return FindIap(iapId) &&
           PurchasingManager::RewardPurchase(iapId, transactionId, price, currencyId, receiptData, payload);
}

bool VqPurchasingManager::RewardPurchase(const RewardingPurchase& rewarding) {
    // A repeat touches neither the total nor the goods. This covers a run that ended after the
    // grant was saved but before the store was told.
    if (purchasingWorker->WasGranted(rewarding)) {
        ConfirmIfSaved(rewarding);
        return true;
    }
    // A NaN price fails the first test and an overflowing sum the second, so one bad price can't
    // spoil the stored total: 4.99 on top of 10 gives 14.99, while NaN leaves 10.
    if (rewarding.price > 0 && std::isfinite(totalAmountSpent + rewarding.price)) totalAmountSpent += rewarding.price;
    UserPrefs::SetDouble(TotalAmountSpentPref, totalAmountSpent);
    return PurchasingManager::RewardPurchase(rewarding);
}

bool VqPurchasingManager::GrantOnce(const RewardingPurchase& rewarding, const std::function<bool()>& grant) {
    {
        // Groups the goods, the granted mark and the currency changes into one save, so that none
        // of them is on the disk without the others. The block has to close before ConfirmIfSaved,
        // whose own save must cover them all.
        const UserPrefs::OneSave oneSave;
        // Without goods there is no mark either, so the same transaction can be tried again when
        // it is reported later.
        if (!grant()) return false;
        purchasingWorker->MarkGranted(rewarding);
        currencyManager->WriteChanges(false);
    }
    ConfirmIfSaved(rewarding);
    return true;
}

// If the disk is full, the store keeps the purchase and reports it again at the next start.
void VqPurchasingManager::ConfirmIfSaved(const RewardingPurchase& rewarding) {
    if (Engine::Preferences::Save())
        storeManager->ConfirmPurchaseProcessed(rewarding.iapPack.id, rewarding.receiptData);
}

void VqPurchasingManager::SendUserState() {
    Engine::Guarded("the upload after a purchase", [this] { userManager->SendUserStateToBackend(true, false); });
}

// An unknown kind is logged and answered with false, with nothing marked. A new kind of purchase
// therefore needs a branch here as well as its own id.
bool VqPurchasingManager::ProcessPurchase(const ProcessingPurchase& purchase, const RewardingPurchase& rewarding) {
    const std::string& kind = purchase.processingId;
    if (kind == ProcessingPurchase::SpecialOfferProcessingId) return ProcessSpecialOffer(rewarding, purchase.data);
    if (kind == ProcessingPurchase::ShopItemProcessingId) return ProcessShopItem(rewarding, purchase.data);
    if (kind == GridPackProcessingId) return ProcessGridPack(rewarding, purchase.data);
    if (kind == BattlePassProcessingId) return ProcessBattlePass(rewarding);
    KvLog::ErrorT(Tag, "Unknown processing purchase {0}. Not confirming purchase", purchase.ToString());
    return false;
}

bool VqPurchasingManager::ProcessSpecialOffer(const RewardingPurchase& rewarding, const Json& data) {
    // A null result counts as nothing to give, so there is then no mark, no confirmation, no
    // upload and no event.
    const auto grant = [&] { return specialOfferManager->CheckOffersAndGiveRewards(rewarding, data) != nullptr; };
    if (!GrantOnce(rewarding, grant)) return false;
    SendUserState();
    eventBus->FireEvent(GameEvent::PurchaseRewarded, std::make_shared<IapPack>(rewarding.iapPack));
    return true;
}

bool VqPurchasingManager::ProcessShopItem(const RewardingPurchase& rewarding, const Json& data) {
    // Filled by the lambda while GrantOnce runs and read after it, because the first event carries
    // the rewards and the second one the pack.
    std::shared_ptr<Data::RewardData> granted;
    const auto grant = [&] {
        granted = shopItemManager->CheckItemsAndGiveRewards(rewarding, data);
        return granted != nullptr;
    };
    if (!GrantOnce(rewarding, grant)) return false;
    SendUserState();
    eventBus->FireEvent(GameEvent::PurchaseRewarded, granted);
    eventBus->FireEvent(GameEvent::ShopItemBought, std::make_shared<IapPack>(rewarding.iapPack));
    return true;
}

bool VqPurchasingManager::ProcessBattlePass(const RewardingPurchase& rewarding) {
    // This grant can't answer false, so the result of GrantOnce is not looked at.
    GrantOnce(rewarding, [this] {
        scoreEventManager->BuyBattlePass();
        return true;
    });
    SendUserState();
    eventBus->FireEvent(GameEvent::ScoreEventPassBought);
    return true;
}

// Nothing sells these any more, but older versions have left such purchases in progress.
bool VqPurchasingManager::ProcessGridPack(const RewardingPurchase& rewarding, const Json& data) {
    const IapPack& pack = rewarding.iapPack;
    if (data.Count() == 0) {
        KvLog::ErrorT(Tag, "No GridIapPack data for IAP {0}. Not confirming purchase", pack.id);
        return false;
    }
    std::optional<GridIapPack> gridPack;
    try {
        // The constructor rejects bad data by throwing. That happens before anything is granted,
        // so it can simply end in an unconfirmed purchase.
        gridPack.emplace(data, 0);
    } catch (const Engine::ArgumentError& error) {
        KvLog::ErrorT(Tag, error, "Invalid GridIapPack '{0}' for IAP {1}. Not confirming purchase", data.ToText(),
                      pack.id);
        return false;
    }
    // Packs without tokens go the way of a restored purchase, where only the starter pack yields
    // anything and any other id ends in false.
    if (!IapPacks::IsTokenPack(pack.id)) return ProcessNonConsumablePurchase(rewarding);

    const int amount = PurchaseHelper::GetGridPackItemAmount(*gridPack, pack.currencyId);
    // Has to be checked before GrantOnce, whose lambda below answers true whatever the amount and
    // would get the transaction marked.
    if (amount < 1) {
        KvLog::ErrorT(Tag, "Rewards for {0} not found. Not confirming purchase", gridPack->ToString());
        return false;
    }
    GrantOnce(rewarding, [&] {
        rewardingHelper->CreditBoughtCurrency(pack.currencyId, amount, rewarding);
        return true;
    });
    SendUserState();
    eventBus->FireEvent(GameEvent::PurchaseRewarded, std::make_shared<IapPack>(pack));
    return true;
}

bool VqPurchasingManager::ProcessNonConsumablePurchase(const RewardingPurchase& rewarding) {
    if (!IapPacks::IsStarterPack(rewarding.iapPack.id)) return false;
    return GrantOnce(rewarding, [&] {
        Rewarding::RewardData outfit;
        // A player who has the whole outfit gets an empty reward, but the grant still answers
        // true, so the transaction is marked and confirmed.
        if (!characterManager->CharacterHasAllParts(StarterPackSkinId)) outfit.skins.push_back(StarterPackSkinId);
        rewardingHelper->GiveBoughtReward(outfit, "restore", rewarding);
        // The unlocked parts are read after the reward has been given; read earlier, they would
        // describe the outfit before the purchase.
        characterManager->NotePaidSkin(StarterPackSkinId,
                                       characterManager->GetCharacterUnlockedSkinData(StarterPackSkinId));
        return true;
    });
}

}
