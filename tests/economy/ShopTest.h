#pragma once

#include "core/prefs/UserPrefs.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/rewards/RewardsManager.h"
#include "hub/home/HomeState.h"
#include "monetisation/offers/SpecialOfferHandler.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora::ShopTest {

/// An entry of "sOV2" that lasts an hour. `more` has its price and whatever else differs.
inline Engine::Json Offer(const char* type, const char* id, const char* more) {
    Engine::Json entry = Engine::Json::Parse(R"({"bU": "https://velmora.invalid/pictures/rider_ticket.png", "tL": 3600,
                                                 "rs": {"t": "CURRENCY", "v": "gems", "a": 7}})");
    const Engine::Json members = Engine::Json::Parse(more);
    for (const std::string& name : members.Names()) entry.Set(name, members[name]);
    return entry.Set("t", type).Set("id", id);
}

/// Puts the stand-in's configuration in force, with these members of "ext" in place of its own.
inline void Configure(VqGameStateManager& game, const Engine::Json& members) {
    Engine::Json document = game.gridManager->JsonData().Copy();
    for (const std::string& name : members.Names()) document["ext"].Set(name, members[name]);
    game.gridManager->OnFreshDataDownload(document.ToText());
    WholeGame::Frames(20); // and the pictures arrive
}

/// A phone without offers, on which no pop-up opens by itself: the tests activate theirs by hand.
inline void Prepare(WholeGame& phone) {
    phone.device =
        Engine::Json::Parse(R"({"events": [{"on": "getPurchaseManagerWrapper.startBuying", "event": "nothing"}]})");
    std::ifstream file("content/phone/configuration.txt");
    Engine::Json document = Engine::Json::Parse(std::string(std::istreambuf_iterator<char>(file), {}));
    document["ext"].Remove("sOV2");
    document["ext"].Set("pUC", Engine::Json::Parse(R"({"sSWD": 1000000, "sL": 0})"));
    phone.device.Set("answers", Engine::Json::Object({{"loadGridData", document}}));
}

inline void WaitForStore(VqGameStateManager& game) {
    WholeGame::Until([&] { return game.storeIapPackManager->Ready(); });
}

inline void SetBalance(VqGameStateManager& game, const std::string& id, int balance) {
    VqCurrencyManager& currencies = *game.currencyManager;
    currencies.TakeCurrency(id, currencies.GetBalanceForCurrency(id), "", "", "", false, false);
    currencies.GotFreeCurrency(id, balance, "", "", true, false);
}

inline std::string ActiveOfferIds(VqGameStateManager& game) {
    std::string ids;
    for (const auto& handler : game.specialOfferConfig->Manager().ActiveOffers())
        ids += handler->specialOffer->id + " ";
    return ids;
}

}
