/*
 * Gives the rest of the game something to call for special offers. The actions do nothing and the
 * questions answer false, so callers find no offer to show or to buy.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class VqBigQueryTracker;
class VqCurrencyManager;
class VqEventBus;
class VqGameStateManager;
class VqShopItemConfig;

/// Not built yet: the partner edition's special offers.
class DMSpecialOfferManager : public Engine::Object {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqShopItemConfig> shopItemConfig;
    Engine::Wired<VqEventBus> eventBus;

    void Init() {}
    void OnUpdate() {}
    bool CanBuyCoinPack() const { return false; }

    void InitRunerTime() {}
    void UpdateRunerTime() {}
    void OnSaveMeSuccess() {}
    bool CanBuyGemsPack() const { return false; }
    // DMSaveMeFirstSpecialOfferState reads this false as the end of the offer: it closes if
    // `noRewardCloseUI` is set and no reward was shown in that update.
    bool CanShowFirstSpeOfferButton() const { return false; }
    bool CanShowIapSpeOfferButton() const { return false; }
    bool GetPlayBreahSeq() const { return false; }
    bool CanPopUpFirstSpecialOffer() const { return false; }
    void AddSpecialofferPopUp(const std::string& /*position*/, const std::string& /*packId*/) {}
};

}
