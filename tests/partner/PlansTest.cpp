#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/time/Clock.h"
#include "monetisation/channel/ChannelInfo.h"
#include "partner/activities/ActivityRecords.h"
#include "partner/activities/DromelCenterDataInit.h"
#include "partner/activities/DromelUsersCenter.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/plans/dialogs/DMActionActivity.h"
#include "partner/plans/dialogs/signOfferInfo.h"
#include "support/Finger.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Dromel {
namespace {

using namespace Brenvik::Velmora;
using Engine::Json;
using Names = std::vector<std::string>;

/// As the service sends it: with its parameters as a text.
Json Activity(const Json& parameters) {
    return Json::Object({{"activity_name", parameters["key"]},
                         {"activity_content", "<p>a</p>"},
                         {"params_config", parameters.ToText()}});
}

Json Plan(const std::string& key, const std::string& changes) {
    Json parameters = Json::Parse(R"({"Activity": "True", "isPlan": "true", "activityType": "OfferDialog",
        "Path": "Store/Entry", "PanelPath": "Store/Offer", "Pay": {"id": "coins", "value": 100},
        "reward": {"id": " diamonds ", "value": 7}})");
    const Json changed = Json::Parse(changes);
    for (const std::string& name : changed.Names()) parameters.Set(name, changed[name]);
    return Activity(parameters.Set("key", key));
}

Json ReplyWith(const Json& activities) { return Json::Object({{"message", "获取成功"}, {"data", activities}}); }

void ServeActivities(WholeGame& phone, const Json& activities) {
    phone.device =
        Json::Parse(R"({"answers": {"getChannel": "vivo", "getUsersCenterUrl": "https://velmora.invalid/centre"}})");
    phone.device.Set(
        "replies",
        Json::Array({Json::Object({{"path", "/centre/activity/get-list"}, {"body", ReplyWith(activities)}})}));
}

DromelOfferManager& LoadedOffers() {
    WholeGame::Until([] { return DromelUsersCenterManage::Instance()->ActivityUse(); });
    WholeGame::Frames(60);
    return *DromelGameCommonMain::Instance()->dromelOfferManager;
}

Names KeysOnOffer(const DromelOfferManager& offers) {
    Names keys;
    for (const auto& offer : offers.DromelOfferDialogList())
        if (offer->IsOnOffer()) keys.push_back(offer->key);
    return keys;
}

/// Both taps come in one frame, before anything can close.
void TapTwice(std::string_view below, std::string_view name) {
    ASSERT_TRUE(Finger::Find(below)) << below;
    auto* button = Finger::Find(below)->FindDeep(name)->GetComponent<Engine::Button>();
    button->onClick();
    button->onClick();
    WholeGame::Frames(30);
}

void CollectRewards(VqGameStateManager& game) {
    for (int i = 0; i < 20 && game.IsOverlayPresent(); ++i) Finger::Press(Engine::Key::Escape);
    EXPECT_FALSE(game.IsOverlayPresent());
    WholeGame::Frames(60);
}

TEST(ChannelInfo, ReadsChannelAndCarrier) {
    const struct {
        const char* answer;
        MC channel, sim;
        const char* simId;
    } cases[] = {{"|x46001", MC::M_normal, MC::M_unipay, "x46001"},
                 {"vivo", MC::M_vivo, MC::M_normal, "-un"},
                 {"360|none", MC::M_360, MC::M_normal, "-un"},
                 {"cdn|46003", MC::M_cdn, MC::M_egame, "46003"},
                 {"who|46001migu", MC::M_normal, MC::M_migu, "46001migu"}};
    std::string log;
    const int listener = Engine::Log::Listen([&](const std::string& line, auto&&...) { log += line; });
    for (const auto& each : cases) {
        const Json answers =
            Json::Object({{"getChannel", each.answer}, {"getTrackSdkConfig", R"({"app_key": "hush"})"}});
        Engine::NativeSide::Set(std::make_shared<DesktopPhone>(Json::Object({{"answers", answers}})));
        Brenvik::AndroidPluginManager::Forget();
        PartnerContext::Renew();
        ChannelInfo& info = ChannelInfo::Instance();
        info.Init();
        EXPECT_EQ(std::tie(info.mChannel, info.mSimType, info.mSimID), std::tie(each.channel, each.sim, each.simId))
            << each.answer;
        EXPECT_EQ(info.trackSdkConfig.app_key + info.trackSdkConfig.platform_id, "hush6");
    }
    Engine::Log::StopListening(listener);
    Engine::NativeSide::Set(nullptr);
    EXPECT_EQ(log.find("hush"), std::string::npos);
}

TEST(UsersCenter, SignsTheSortedFieldsWithAWideTime) {
    EXPECT_EQ(DromelCenterFun::SignSplicing(DromelCenterFun::ActivityToJson(1, 6, 5'000'000'000)),
              "app_id=1&platform_id=6&timestamp=5000000000");
    EXPECT_EQ(DromelCenterFun::SignSplicing(R"({"b": "x", "sign": 1, "a": 2, "": 3})"), "a=2&b=x");
}

TEST(ActivityList, AsksAgainAndRoutesEachActivity) {
    WholeGame phone;
    ServeActivities(
        phone,
        Json::Array(
            {Activity(Json::Parse(
                 R"({"key": "DMSummerPuzzle", "Activity": true, "TaskActivity": true, "StartTime": 20000101, "EndTime": 20000201})")),
             Activity(Json::Parse(R"({"key": "DMSummerPuzzle"})")),                    // an error: the key is taken
             Activity(Json::Parse(R"({"key": "DMSummerScratch", "Activity": true})")), // an error: no dates
             Activity(Json::Parse(R"({"key": "WMGC", "Activity": 1, "MgID": "m"})")),
             Activity(Json::Parse(
                 R"({"key": "WechatDialog", "Activity": true, "Enable": true, "ChannelName": "oppo, vivo"})")),
             Activity(Json::Parse(R"({"key": "page", "ClassName": "Dromel.Common.DMActionActivityState"})")),
             Plan("off", R"({"Activity": false})"),
             Plan("tab", R"({"activityType": "StoreEnter", "Path": "Store/Tab", "PanelPath": "Store/Panel"})")}));
    phone.device.Set("network", 0);
    phone.expectedErrors = 2;
    phone.Play([](VqGameStateManager&) {
        const DromelUsersCenterManage& list = *DromelUsersCenterManage::Instance();
        WholeGame::Frames(120);
        EXPECT_FALSE(list.ActivityUse());
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "network", "value": 2})"));
        const DromelOfferManager& offers = LoadedOffers();

        EXPECT_EQ(list.ActivityDic().size(), 4u);
        EXPECT_EQ(list.GetDromelActivityData("WMGC")->activity_Content, "a");
        const auto& records = DromelCenterDataInit::Instance();
        EXPECT_TRUE(records.HaveCenterData("DMSummerPuzzle"));
        EXPECT_FALSE(DromelSummerPuzzleData::Instance().bTaskActivity);
        EXPECT_FALSE(records.HaveCenterData("DMSummerScratch"));
        EXPECT_FALSE(records.HaveCenterData("WMGC"));
        EXPECT_TRUE(DromelWechatDialogDataMgr::Instance().wechatDialogEnable);
        EXPECT_TRUE(DromelGameCommonMain::Instance()->FindDMState("page"));
        EXPECT_FALSE(offers.FindOffer("off"));

        // The phone may hand lists over as often as it likes.
        const Json message = Json::Object({{"event", "send"},
                                           {"method", "CallBackUserCenterDataFromAndroid"},
                                           {"text", ReplyWith(Plan("late", "{}"))}});
        WholeGame::Phone().Happen(message);
        WholeGame::Phone().Happen(message);
        WholeGame::Frames(2);
        EXPECT_EQ(KeysOnOffer(offers), Names{"late"});
        EXPECT_TRUE(Finger::Find("PlanStore")) << "the store has something now";
    });
}

TEST(Plans, AreOrderedGroupedAndBoughtOnce) {
    WholeGame phone;
    ServeActivities(
        phone,
        Json::Array(
            {Plan("tab", R"({"activityType": "StoreEnter", "Path": "Store/Tab", "PanelPath": "Store/Panel"})"),
             Plan("second", R"({"Priority": 5, "Group": "A", "GroupIndex": 2})"),
             Plan("first", R"({"Priority": 3, "Group": "A", "GroupIndex": 1})"),
             Plan("timed", R"({"Priority": 1, "Time": true, "Day": 2, "Pay": {"id": "coins", "value": 151}})"),
             Plan("toy", R"({"Priority": 6, "reward": [{"id": "coins", "value": 1}, {"id": "toy", "value": 1}]})"),
             Plan("money", R"({"Priority": 7, "Pay": {"id": "rmb", "value": 6}})"),
             Plan("negative", R"({"Pay": {"id": "coins", "value": -5}})"),
             Plan("shells", R"({"Pay": {"id": "shells", "value": 5}})"),
             Plan("lost", R"({"PanelPath": "../../Main/none"})")}));
    phone.expectedErrors = 2;
    phone.Play([](VqGameStateManager& game) {
        VqCurrencyManager& wallet = *game.currencyManager;
        wallet.GotFreeCurrency("coins", 150 - wallet.CoinBalance(), "", "", true, false);
        const int gems = wallet.GemsBalance();
        DromelOfferManager& offers = LoadedOffers();
        EXPECT_EQ(KeysOnOffer(offers), (Names{"timed", "first", "money"}));

        Finger::Tap("PlanStore");
        EXPECT_EQ(Finger::Find("money")->Find("Stub/Buy/Face/Label")->GetComponent<Engine::Text>()->GetText(), "6元");
        const Engine::Transform& chip = *Finger::Find("Chips")->Find("Coins");
        Finger::Find("timed")->FindDeep("Buy")->GetComponent<Engine::Button>()->onClick();
        WholeGame::Frames(5);
        EXPECT_GT(chip.LocalScale().x, 1) << "the price is too high, and the balance says so";
        for (const char* refused : {"timed", "money"}) TapTwice(refused, "Buy");
        EXPECT_EQ(wallet.CoinBalance(), 150);
        EXPECT_TRUE(offers.Showing());

        wallet.GotFreeCurrency("coins", 100, "", "", true, false);
        game.bqTracker->SetEnableAllGroups(true);
        WholeGame::TakeEvents();
        TapTwice("first", "Buy");
        EXPECT_EQ(wallet.CoinBalance(), 150);
        EXPECT_EQ(wallet.GemsBalance(), gems + 7);
        EXPECT_FALSE(offers.Showing());
        EXPECT_EQ(std::ranges::count_if(WholeGame::TakeEvents(),
                                        [](const Json& event) {
                                            return event.ToText().find("special-offer-purchase_diamonds") !=
                                                   std::string::npos;
                                        }),
                  1);
        CollectRewards(game);
        EXPECT_EQ(wallet.GemsBalance(), gems + 7);

        // Its countdown began in the store.
        EXPECT_TRUE(offers.ShowAutoDialog([] { return true; }));
        WholeGame::Frames(30);
        EXPECT_EQ(Finger::Find("PlanOffer")->Find("Paper/Timer/Label")->GetComponent<Engine::Text>()->GetText(),
                  "1天23小时59分");
        Finger::Press(Engine::Key::Escape);
        EXPECT_FALSE(offers.ShowAutoDialog([] { return true; }));
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(2));
        EXPECT_EQ(KeysOnOffer(offers), (Names{"second", "money"}));
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(-2));
        EXPECT_EQ(KeysOnOffer(offers), (Names{"timed", "second", "money"})) << "the clock was wrong";
    });
    phone.expectedErrors = 2;
    phone.Play(
        [](VqGameStateManager&) { EXPECT_EQ(KeysOnOffer(LoadedOffers()), (Names{"timed", "second", "money"})); });
}

TEST(Plans, OutlastListsThatComeAtAnyTimeAndListenersThatMisbehave) {
    const Json tab = Plan("tab", R"({"activityType": "StoreEnter", "Path": "Store/Tab", "PanelPath": "Store/Panel"})");
    const auto handOver = [&](const char* key) {
        return Json::Object({{"event", "send"},
                             {"method", "CallBackUserCenterDataFromAndroid"},
                             {"text", ReplyWith(Json::Array({tab, Plan(key, "{}")}))}});
    };
    WholeGame phone;
    ServeActivities(phone, Json::Array({Plan("overtaken", "{}")}));
    phone.device.Set("events", Json::Array({handOver("early").Set("on", "afterMainSceneLoad")}));
    phone.Play([&](VqGameStateManager& game) {
        DromelOfferManager& offers = LoadedOffers();
        ASSERT_EQ(KeysOnOffer(offers), Names{"early"});
        VqCurrencyManager& wallet = *game.currencyManager;
        wallet.GotFreeCurrency("coins", 300 - wallet.CoinBalance(), "", "", true, false);
        Finger::Tap("PlanStore");
        WholeGame::Phone().Happen(handOver("late"));
        WholeGame::Frames(2);

        // At the price and at the reward, it buys again, takes the dialog away and throws.
        auto* buy = Finger::Find("early")->FindDeep("Buy")->GetComponent<Engine::Button>();
        wallet.onBalanceChange.Add([&offers, buy](const auto&) {
            buy->onClick();
            offers.CloseDialogSuccess();
            throw Engine::Error("a listener");
        });
        buy->onClick();
        Engine::Log::ForgetErrors();
        EXPECT_EQ(wallet.CoinBalance(), 200);
        EXPECT_EQ(wallet.GemsBalance(), 7);
        EXPECT_FALSE(offers.Showing());
        EXPECT_EQ(KeysOnOffer(offers), Names{"late"});
    });
}

TEST(Plans, TheSecondWeekRepeatsAndADayIsSignedOnce) {
    Json days = Json::Array();
    for (int day = 0; day < 14; ++day)
        days.Add(Json::Object({{"id", day == 8 ? "toy" : "coins"}, {"value", 100 + day}}));
    WholeGame phone;
    ServeActivities(
        phone,
        Json::Array(
            {Plan("tab", R"({"activityType": "StoreEnter", "Path": "Sign/Tab", "PanelPath": "Sign/Panel"})"),
             Plan(
                 "sign",
                 R"({"activityType": "SignDialog", "PanelPath": "Sign/Panel", "DefaultReward": {"id": "coins", "value": 1}, "reward": )" +
                     days.ToText() + "}")}));
    phone.Play([](VqGameStateManager& game) {
        Engine::Preferences::SetInt("SignOffer_dayIndex", 13);
        Engine::Preferences::SetInt("LastSignDate", Engine::Clock::LocalNow().AddDays(-3).Day());
        const int coins = game.currencyManager->CoinBalance();
        LoadedOffers();
        Finger::Tap("SignIn");
        TapTwice("Calendar", "Day1");
        EXPECT_EQ(game.currencyManager->CoinBalance(), coins + 107);
        EXPECT_EQ(Engine::Preferences::GetInt("SignOffer_dayIndex"), 7);
        EXPECT_EQ(Engine::Preferences::GetInt("LoginDays"), 1);
        CollectRewards(game);
        EXPECT_FALSE(Finger::Find("SignIn"));

        // The game has no toys.
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(1));
        WholeGame::Frames(90);
        Finger::Tap("SignIn");
        TapTwice("Calendar", "Day2");
        EXPECT_EQ(game.currencyManager->CoinBalance(), coins + 107 + 1);

        CollectRewards(game);
        const int day = Engine::Clock::LocalNow().Day();
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(31));
        ASSERT_EQ(Engine::Clock::LocalNow().Day(), day);
        WholeGame::Frames(90);
        ASSERT_TRUE(Finger::Find("SignIn")) << "it is another month";
        Finger::Tap("SignIn");
        const auto* toyDay = Finger::Find("Calendar")->FindDeep("Day2")->GetComponent<SignOffer_rewardInfo>();
        EXPECT_EQ(toyDay->reward_count->GetText(), "1") << "what was given";
    });
}

TEST(Plans, ThePlainEditionAsksForNothingButItsRootKeepsDialogsInOrder) {
    WholeGame().Play([](VqGameStateManager&) {
        WholeGame::Frames(120);
        EXPECT_FALSE(DromelUsersCenterManage::Instance()->ActivityUse());

        DromelCommonMain& root = *DromelGameCommonMain::Instance();
        for (const std::string key : {"a", "b", "c", "lost"}) {
            auto state = std::make_unique<DMActionActivityState>();
            state->path = key == "lost" ? "nowhere" : "prefab/PlanOffer/Store/Offer";
            root.AddDMState(key, std::move(state));
        }
        const auto open = [&root] {
            std::string keys;
            for (const DMDialogBase* each : root.OpenDialogs())
                keys += each->key + (each == root.CurrentDMDialog() ? "*" : "");
            return keys;
        };
        root.OnDMStateEnter(*root.dromelOfferManager->dialogParentObject);
        EXPECT_FALSE(root.ShowDialog("lost"));
        for (const char* key : {"a", "b", "c", "a"}) EXPECT_TRUE(root.ShowDialog(key));
        EXPECT_EQ(open(), "bca*");
        EXPECT_FALSE(root.CloseAllDialog());
        EXPECT_EQ(open(), "bc*");
        EXPECT_FALSE(root.CloseDialog("b"));
        EXPECT_TRUE(root.CloseDialog());
        root.ShowDialog("a");
        root.FindDMState("a")->dialog->GetComponent<DMActionActivity>()->OnExit();
        WholeGame::Frames(60);
        EXPECT_EQ(open(), "") << "its own button closes it";
        root.ShowDialog("a");
        root.OnDMStateExit(true);
        WholeGame::Frames(2);
        EXPECT_EQ(open(), "");
        EXPECT_FALSE(Finger::Find("PlanOffer"));
    });
}

}
}
