#pragma once

#include <memory>

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

class IapShopItemHandler;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqShopItemConfig;

/// The partner edition's three offers for money: one for a first purchase, and a pack of coins and one of gems each
/// day. An offer exists while the shop's configuration lists its pack and the store sells it.
class DMSpecialOfferManager : public Engine::Object {
public:
    using Offer = std::shared_ptr<IapShopItemHandler>;

    /// An offer that comes back at local midnight.
    struct DailyOffer {
        const char* prefsKey = "";
        int originalPrice = 0;
        int maxNumberOfPurchase = 1;
        int numberOfPurchase = 0; // today
        Offer shopItem = nullptr;

        bool CanBuy() const { return shopItem && numberOfPurchase < maxNumberOfPurchase; }
    };

    static constexpr const char* FirstSpecialOfferTag = "DMFirstSpecialOfferPurchaseTag";
    static constexpr const char* LastLoginInDayTag = "DMLastLoginInDayTagTag"; // the day of the month
    static constexpr const char* LastLoginDateKey = "DMLastLoginDate";
    static constexpr float PopUprunnerTime = 180; // seconds
    static constexpr int PopUpRestartCount = 2;

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqShopItemConfig> shopItemConfig;
    Engine::Wired<VqEventBus> eventBus;
    Engine::CallbackList<> onOffersChange; // what home may show

    DailyOffer coins{.prefsKey = "DMCoinsSpecialOfferPurchaseTag", .originalPrice = 30};
    DailyOffer gems{.prefsKey = "DMGemsSpecialOfferPurchaseTag", .originalPrice = 18};
    Engine::CallbackList<> actionRefresh; // a new day has begun

    void Init();
    void OnUpdate();
    /// Where the player is buying from, for analytics.
    void SetScreenID(std::string value) { screenId = std::move(value); }

    /// Counts a pack against its limit, if it is one of these offers. The caller saves, together with the goods.
    void CountPurchase(const std::string& packId);

    bool CanShowCoinsPack() const { return coins.shopItem != nullptr; }
    bool CanShowGemsPack() const { return gems.shopItem != nullptr; }
    bool CanBuyCoinPack() const { return coins.CanBuy(); }
    bool CanBuyGemsPack() const { return gems.CanBuy(); }
    bool CanShowIapSpeOfferButton() const { return CanShowCoinsPack() || CanShowGemsPack(); }
    bool GetPlayBreahSeq() const { return CanBuyCoinPack() || CanBuyGemsPack(); }
    Engine::TimeSpan TimeUntilNextUnlock() const;

    bool CanShowFirstSpeOfferButton() const { return currectFirstSpecialOffer && !firstSpecialOfferPurchaseTag; }
    const Offer& GetCurrectFirstShopItem() const { return currectFirstSpecialOffer; }
    /// 0 while there is no first offer.
    int GetCurrectOriginalPrice() const { return firstOriginalPrice; }

    // The first offer opens by itself after a long run that was saved more than once.
    bool CanPopUpFirstSpecialOffer() const;
    void InitRunerTime();
    void UpdateRunerTime() { currectRunnerTime += Engine::Clock::FrameStep(); }
    void OnSaveMeSuccess() { ++restartCount; }

    void AddSpecialofferClicked(const std::string& position, const std::string& packId);
    void AddSpecialofferPopUp(const std::string& position, const std::string& packLabel);

private:
    void RefeshLogInData();
    void OnStorePacksLoaded(Engine::Value) { OnShopItemsChange(); }
    void OnShopItemsChange();
    void OnPurcahseRewarded(Engine::Value pack);
    void Report(const char* eventId, const std::string& position, const std::string& pack);
    void AddSpecialofferReward(const Offer& offer);

    Offer currectFirstSpecialOffer;
    int firstOriginalPrice = 0;
    bool firstSpecialOfferPurchaseTag = false;
    Engine::DateTime today;
    int restartCount = 0;
    float currectRunnerTime = 0;
    std::string screenId;
};

}
