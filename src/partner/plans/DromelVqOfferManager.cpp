#include "partner/plans/DromelVqOfferManager.h"

#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/registry/Class.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"
#include "user/VqCurrencyManager.h"

namespace Dromel {

using Brenvik::Velmora::VqCurrencyManager;

namespace {

/// None for an id that is neither of the two.
const char* AccountOfPartnerId(const std::string& id) {
    if (id == "coins") return VqCurrencyManager::GoldCoinCurrencyId;
    if (id == "diamonds") return VqCurrencyManager::GemCurrencyId;
    return nullptr;
}

}

int DromelVqOfferManager::GetGameCurrencyData(const std::string& id) const {
    const char* account = AccountOfPartnerId(id);
    return account ? currencyManager->GetBalanceForCurrency(account) : 0;
}

bool DromelVqOfferManager::OfferItemIsBuy(const Engine::List<DromelOfferTypeData>& items) const {
    return std::ranges::all_of(items, [this](const auto& item) { return CanGrant(item); });
}

bool DromelVqOfferManager::CanGrant(const DromelOfferTypeData& item) const {
    return AccountOfPartnerId(item.id) && item.value >= 0;
}

void DromelVqOfferManager::PurchaseItem(const std::string& id, int value) {
    const char* account = AccountOfPartnerId(id);
    if (!account || value <= 0) return;
    Engine::Guarded("item of an offer", [&] {
        currencyManager->Give({.currency = account, .amount = value});
        rewardsManager->QueueReward(account, value);
    });
    Brenvik::UserPrefs::Save();
}

void DromelVqOfferManager::OfferBuy(DromelOfferData& offer) {
    const DromelOfferTypeData& price = offer.payTypeData;
    const char* account = AccountOfPartnerId(price.id);
    if (!account || GetGameCurrencyData(price.id) < price.value) return;
    if (!OfferItemIsBuy(offer.dromelOfferTypeDatas)) return;

    const Brenvik::UserPrefs::OneSave oneSave;
    offer.SetEnable(false);
    Engine::Guarded("price of an offer", [&] {
        if (price.value > 0) currencyManager->Take({.currency = account, .amount = price.value});
    });
    for (const DromelOfferTypeData& item : offer.dromelOfferTypeDatas) PurchaseItem(item.id, item.value);
    Brenvik::UserPrefs::Save();
    ActionRewardClose(offer);
}

void DromelVqOfferManager::OfferSign(const std::string& reward) {
    const std::vector<std::string> parts = Engine::Split(reward, ',');
    const auto amount = parts.size() > 1 ? Engine::ParseInt(parts[1]) : std::nullopt;
    if (!amount) throw Engine::FormatError("the reward \"" + reward + "\" has no amount");
    PurchaseItem(parts[0], *amount);
    ActiconClose();
}

void DromelVqOfferManager::Register() {
    Engine::Class<DromelVqOfferManager, DromelOfferManager>("DromelVqOfferManager");
}

}
