#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxType.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/items/ItemConfigManager.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/RouletteState.h"
#include "economy/videos/VideoState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "economy/videos/wheel/RouletteConfiguration.h"
#include "engine/time/Clock.h"
#include "hub/home/HomeState.h"
#include "settings/SettingsState.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

TEST(Videos, CapsAndCooldownsLastOverARestart) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"loadGridData": {"ext": {"rVC": {
        "save-me": {"dC": 2, "c": 30}, "continue-run": {"dC": 0}, "builder": {"dC": 0}, "free-box": 7}}}}})");
    phone.Play([](VqGameStateManager& game) {
        VqVideoClipManager& videos = *game.videoClipManager;
        EXPECT_FALSE(videos.CheckAndReportVideoClipAvailability(VideoFlow::RepairMonument));
        EXPECT_TRUE(videos.CheckAndReportVideoClipAvailability(VideoFlow::FreeBox));
        EXPECT_THROW(videos.CheckAndReportVideoClipAvailability("save-me"), ArgumentError);

        videos.RewardVideoCompleted(RewardedVideoType::SaveMe);
        Clock::ShiftDate(TimeSpan::FromMinutes(29));
        EXPECT_FALSE(videos.CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun));
        Clock::ShiftDate(TimeSpan::FromHours(-3));
        EXPECT_TRUE(videos.CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun)) << "a flight to the west";
        Clock::ShiftDate(TimeSpan::FromMinutes(3 * 60 + 1));
        EXPECT_TRUE(videos.CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun));
        videos.RewardVideoCompleted(RewardedVideoType::SaveMe);
        UserPrefs::Save();
    });
    phone.Play([](VqGameStateManager& game) {
        Clock::ShiftDate(TimeSpan::FromHours(2));
        EXPECT_FALSE(game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun));
        Clock::ShiftDate(TimeSpan::FromDays(31));                               // the same day of the next month
        game.videoClipManager->RewardVideoCompleted(RewardedVideoType::SaveMe); // begun before midnight
        Clock::ShiftDate(TimeSpan::FromMinutes(31));
        EXPECT_TRUE(game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun));
    });
}

TEST(Videos, TheNextStartGivesThePrizeOfAWheelThatNeverStopped) {
    const char* table = R"([
            {"r": "normal", "p": 1, "pRs": [{"t": "CURRENCY", "v": "gems", "a": 77}]},
            {"r": "normal", "p": 9, "pRs": [{"t": "CURRENCY", "v": "jet-bike", "a": 1}]}])";
    WholeGame phone;
    phone.Play([&](VqGameStateManager& game) {
        auto& tables =
            dynamic_cast<ItemConfigManager&>(*game.characterManager->configDispatcher->itemConfigurationManager);
        const auto serve = [](const char* path, const char* body) {
            WholeGame::Phone().Happen(Json::Object({{"event", "reply"}, {"path", path}, {"body", body}}));
        };
        const auto list = [&tables](const std::string& path) {
            const Json entry = Json::Object({{"t", "RANDOM_REWARD_VIDEO"}, {"u", "https://velmora.invalid" + path}});
            tables.UpdateGridConfig(Json::Object({{"cIsCs", entry}}));
        };
        // Once another address is listed, one that failed isn't tried again, and a late answer doesn't count.
        const char* oldTable = R"([{"r": "normal", "p": 1, "pRs": [{"t": "CURRENCY", "v": "gems", "a": 1}]}])";
        list("/failed");
        WholeGame::Frames(30);
        serve("/wheel", table);
        list("/fails-late");
        list("/wheel");
        WholeGame::Frames(30);
        serve("/fail", oldTable);
        tables.OnAppResume();
        WholeGame::Frames(30);

        game.Open<RouletteState>();
        WholeGame::Frames(3);
        game.FireAction(GameAction::Left);
        WholeGame::Frames(30);
        EXPECT_EQ(game.currencyManager->Balance("gems"), 0);
    });
    for (int start = 0; start < 2; ++start)
        phone.Play([](VqGameStateManager& game) { EXPECT_EQ(game.currencyManager->Balance("gems"), 77); });
}

TEST(Videos, ASpinWhoseWheelNeverCameIsPaidAtTheNextStart) {
    const auto wealth = [](VqGameStateManager& game) {
        int sum = 0;
        for (const std::string_view id : VqCurrencyManager::AllCurrencies) sum += game.currencyManager->Balance(id);
        return sum;
    };
    WholeGame phone;
    int before = 0;
    phone.Play([&](VqGameStateManager& game) {
        before = wealth(game);
        game.Of<RouletteState>().PayForSpin();
    });
    phone.Play([&](VqGameStateManager& game) {
        EXPECT_GT(wealth(game), before);
        EXPECT_FALSE(UserPrefs::HasKey(RouletteState::OwedSpinKey));
    });
}

TEST(Videos, AResultCountsUntilThePlayerLeavesTheOfferAndFreeBoxesHaveNoCap) {
    WholeGame phone;
    phone.device = Json::Parse(
        R"({"events": [{"on": "getAdManager.showRewardedAd", "event": "send", "method": "_OnRewardedAdLoaded"}]})");
    phone.Play([](VqGameStateManager& game) {
        const struct {
            BaseGameState *offeredBy, *leadsTo;
            GameAction action;
            Value data;
            RewardedVideoType type;
            const char* countAfterwards;
            bool countsAfterBack;
        } rows[] = {
            {game.Find<HomeState>(),
             game.Find<RouletteState>(),
             GameAction::WatchVideo,
             {},
             RewardedVideoType::RandomReward,
             "1",
             false},
            {game.Find<ShopState>(), game.Find<BoxesRewardState>(), GameAction::Box, BoxType::Free,
             RewardedVideoType::FreeBox, "0", true},
        };
        game.currencyManager->GotFreeCurrency("free-box", 2, "test", "", "");
        for (const auto& row : rows) {
            SCOPED_TRACE(row.offeredBy->Tag());
            for (int stepsAway = 2; stepsAway >= 0; --stepsAway) {
                game.CloseAllAndChangeState(row.offeredBy);
                WholeGame::Frames(3);
                EXPECT_TRUE(game.FireAction(row.action, row.data));
                WholeGame::Frames(3);
                ASSERT_TRUE(game.IsCurrent<VideoState>());
                if (stepsAway > 0) game.FireAction(GameAction::BackButton);
                WholeGame::Frames(3);
                if (stepsAway > 1) game.Open<SettingsState>();
                WholeGame::Frames(3);
                const bool counts = stepsAway == 0 || (stepsAway == 1 && row.countsAfterBack);
                BaseGameState* next = game.CurrentState();
                if (counts) next = row.leadsTo;
                WholeGame::Phone().Happen(Json::Parse(R"({"event": "videoClosed"})"));
                WholeGame::Frames(3);
                EXPECT_EQ(game.CurrentState(), next) << stepsAway;
            }
            game.videoClipManager->RewardVideoCompleted(RewardedVideoType::Builder); // stores all counts
            const auto counts = UserPrefs::GetCollectionAsList(VqVideoClipManager::RewardVideoCountsKey);
            EXPECT_EQ(counts[static_cast<size_t>(row.type)], row.countAfterwards);
        }
    });
}

TEST(Videos, OnlyAWatchedVideoPaysForASpin) {
    WholeGame phone;
    // The next video is there at once, and none ends by itself.
    phone.device = Json::Parse(
        R"({"events": [{"on": "getAdManager.showRewardedAd", "event": "send", "method": "_OnRewardedAdLoaded"}]})");
    phone.Play([](VqGameStateManager& game) {
        const auto act = [&](GameAction action) {
            EXPECT_TRUE(game.FireAction(action));
            WholeGame::Frames(3);
        };
        const auto happen = [](const char* event) {
            WholeGame::Phone().Happen(Json::Parse(event));
            WholeGame::Frames(5);
        };
        const auto spin = [&] {
            const RouletteRewardItem winner = *game.Of<RouletteState>().SelectedReward();
            const std::string currency = RewardsManager::TypeToCurrencyId(winner.type);
            const int before = game.currencyManager->Balance(currency);
            for (int press = 0; press < 3; ++press) act(GameAction::BackButton); // starts, ends, does nothing
            WholeGame::Until([&] { return game.IsCurrent<RewardPopupState>(); });
            EXPECT_EQ(game.currencyManager->Balance(currency), before + winner.amount);
            EXPECT_FALSE(UserPrefs::HasKey(RouletteState::OwedPrizeKey));
            game.ChangeState(nullptr);
            WholeGame::Frames(3);
        };
        const auto expectNoSpin = [&](const char* why) {
            ASSERT_EQ(game.CurrentState(), game.Find<RouletteState>()) << why;
            act(GameAction::Left);
            WholeGame::Frames(420);
            EXPECT_EQ(game.CurrentState(), game.Find<RouletteState>()) << why;
        };

        game.Open<RouletteState>();
        WholeGame::Frames(3);
        spin();

        act(GameAction::WatchVideo);
        act(GameAction::BackButton);
        happen(R"({"event": "videoClosed"})");
        spin(); // he is back at the wheel, and has watched it all the same

        act(GameAction::WatchVideo);
        happen(R"({"event": "videoClosed", "reward": false})");
        expectNoSpin("no reward");

        act(GameAction::WatchVideo);
        happen(R"({"event": "pause"})");
        WholeGame::Until([&] { return !game.IsCurrent<VideoState>(); });
        WholeGame::Frames(3);
        expectNoSpin("the phone stayed silent");

        happen(R"({"event": "network", "value": 0})");
        act(GameAction::WatchVideo);
        happen(R"({"event": "network", "value": 2})");
        act(GameAction::Close);
        expectNoSpin("back from the notice about the network");

        act(GameAction::WatchVideo);
        happen(R"({"event": "videoClosed"})");
        happen(R"({"event": "network", "value": 0})");
        spin();
        EXPECT_EQ(game.CurrentState(), game.Find<HomeState>()) << "without another video the wheel closes";
    });
}

}

}
