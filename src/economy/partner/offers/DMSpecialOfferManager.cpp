/*
 * Tracks which partner offers are on sale, how often they were bought, and when the first one may
 * open by itself. Shop changes look the offers up anew and a change of local date clears the daily
 * counts; both end in onOffersChange. A purchase arrives in two ways: CountPurchase moves the
 * limits, while the ShopItemBought event leads to analytics and another onOffersChange. Offers
 * stay null until the store's packs load or the shop items change.
 */
#include "economy/partner/offers/DMSpecialOfferManager.h"

#include "core/prefs/UserPrefs.h"
#include "economy/partner/skins/StoredDates.h"
#include "economy/purchases/IapPacks.h"
#include "economy/shop/VqShopItemConfig.h"
#include "monetisation/shop/ShopItemHandler.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

struct FirstOfferPack {
    IapPacks::Name pack;
    int originalPrice;
};

/// The first of these that is on sale is the offer.
constexpr FirstOfferPack FirstOfferPacks[]{
    {IapPacks::Firstbuy1, 50}, {IapPacks::Firstbuy2, 25}, {IapPacks::Firstbuy3, 8}, {IapPacks::Firstbuy4, 4}};

}

void DMSpecialOfferManager::Init() {
    // The counts and the purchase flag are read before the listeners go in, so the first
    // onOffersChange already reflects them.
    RefeshLogInData();
    firstSpecialOfferPurchaseTag = UserPrefs::GetBool(FirstSpecialOfferTag);
    eventBus->AddListener(CommonEvent::StoreIapPacksLoaded, this, &DMSpecialOfferManager::OnStorePacksLoaded);
    shopItemConfig->Manager().onShopItemsChange = {this, &DMSpecialOfferManager::OnShopItemsChange};
    eventBus->AddListener(GameEvent::ShopItemBought, this, &DMSpecialOfferManager::OnPurcahseRewarded);
}

void DMSpecialOfferManager::OnUpdate() {
    if (StoredDates::Today() == today) return;
    // The counts are reset before the callbacks run, so a listener that asks CanBuyCoinPack gets
    // the new day's answer.
    RefeshLogInData();
    actionRefresh();
    onOffersChange();
}

void DMSpecialOfferManager::RefeshLogInData() {
    // Must be asked before StoreToday below, which makes the stored date today's. On the same day
    // the stored counts are kept; on a new day 0 is written first and then read back.
    const bool isNewDay = !StoredDates::IsToday(LastLoginDateKey, LastLoginInDayTag);
    today = StoredDates::Today();
    for (DailyOffer* offer : {&coins, &gems}) {
        if (isNewDay) UserPrefs::SetInt(offer->prefsKey, 0);
        offer->numberOfPurchase = UserPrefs::GetInt(offer->prefsKey);
    }
    if (isNewDay) StoredDates::StoreToday(LastLoginDateKey, LastLoginInDayTag);
}

TimeSpan DMSpecialOfferManager::TimeUntilNextUnlock() const {
    const DateTime now = Clock::LocalNow();
    // At 22:30 this gives 1 hour 30 minutes.
    return now.Date().AddDays(1) - now;
}

void DMSpecialOfferManager::OnShopItemsChange() {
    const auto find = [this](IapPacks::Name pack) {
        return shopItemConfig->VqManager().FindDMItem(IapPacks::Get(pack).id);
    };
    coins.shopItem = find(IapPacks::Packcoins1);
    gems.shopItem = find(IapPacks::Packgems1);
    // Stops at the first pack on sale: without Firstbuy1 but with Firstbuy2, the original price is
    // 25. If none is found, the last pass leaves a null offer and a price of 0.
    for (const auto& [pack, originalPrice] : FirstOfferPacks) {
        currectFirstSpecialOffer = find(pack);
        firstOriginalPrice = currectFirstSpecialOffer ? originalPrice : 0;
        if (currectFirstSpecialOffer) break;
    }
    onOffersChange();
}

void DMSpecialOfferManager::OnPurcahseRewarded(Value data) {
    const auto pack = data.Record<IapPack>();
    if (!pack) return;
    if (pack->id == IapPacks::Get(IapPacks::Packcoins1).id) {
        AddSpecialofferReward(coins.shopItem);
    } else if (pack->id == IapPacks::Get(IapPacks::Packgems1).id) {
        AddSpecialofferReward(gems.shopItem);
    } else if (IapPacks::FindFromDMId(pack->id)) {
        AddSpecialofferReward(currectFirstSpecialOffer);
    }
    Report("offer-complete", screenId, pack->id);
    onOffersChange();
}

void DMSpecialOfferManager::CountPurchase(const std::string& packId) {
    if (packId == IapPacks::Get(IapPacks::Packcoins1).id) {
        // The count is raised before it is stored, so with the default limit of 1 the pack can't
        // be bought again until the daily reset.
        UserPrefs::SetInt(coins.prefsKey, ++coins.numberOfPurchase);
    } else if (packId == IapPacks::Get(IapPacks::Packgems1).id) {
        UserPrefs::SetInt(gems.prefsKey, ++gems.numberOfPurchase);
    } else if (IapPacks::FindFromDMId(packId)) {
        // Closes the first offer whichever of its packs was bought; nothing in this class clears
        // the flag again.
        firstSpecialOfferPurchaseTag = true;
        UserPrefs::SetBool(FirstSpecialOfferTag, true);
    }
}

bool DMSpecialOfferManager::CanPopUpFirstSpecialOffer() const {
    // Exactly 180 seconds is still too short, while the second save is enough.
    return CanShowFirstSpeOfferButton() && currectRunnerTime > PopUprunnerTime && restartCount >= PopUpRestartCount;
}

void DMSpecialOfferManager::InitRunerTime() {
    restartCount = 0;
    currectRunnerTime = 0;
}

// Analytics

void DMSpecialOfferManager::AddSpecialofferClicked(const std::string& position, const std::string& packId) {
    if (IapPacks::FindFromDMId(packId)) Report("offer-click", position, packId);
}

void DMSpecialOfferManager::AddSpecialofferPopUp(const std::string& position, const std::string& packLabel) {
    Report("offer-popup", position, packLabel);
}

void DMSpecialOfferManager::Report(const char* eventId, const std::string& position, const std::string& pack) {
    bqTracker->CreateBuilder("dromel-offer", eventId)->SetP2(position).SetP5(pack).Add();
}

void DMSpecialOfferManager::AddSpecialofferReward(const Offer& offer) {
    if (!offer) return; // the store may report a purchase of an earlier session before its products
    for (const RewardPack& reward : offer->iapShopItem->rewards) {
        // Only currency with a positive amount gets an event, one for each such reward.
        if (reward.type != RewardPack::RewardType::Currency || reward.amount <= 0) continue;
        bqTracker->CreateBuilder("gc", "iap")
            ->SetP1(reward.id)
            .SetP2(screenId)
            .SetP3(reward.amount)
            .SetP4(currencyManager->GetBalanceForCurrency(reward.id))
            .SetP5(offer->iapShopItem->iapId)
            .Add();
    }
}

}
