#include "economy/ads/InterstitialState.h"
#include "economy/ads/VqAdManager.h"
#include "economy/offers/SpecialOfferState.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/offers/VqSpecialOfferManager.h"
#include "engine/time/Clock.h"
#include "hub/home/HomeState.h"
#include "monetisation/offers/IapSpecialOfferHandler.h"
#include "support/Finger.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

namespace {

using namespace Engine;

const Json Texts = Json::Parse(R"({
        "_NativeDialogCancelled": "", "_OnRewardedAdLoaded": "", "_OnAdsEnabled": "true", "_OnInterstitialAdLoaded": "",
        "_OnInterstitialAdClosed": "", "_OnOfflineBannerAdClicked": "a", "_AASEnabled": "true", "_OnVivoOpensGame": "",
        "_OnFreshGridDataDownload": {"ext": {}}, "_SetBannerAdHeight": "75", "_OnHiScoreUpdate": "5",
        "_OnRewardedAdClosed": {"result": "success", "reward": true, "adProvider": "a"},
        "_OnStoreDataLoad": [{"id": "velmora.tokens.pack_1", "formattedPrice": "1"}],
        "_OnBuyComplete": {"id": "velmora.tokens.pack_1", "transactionId": "t", "price": 1},
        "_OnBuyFail": {"velmora.tokens.pack_1": "CANCELED"},
        "_OnPushNotification": {"id": "a"}, "_SetPushNotificationStart": {"id": "a"},
        "OnInstantRewardClaim": {"virtualCurrencyAmount": 0}, "UpdateManualNewsButton": {"img": "news.png"},
        "_OnDisplayObstructionsInfoChange": {"orientation": "portrait"}, "getADDataFromPlugin": "{}|1001|a",
        "CallBackUserCenterDataFromAndroid": {"data": []}})");

Json Message(const std::string& method) {
    return Json::Object({{"event", "send"}, {"method", method}, {"text", Texts[method]}});
}

TEST(UnrulyPhone, MaySayAnythingUnaskedFromTheFirstFrameOn) {
    Json events = Json::Array();
    for (const std::string& method : Texts.Names()) {
        events.Add(Message(method).Set("on", "afterMainSceneLoad"));
        for (const double seconds : {0.02, 0.04, 0.06, 0.1, 1.0, 4.0})
            events.Add(Message(method).Set("after", seconds));
    }
    WholeGame phone;
    phone.device.Set("events", events);
    phone.Play([](VqGameStateManager& game) {
        WholeGame::Until([] { return Clock::SinceStart() > 5; });
        EXPECT_EQ(game.CurrentState()->GameState(), GameStates::Home);
        EXPECT_EQ(game.currencyManager->TokensBalance(), 0);
    });
}

TEST(UnrulyPhone, AnAdvertThatNeverCoversTheGameLocksNobodyIn) {
    for (const Json& answer : {Json::Object({{"event", "nothing"}}), Message("_OnInterstitialAdClosed")}) {
        WholeGame phone;
        phone.device.Set("events", Json::Array({answer.Copy().Set("on", "getAdManager.showInterstitialAd")}));
        phone.Play([](VqGameStateManager& game) {
            WholeGame::Phone().Happen(Message("_OnInterstitialAdLoaded"));
            game.Open<InterstitialState>();
            WholeGame::Frames(1);
            EXPECT_EQ(game.CurrentState(), game.Find<InterstitialState>());
            WholeGame::Until([&] { return game.IsCurrent<HomeState>(); });

            game.adManager->SetBannerEnabled(true);
            WholeGame::Phone().Happen(Message("_SetBannerAdHeight"));
            WholeGame::Frames(1);
            EXPECT_EQ(game.adManager->BannerHeightInPx(), 75);
            WholeGame::Phone().Happen(Message("_OnAdsEnabled").Set("text", "false"));
            WholeGame::Frames(1);
            EXPECT_EQ(game.adManager->BannerHeightInPx(), 0);
        });
    }
}

TEST(UnrulyPhone, IsAskedAgainForAVideoOnceTheNetworkIsBack) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"events": [{"on": "getAdManager.loadRewardedAd", "event": "nothing"}]})");
    phone.Play([](VqGameStateManager&) {
        const auto questions = [] { return WholeGame::Phone().Noted("getAdManager.loadRewardedAd").size(); };
        const size_t before = questions();
        Clock::UseFixedSteps(0.32, Clock::UtcNow());
        WholeGame::Frames(200);
        EXPECT_EQ(questions(), before);
        for (const int network : {0, 2}) {
            WholeGame::Phone().Happen(Json::Object({{"event", "network"}, {"value", network}}));
            WholeGame::Frames(3);
            EXPECT_EQ(questions(), before + (network > 0 ? 1 : 0));
        }
    });
}

TEST(UnrulyPhone, AnOfferThatIsPaidAfterItHasGoneIsGrantedOnce) {
    WholeGame phone;
    phone.wanted.offers = true;
    phone.device = Json::Parse(R"({"events": [{"on": "getPurchaseManagerWrapper.startBuying", "event": "nothing"}]})");
    phone.Play([](VqGameStateManager& game) {
        WholeGame::Until([&] { return game.CurrentState()->GameState() == GameStates::SpecialOfferState; });
        WholeGame::Frames(60);
        Finger::Tap("Buy");
        // Beneath its dialog the offer runs out, and both the configuration and the store forget it.
        Clock::ShiftDate(TimeSpan::FromDays(2));
        WholeGame::Phone().Happen(Message("_OnFreshGridDataDownload"));
        WholeGame::Phone().Happen(Message("_OnStoreDataLoad"));
        WholeGame::Frames(30);
        game.specialOfferConfig->Manager().CheckAndDeactivateInvalidOffers();
        game.FireAction(GameAction::Confirm);
        WholeGame::Frames(90);

        const Json paid = Json::Object({{"id", "velmora.starter_pack_unlock_3"}, {"transactionId", "late"}});
        for (int answer = 0; answer < 2; ++answer) {
            WholeGame::Phone().Happen(Message("_OnBuyComplete").Set("text", paid));
            WholeGame::Frames(2);
        }
        EXPECT_EQ(game.currencyManager->CoinBalance(), 2000);
        EXPECT_EQ(WholeGame::Phone().Noted("getPurchaseManagerWrapper.startBuying").size(), 1u);
    });
}

}

}
