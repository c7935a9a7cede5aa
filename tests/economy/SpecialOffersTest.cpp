#include "characters/CharacterManager.h"
#include "economy/ShopTest.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/shop/ShopState.h"
#include "economy/shop/VqShopItemConfig.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/time/Clock.h"
#include "monetisation/offers/IapSpecialOfferHandler.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "user/services/VqEventingAppSession.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;
using namespace ShopTest;
using Sale = VqSpecialOfferManager::TokenSale;

constexpr const char* General = "IN_APP_PURCHASE";
constexpr const char* Screen = "SCREEN_IAP";
constexpr const char* ForTokens = R"({"vqPA": 10})";
constexpr const char* ForMoney = R"({"dIId": "velmora.starter_pack_unlock_1"})";

void Offers(VqGameStateManager& game, std::initializer_list<Json> entries) {
    Configure(game, Json::Object({{"sOV2", Json::Array(entries)}}));
}

/// A general offer fetches its picture when it is first asked for.
std::shared_ptr<SpecialOfferHandler> ActivateGeneral(VqGameStateManager& game) {
    VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
    if (auto offer = offers.TryActivateGeneralOffer("Test")) return offer;
    WholeGame::Frames(10);
    return offers.TryActivateGeneralOffer("Test");
}

TEST(SpecialOffers, StarterComesFirstAndActiveOnesOutlastTheConfiguration) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
        WaitForStore(game);
        Offers(game, {Offer(General, "starter_a", ForTokens), Offer(Screen, "starter_b", ForTokens),
                      Offer(Screen, "starter_c", ForTokens), Offer(Screen, "row_a", ForMoney),
                      Offer(Screen, "unsold_a", R"({"dIId": "no such pack"})"), Offer(Screen, "row_b", ForTokens),
                      Offer(Screen, "past_a", R"({"vqPA": 10, "eT": 1000})"), Offer(General, "next_a", ForTokens),
                      Offer(General, "next_b", ForTokens)});
        const auto starter = ActivateGeneral(game);
        offers.TryActivateNewScreenIapOffers("Test");
        ASSERT_EQ(ActiveOfferIds(game), "starter_a starter_b starter_c ");

        SetBalance(game, "tokens", 9);
        EXPECT_EQ(offers.PurchaseSpecialOfferWithVirtualCurrency(starter, "Test"), Sale::TooFewTokens);
        SetBalance(game, "tokens", 25);
        EXPECT_EQ(offers.PurchaseSpecialOfferWithVirtualCurrency(starter, "Test"), Sale::Sold);
        EXPECT_EQ(offers.PurchaseSpecialOfferWithVirtualCurrency(starter, "Test"), Sale::NoLongerOffered);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 15);
        EXPECT_EQ(game.currencyManager->GemsBalance(), 7);
        EXPECT_EQ(ActiveOfferIds(game), "");
        game.rewardsManager->DequeueReward();

        EXPECT_FALSE(offers.TryActivateNewScreenIapOffers("Test")) << "in the session of a purchase";
        game.appSession->ForceNewSession(false);
        Clock::ShiftDate(TimeSpan::FromDays(400)); // a wrong date, which is put right
        offers.TryActivateNewScreenIapOffers("Test");
        Clock::ShiftDate(TimeSpan::FromDays(-400));
        EXPECT_TRUE(ActivateGeneral(game));
        EXPECT_FALSE(ActivateGeneral(game));
        EXPECT_EQ(ActiveOfferIds(game), "row_a row_b next_a ");
    });
    phone.Play([](VqGameStateManager& game) {
        VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
        WaitForStore(game);
        Offers(game, {Offer(Screen, "starter_b", ForTokens)});
        EXPECT_TRUE(offers.AvailableOffers().empty()) << "it was used";
        ASSERT_EQ(ActiveOfferIds(game), "row_a row_b next_a ");
        const auto rows = offers.GetShowableScreenIapOffers();
        ASSERT_EQ(rows.size(), 2u);
        EXPECT_NEAR(rows[1]->ActiveTimeLeft().TotalMinutes(), 60, 1);

        Clock::ShiftDate(TimeSpan::FromHours(2));
        EXPECT_EQ(offers.PurchaseSpecialOfferWithVirtualCurrency(rows[1], "Test"), Sale::NoLongerOffered);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 15);
        EXPECT_TRUE(offers.GetShowableScreenIapOffers().empty());
        game.specialOfferConfig->OnAppStart();
        EXPECT_EQ(ActiveOfferIds(game), "");
    });
}

TEST(SpecialOffers, DialogAndAPurchaseThatCompletesAfterARestart) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        Offers(game,
               {Offer(General, "starter_a", R"({"dIId": "velmora.starter_pack_unlock_1", "pFS": -3, "dPFS": 2000000000,
            "dPPX": 1e38, "rs": [{"t": "UNLOCK", "v": "Kasimo1"}, {"t": "CURRENCY", "v": "tokens", "a": 80}]})")});
        const auto fire = [&](GameAction action) {
            WholeGame::Frames(2);
            game.FireAction(action);
            return game.CurrentState()->Tag();
        };
        game.Open<SpecialOfferState>(
            std::make_shared<SpecialOfferStateData>(SpecialOfferStateData{ActivateGeneral(game)}));
        Http::SetReachability(0);
        EXPECT_EQ(fire(GameAction::Confirm), "NoConnection");
        Http::SetReachability(2);
        EXPECT_EQ(fire(GameAction::Close), "SpecialOfferState");
        EXPECT_TRUE(game.gameAudioEventManager->MuteMusic());
        EXPECT_EQ(fire(GameAction::Confirm), "SpecialOfferState");
        EXPECT_EQ(fire(GameAction::Close), "Home");
        EXPECT_FALSE(game.gameAudioEventManager->MuteMusic());
        game.specialOfferConfig->Manager().Invalidate();

        Offers(game, {Offer(General, "starter_b", ForTokens)});
        game.Open<SpecialOfferState>(
            std::make_shared<SpecialOfferStateData>(SpecialOfferStateData{ActivateGeneral(game)}));
        EXPECT_EQ(fire(GameAction::Confirm), "Shop");
        EXPECT_FALSE(game.gameAudioEventManager->MuteMusic());
        EXPECT_EQ(fire(GameAction::ExitGame), "SpecialOfferState");
        EXPECT_EQ(fire(GameAction::Close), "Home");
        game.specialOfferConfig->Manager().Invalidate();
    });
    phone.Play([](VqGameStateManager& game) {
        const int before = game.currencyManager->TokensBalance();
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "purchase", "id": "velmora.starter_pack_unlock_1"})"));
        WholeGame::Until([&] { return game.currencyManager->TokensBalance() == before + 80; });
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
    });
}

TEST(SpecialOffers, OneThatCantShowHoldsNoOtherBack) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        constexpr const char* NoPicture = R"({"vqPA": 10, "bU": "https://velmora.invalid/no.png"})";
        Offers(game, {Offer(General, "early", ForTokens), Offer(General, "starter_a", NoPicture)});
        VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
        EXPECT_FALSE(offers.TryActivateGeneralOffer("Test")) << "the starter may still come";
        WholeGame::Until([&] { return offers.GetActiveGeneralOffer() || offers.TryActivateGeneralOffer("Test"); });
        ASSERT_EQ(ActiveOfferIds(game), "early ");
        Clock::ShiftDate(TimeSpan::FromDays(-1));
        EXPECT_NEAR(offers.GetActiveGeneralOffer()->ActiveTimeLeft().TotalMinutes(), 60, 1);
        Clock::ShiftDate(TimeSpan::FromDays(1));
        offers.DeactivateOffer(offers.GetActiveGeneralOffer());

        Offers(game, {Offer(General, "next", ForTokens), Offer(General, "starter_a", NoPicture),
                      Offer(General, "starter_b", ForTokens), Offer(Screen, "row", ForTokens),
                      Offer(Screen, "apart_a", ForTokens), Offer(Screen, "other", ForTokens)});
        WholeGame::Until([&] { return offers.GetActiveGeneralOffer() || offers.TryActivateGeneralOffer("Test"); });
        ASSERT_EQ(ActiveOfferIds(game), "starter_b ");
        offers.DeactivateOffer(offers.GetActiveGeneralOffer());

        game.Open<ShopState>();
        WholeGame::Frames(30);
        game.ChangeState(nullptr);
        WholeGame::Frames(30);
        ASSERT_EQ(ActiveOfferIds(game), "row apart_a other ");
        SetBalance(game, "tokens", 50);
        EXPECT_EQ(offers.PurchaseSpecialOfferWithVirtualCurrency(offers.ActiveOffers()[0], "Test"), Sale::Sold);
        EXPECT_EQ(ActiveOfferIds(game), "apart_a ") << "ids without a prefix belong together";
    });
}

TEST(SpecialOffers, NobodyIsSoldWhatHeHasOrCantUse) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        constexpr const char* Outfit =
            R"([{"t": "UNLOCK", "v": "Kasimo1"}, {"t": "CURRENCY", "v": "tokens", "a": 80}])";
        const auto packs = [&] { return game.shopItemConfig->VqManager().FindPurchaseScreenItems().size(); };
        const Json pack = Json::Object({{"t", "IAP"}, {"id", "a"}, {"iId", "velmora.starter_pack_unlock_4"}});
        Configure(game,
                  Json::Object(
                      {{"sOV2", Json::Array({Offer(General, "starter_a", ForTokens).Set("rs", Json::Parse(Outfit))})},
                       {"sIts", Json::Array({pack.Copy().Set("pRs", Json::Parse(Outfit))})}}));
        const auto offer = ActivateGeneral(game);
        ASSERT_TRUE(offer);
        EXPECT_EQ(packs(), 1u);
        game.characterManager->UnlockFullSkin("Kasimo1", "test");
        SetBalance(game, "tokens", 50);
        EXPECT_EQ(game.specialOfferConfig->VqManager().PurchaseSpecialOfferWithVirtualCurrency(offer, "Test"),
                  Sale::NoLongerOffered);
        EXPECT_EQ(packs(), 0u);
        game.specialOfferConfig->Manager().Invalidate();

        // An outfit of a newer version, and tokens of no event.
        for (const char* useless :
             {R"({"t": "UNLOCK", "v": "Nobody1"})", R"({"t": "CURRENCY", "v": "seasonal-tokens"})"}) {
            const Json rewards = Json::Array({Json::Parse(useless), Json::Parse(R"({"t": "CURRENCY", "v": "gems"})")});
            Offers(game, {Offer(General, "starter_b", ForTokens).Set("rs", rewards)});
            EXPECT_FALSE(ActivateGeneral(game)) << useless;
        }

        Offers(game, {Offer(General, "starter_c", ForTokens)});
        ASSERT_TRUE(ActivateGeneral(game));
        game.userStateRestoreHelper->PrepareRestore(Json::Parse(R"({"u": {"hSV2": 5}})"), false);
        game.userStateRestoreHelper->RestoreState();
        EXPECT_EQ(ActiveOfferIds(game), "") << "in another saved game";
    });
}

TEST(SpecialOffers, ANewConfigurationAsksAgainForAPictureThatFailed) {
    WholeGame phone;
    Prepare(phone);
    phone.Play([](VqGameStateManager& game) {
        WaitForStore(game);
        WholeGame::Phone().Happen(
            Json::Parse(R"({"event": "reply", "path": "/pictures/rider_ticket.png", "status": 500, "times": 1})"));
        VqSpecialOfferManager& offers = game.specialOfferConfig->VqManager();
        Offers(game, {Offer(Screen, "starter_a", ForTokens)});
        EXPECT_FALSE(offers.TryActivateNewScreenIapOffers("Test"));
        Offers(game, {Offer(Screen, "starter_a", ForTokens), Offer(Screen, "starter_b", ForTokens)});
        EXPECT_TRUE(offers.TryActivateNewScreenIapOffers("Test"));
    });
}

}
}
