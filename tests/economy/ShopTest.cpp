#include "economy/ShopTest.h"

#include "economy/boxes/BoxesManager.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/shop/ShopState.h"
#include "economy/shop/ShopUIController.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/cells/IapSpecialOfferPanelCellView.h"
#include "economy/shop/cells/ShopCellViewIapNormalCellView.h"
#include "economy/shop/gadgets/GadgetShopItem.h"
#include "monetisation/offers/IapSpecialOfferHandler.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/services/VqEventingAppSession.h"

namespace Brenvik::Velmora {

class HomeState;
namespace {

using namespace Engine;
using namespace ShopTest;

using Amounts = std::map<std::string, int>;

void GoHome(VqGameStateManager& game) {
    while (game.rewardsManager->DequeueReward()) {
    }
    game.Open<HomeState>();
    WholeGame::Frames(2);
}

/// The balances above 0 of all that the shop deals in.
Amounts Holdings(VqGameStateManager& game) {
    Amounts held;
    for (const char* id :
         {"coins", "tokens", "gems", "jet-bike", "laser-ship", "free-box", "raccoons-box", "premium-box"})
        if (const int balance = game.currencyManager->GetBalanceForCurrency(id)) held[id] = balance;
    return held;
}

void SetHoldings(VqGameStateManager& game, const Amounts& amounts) {
    for (const auto& [id, balance] : Holdings(game)) SetBalance(game, id, 0);
    for (const auto& [id, balance] : amounts) SetBalance(game, id, balance);
}

/// What the button of that name fires.
std::pair<GameAction, Value> ShopButton(VqGameStateManager& game, const std::string& name) {
    if (name == "free box") return {GameAction::Box, BoxType::Free};
    if (name == "raccoon box") return {GameAction::Box, BoxType::Raccoon};
    if (name == "premium box") return {GameAction::Box, BoxType::Premium};
    for (const auto& item : game.shopItemConfig->VqManager().GetGadgetShopManager().FindActiveGadgets())
        if (item->rewards[0].id == name) return {GameAction::Buy, item};
    const auto& screen = dynamic_cast<ShopUIController&>(*game.Find<ShopState>()->uiController);
    for (const auto& row : screen.scrollViewController->ShopCellDatas())
        if (const auto offer = std::dynamic_pointer_cast<IapSpecialOfferPanelCellData>(row))
            if (offer->specialOfferHandler->specialOffer->id == name) return {GameAction::Buy, offer};
    throw ArgumentError("no button " + name);
}

TEST(Shop, EachTapTakesAndGivesWhatItShould) {
    struct Case {
        const char* tap;
        Amounts before;
        bool isOnline;
        Amounts after;
        const char* nextState;
    };
    const Case cases[] = {
        {"jet-bike", {{"tokens", 20}}, false, {{"jet-bike", 1}}, "RewardPopup"},
        {"jet-bike", {{"tokens", 19}}, true, {{"tokens", 19}}, "Shop"},
        {"laser-ship", {{"coins", 301}}, true, {{"coins", 1}, {"laser-ship", 3}}, "RewardPopup"},
        {"laser-ship", {{"coins", 299}}, true, {{"coins", 299}}, "NotEnoughCurrency"},
        {"raccoon box", {{"coins", 900}}, true, {{"raccoons-box", 1}}, "RewardPopup"},
        {"raccoon box", {{"coins", 899}}, true, {{"coins", 899}}, "NotEnoughCurrency"},
        {"raccoon box", {{"coins", 900}, {"raccoons-box", 4}}, true, {{"coins", 900}, {"raccoons-box", 4}}, "Shop"},
        {"premium box", {{"tokens", 59}}, true, {{"tokens", 59}}, "Shop"},
        {"free box", {}, true, {}, "Shop"},
        {"free box", {{"free-box", 1}}, false, {{"free-box", 1}}, "NoConnection"},
        {"starter_money", {{"tokens", 99}}, false, {{"tokens", 99}}, "NoConnection"},
        {"starter_money", {{"tokens", 99}}, true, {{"tokens", 99}}, "Shop"},
        {"starter_tokens", {{"tokens", 9}}, true, {{"tokens", 9}}, "Shop"},
        {"starter_tokens", {{"tokens", 10}}, false, {{"gems", 7}}, "RewardPopup"},
        {"free box", {{"free-box", 1}}, true, {{"free-box", 1}}, "Video"},
    };
    WholeGame phone;
    Prepare(phone);
    phone.Play([&](VqGameStateManager& game) {
        WaitForStore(game);
        const Json offers =
            Json::Array({Offer("SCREEN_IAP", "starter_money", R"({"dIId": "velmora.starter_pack_unlock_1"})"),
                         Offer("SCREEN_IAP", "starter_tokens", R"({"vqPA": 10})")});
        Configure(game, Json::Parse(R"({"bIs": [
            {"bId": "GadgetPacks", "p": 20, "pC": "tokens", "pRs": {"t": "CURRENCY", "v": "jet-bike", "a": 1}},
            {"bId": "GadgetPacks", "p": 300, "pC": "gems", "pRs": {"t": "CURRENCY", "v": "laser-ship", "a": 3}}]})")
                            .Set("sOV2", offers));
        for (const Case& each : cases) {
            SCOPED_TRACE(std::string(each.tap) + " with " + testing::PrintToString(each.before));
            Http::SetReachability(2);
            GoHome(game);
            SetHoldings(game, each.before);
            game.Open<ShopState>();
            WholeGame::Frames(2);
            Http::SetReachability(each.isOnline ? 2 : 0);

            const auto [action, data] = ShopButton(game, each.tap);
            ASSERT_TRUE(game.FireAction(action, data));
            WholeGame::Frames(1);
            EXPECT_EQ(Holdings(game), each.after);
            EXPECT_EQ(game.CurrentState()->Tag(), each.nextState);
            EXPECT_FALSE(game.currencyManager->AreChanges()) << "not written";
        }
    });
}

TEST(Shop, ShowsThePacksOfAStoreThatAnswersLate) {
    WholeGame phone;
    Prepare(phone);
    phone.device["events"].Add(
        Json::Parse(R"({"on": "getPurchaseManagerWrapper.startLoadingStoreData", "event": "nothing"})"));
    phone.Play([](VqGameStateManager& game) {
        const auto panel = [&] {
            const auto& screen = dynamic_cast<ShopUIController&>(*game.Find<ShopState>()->uiController);
            for (const auto& row : screen.scrollViewController->ShopCellDatas())
                if (const auto packs = std::dynamic_pointer_cast<IapNormalPanelCellData>(row)) return packs->panel;
            throw ArgumentError("no row of packs");
        };
        Configure(game, Json::Object({{"sOV2", Offer("SCREEN_IAP", "starter_tokens", R"({"vqPA": 10})")}}));
        game.bqTracker->SetEnableAllGroups(true);
        game.Open<ShopState>();
        WholeGame::Frames(30);
        EXPECT_EQ(panel(), IapNormalPanelCellData::Panel::NoData);
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "storeLoaded", "id": "velmora.tokens.pack_1"})"));
        WholeGame::Frames(30);
        EXPECT_EQ(panel(), IapNormalPanelCellData::Panel::Offers);
        const auto isOfferShow = [](const Json& event) { return event["eid"].AsText() == "offer-show"; };
        EXPECT_EQ(std::ranges::count_if(WholeGame::TakeEvents(), isOfferShow), 1) << "it was there all the time";
    });
}

TEST(Shop, WhatIsPaidForIsNotOfferedAgain) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        game.Open<NotEnoughCurrencyState>(std::make_shared<NotEnoughCurrencyStateData>(
            NotEnoughCurrencyStateData{.currencyType = CurrencyType::Tokens, .diff = 80, .eventId = "test"}));
        WholeGame::Frames(2);
        game.FireAction(GameAction::Buy);
        WholeGame::Frames(2);
        Http::SetReachability(0);
        game.FireAction(GameAction::Buy); // a second tap, and the notice that there is no network
        WholeGame::Frames(2);
        ASSERT_EQ(game.CurrentState()->Tag(), "NoConnection");
        Http::SetReachability(2);
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "send", "method": "_OnBuyComplete",
            "text": {"id": "velmora.tokens.pack_1", "transactionId": "paid"}})"));
        WholeGame::Frames(2);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 80);
        game.FireAction(GameAction::Close);
        WholeGame::Frames(2);
        EXPECT_EQ(game.CurrentState()->Tag(), "RewardPopup");
        EXPECT_FALSE(game.ActiveStates().Contains(game.Find<NotEnoughCurrencyState>()));
    });
}

TEST(Shop, GadgetsAreOfferedAndGivenAsTheConfigurationSays) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        Configure(game, Json::Parse(R"({"gE": {"aBTGDlS": true, "gR": [{"gT": "jet-bike", "gA": 0}]}})"));
        SetHoldings(game, {{"laser-ship", 1}});
        GadgetsManager& gadgets = *game.gadgetsManager;
        gadgets.SetCurrentlySelectedGadget(GadgetType::LaserShip);
        EXPECT_NE(gadgets.GetCurrentlySelectedGadgetType(), GadgetType::LaserShip);
        gadgets.TryGiveFreeGadgets("Test");
        EXPECT_EQ(Holdings(game), (Amounts{{"laser-ship", 1}}));
    });
}

TEST(Shop, OffersWhatIsMissing) {
    using enum CurrencyType;
    struct Case {
        CurrencyType missing;
        int diff, tokens;
        bool isOnline;
        Amounts after;
        const char* nextState;
        const char* packAskedFor;
    };
    const Case cases[] = {
        {Coins, 250, 3, false, {{"coins", 250}}, "Home", ""},
        {Coins, 121, 2, true, {{"coins", 121}, {"tokens", 1}}, "Home", ""},
        {Coins, 122, 1, true, {{"tokens", 1}}, "Shop", ""},
        {Tokens, 80, 0, true, {}, "NotEnoughCurrency", "velmora.tokens.pack_1"},
        {Tokens, 81, 0, true, {}, "NotEnoughCurrency", "velmora.tokens.pack_2"},
        {Tokens, 81, 0, false, {}, "NoConnection", ""},
        {Tokens, 6001, 0, true, {}, "Shop", ""},
    };
    WholeGame phone;
    Prepare(phone);
    phone.Play([&](VqGameStateManager& game) {
        WaitForStore(game);
        for (const Case& each : cases) {
            SCOPED_TRACE(testing::Message() << each.diff << " " << CurrencyIdOf(each.missing));
            GoHome(game);
            SetHoldings(game, {{"tokens", each.tokens}});
            Http::SetReachability(each.isOnline ? 2 : 0);
            WholeGame::Phone().ForgetNoted();
            const auto lack = std::make_shared<NotEnoughCurrencyStateData>(
                NotEnoughCurrencyStateData{.currencyType = each.missing, .diff = each.diff, .eventId = "test"});
            game.Open<NotEnoughCurrencyState>(lack);
            WholeGame::Frames(2);
            game.FireAction(GameAction::Buy);

            EXPECT_EQ(game.CurrentState()->Tag(), each.nextState);
            const auto asked = WholeGame::Phone().Noted("getPurchaseManagerWrapper.startBuying");
            EXPECT_EQ(asked.empty() ? "" : asked[0]["arguments"][0].AsText(), each.packAskedFor);
            EXPECT_EQ(Holdings(game), each.after);
        }
    });
}

TEST(Shop, BadEntriesCostOnlyThemselves) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        const GadgetShopManager& gadgets = game.shopItemConfig->VqManager().GetGadgetShopManager();
        Json bad = Json::Parse(R"({"bIs": [7, null, [],
            {"bId": "GadgetPacks", "p": -20, "pRs": {"t": "CURRENCY", "v": "jet-bike", "a": 1}},
            {"bId": "GadgetPacks", "p": 1e30, "pRs": {"t": "CURRENCY", "v": "jet-bike", "a": 1}},
            {"bId": "GadgetPacks", "p": 20, "pRs": {"t": "CURRENCY", "v": "jet-bike"}},
            {"bId": "GadgetPacks", "p": 20, "pRs": {"t": "GIFT", "v": "jet-bike", "a": 1}},
            {"bId": "GadgetPacks", "p": 20, "pRs": {"t": "CURRENCY", "v": "coins", "a": 1}},
            {"bId": "GadgetPacks", "p": 20, "pRs": "none"}],
            "sOV2": [7, null, [], {"t": "SCREEN_IAP"}, {"t": 3, "id": []}]})");
        for (const char* flaw : {R"({"vqPA": -1})", R"({"vqPA": 1, "rs": {"t": "GIFT"}})", R"({"vqPA": 1, "rs": 4})",
                                 R"({"vqPA": 1, "rs": {"t": "CURRENCY", "v": "gems", "a": -4}})",
                                 R"({"vqPA": 1, "rs": {"t": "CURRENCY", "v": "gold"}})"})
            bad["sOV2"].Add(Offer("SCREEN_IAP", ("starter_" + std::to_string(bad["sOV2"].Count())).c_str(), flaw));
        bad["sOV2"].Add(Offer("SCREEN_IAP", "starter_huge", R"({"vqPA": 2147483647, "tL": 2147483647,
            "eT": 9223372036854775807, "tLFS": 2147483647, "tLPY": -1e38})"));
        Configure(game, bad);

        game.Open<ShopState>();
        WholeGame::Frames(30);
        EXPECT_EQ(ActiveOfferIds(game), "starter_huge ");
        ASSERT_EQ(gadgets.FindActiveGadgets().size(), 3u);
        EXPECT_EQ(gadgets.FindActiveGadgets()[0]->price, GadgetShopItem::DefaultPrice);
    });
}

}
}
