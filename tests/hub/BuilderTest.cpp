/*
 * Plays the builder screen in a whole simulated game, from paying for upgrades to leaving at
 * awkward moments, and checks the price table parser on its own. The fixture restores a given
 * progress, opens the builder and then runs the test, which acts through fired game actions and
 * waits for the screen's phases. Balances, attraction levels and the active states show the
 * outcome. Each purchase is followed by a show, and many of the tests ask what happens when
 * something else cuts into it.
 */
#include "economy/shop/ShopState.h"
#include "economy/videos/VideoState.h"
#include "engine/base/Allocations.h"
#include "events/missions/EventsBannerState.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderLogic.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/prices/BuilderUpgradesConfigurationParser.h"
#include "hub/builder/screen/AttractionUpgradeButtonUIController.h"
#include "hub/builder/screen/BuilderUIController.h"
#include "hub/home/HomeState.h"
#include "kinds/BuilderEvents.h"
#include "run/states/RunnerState.h"
#include "screens/buttons/GameActionButton.h"
#include "support/WholeGame.h"
#include "ui_toolkit/RichText.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Json;
using Phase = BuilderState::State;

// The helpers use the game pointer, which is set when Play begins, so they belong inside its
// callback.
class BuilderScreen : public testing::Test {
protected:
    /// Plays with the builder open at that progress, in the backend's form.
    void Play(const char* progress, const std::function<void()>& test) {
        phone.Play([&](VqGameStateManager& states) {
            game = &states;
            Model::BuilderState state;
            state.FromBEJson(Json::Parse(progress));
            // Progress has to be in place before the screen opens, because the screen starts from
            // it.
            game->builderManager->StateLogic().RestoreState(state);
            game->Open<BuilderState>();
            test();
        });
    }
    // Waits for the phase and then runs one more frame, so the test continues after the change and
    // not in the middle of it.
    void Await(Phase phase) {
        WholeGame::Until([&] { return game->Of<BuilderState>().CurrentState() == phase; });
        WholeGame::Frames(1);
    }
    // The frame comes before the action, not after it, so a test sees the state exactly as the
    // action leaves it.
    void Fire(GameAction action, Engine::Value data = {}) {
        WholeGame::Frames(1);
        game->FireAction(action, std::move(data));
    }
    // Tests also use this to reach an exact balance by passing the wanted amount minus the present
    // one, which may be negative.
    void Give(const char* currency, int amount) {
        game->currencyManager->GotFreeCurrency(currency, amount, "test", "", "");
    }
    std::vector<int> Levels() { return game->builderManager->StateLogic().State().currentAttractionLevels; }
    // Lists the attractions whose tag shows the free video button at this moment, in the order of
    // the tags. The builder must have been opened, since the tags come from its screen.
    std::vector<int> AttractionsWithVideo() {
        std::vector<int> found;
        for (const auto& tag :
             dynamic_cast<BuilderUIController&>(*game->Find<BuilderState>()->uiController).GetUpgradeButtons())
            if (tag->freeVideoButton->GetObject().ActiveSelf()) found.push_back(tag->attractionIndex);
        return found;
    }

    WholeGame phone;
    VqGameStateManager* game = nullptr;
};

TEST(BuilderPrices, ATableIsTakenOrRefusedWhole) {
    BuilderData data;
    data.worldPaths = {"World_1", "World_2"};
    // Two worlds with one attraction of three levels each: small enough that every limit is one
    // step away in the refusals below.
    for (int world : {0, 1}) {
        data.attractions.emplace_back().worldIndex = world;
        data.attractions.back().levelsCount = 3;
    }
    // Builds a table of two rows that differ in their world, then changes one key of the second
    // row. The copy matters because Set changes the entry itself.
    const auto read = [&](const char* key, const Json& value) {
        Json entry = Json::Parse(R"({"wN": "2", "aN": 1, "uN": 2, "uP": 7, "cId": "gems", "vRE": "true", "rVP": 3})");
        Json table = Json::Array();
        table.Add(entry.Copy().Set("wN", 1));
        table.Add(entry.Set(key, value));
        return BuilderUpgradesConfigurationParser::FromJSON(table, data);
    };
    const BuilderUpgradeConfig taken = read("uP", 999999);
    // Tables count from 1 and the lookup from 0, so world 2, attraction 1, upgrade 2 is found at
    // (1, 0, 1). The price is the highest one allowed.
    EXPECT_EQ(taken.GetUpgradeData(1, 0, 1)->upgradePrice, 999999);
    EXPECT_TRUE(taken.GetUpgradeData(0, 0, 1)->videoRewardEnabled);
    // A level that the table does not name has no entry, which is no reason to refuse the table.
    EXPECT_EQ(taken.GetUpgradeData(1, 0, 0), nullptr);

    // The messages give the index after 1 is taken off, so world 0 is reported as -1. In the last
    // row both entries name world 1, so the table ends at index 0 where the last world has index
    // 1.
    const std::tuple<const char*, Json, const char*> refused[] = {
        {"wN", 0, "World index is out of bounds. worldIndex=-1 worldsCount=2"},
        {"aN", 2, "Attraction index is out of bounds. attractionIndex=1 attractionsCount=1"},
        {"uN", 4, "Level index is out of bounds. levelIndex=3 levelsCount=3"},
        {"uP", 0, "Price must be a positive value below 1.000.000. Value=0"},
        {"uP", 1000000, "Price must be a positive value below 1.000.000. Value=1000000"},
        {"cId", "Coins", "Currency ID is not supported by Builder. Value=Coins"},
        {"wN", 1, "Data mismatch, was 0, should be 1"}};
    for (const auto& [key, value, message] : refused) {
        try {
            read(key, value);
            // Reached only when the table was accepted, which would otherwise pass unnoticed.
            ADD_FAILURE() << message;
        } catch (const Engine::FormatError& error) {
            EXPECT_STREQ(error.what(), message);
        }
    }
}

TEST_F(BuilderScreen, SellsEachUpgradeOnceForCoinsGemsOrAVideo) {
    Play(R"({"cWI":1,"cWS":1,"bI":true,"cALs":[0,0,3,2]})", [&] {
        Await(Phase::Idle);
        VqCurrencyManager& currencies = *game->currencyManager;
        const int priceInCoins = game->builderManager->NextUpgrade(0)->upgradePrice;
        const int priceInGems = game->builderManager->NextUpgrade(3)->upgradePrice;
        // Brings the balance to one coin below the price, so the refusal and the single coin that
        // lifts it mark the exact limit.
        Give("coins", priceInCoins - 1 - currencies.CoinBalance());
        EXPECT_FALSE(game->Of<BuilderState>().TryUpgradeAttraction(0, true));
        Give("coins", 1);
        // Leaves exactly 30 gems once the upgrade is paid, which is checked below.
        Give("gems", priceInGems + 30 - currencies.GemsBalance());
        EXPECT_FALSE(game->Of<BuilderState>().TryUpgradeAttraction(2, true)) << "it is fully built";

        // The count of repair events below must cover this purchase alone.
        WholeGame::Phone().ForgetNoted();
        Fire(GameAction::UpgradeAttraction, 0);
        Fire(GameAction::UpgradeAttraction, 3); // a second finger, while the first tag still plays
        EXPECT_EQ(currencies.CoinBalance(), 0);
        // Only attraction 0 has risen. The second action was dropped and not queued, which is why
        // it is fired again once the screen is idle.
        EXPECT_EQ(Levels(), (std::vector{1, 0, 3, 2}));
        Await(Phase::Idle);
        const auto events = WholeGame::TakeEvents();
        EXPECT_EQ(std::ranges::count(events, "repair", [](const Json& event) { return event["eid"].AsText(); }), 2)
            << "the payment and the upgrade";

        Fire(GameAction::UpgradeAttraction, 3);
        EXPECT_EQ(currencies.GemsBalance(), 30);
        Await(Phase::Idle);

        WholeGame::Until([&] { return AttractionsWithVideo() == std::vector{1}; });
        // The first pass breaks the video off and the second finishes it. The levels are checked
        // at the start of both, so the second pass also proves that the broken-off video gave
        // nothing and that the offer came back.
        for (const bool finish : {false, true}) {
            EXPECT_EQ(Levels(), (std::vector{1, 0, 3, 3}));
            WholeGame::Until([&] { return !AttractionsWithVideo().empty(); });
            Fire(GameAction::WatchVideo, 1);
            EXPECT_EQ(game->Of<BuilderState>().CurrentState(), Phase::VideoForFreeAttractionUpgrade);
            WholeGame::Frames(30);
            WholeGame::Phone().Happen(Json::Object({{"event", "card"}, {"finish", finish}}));
            Await(Phase::Idle);
        }
        EXPECT_EQ(Levels(), (std::vector{1, 1, 3, 3}));
    });
}

TEST_F(BuilderScreen, LeavingAtAnyMomentOfAnUpgradeEndsItsShow) {
    Play(R"({"cWI":0,"cWS":1,"bI":true,"cALs":[0,0,0,0]})", [&] {
        Give("coins", 5000);
        int finished = 0;
        // Counts finished upgrades. It refers to locals of this test, so it has to be removed from
        // the event before they go.
        const Engine::Callback<const AttractionUpgradeData&> count([&](const AttractionUpgradeData&) { ++finished; });
        BuilderEvents::onAttractionUpgradeFinish.Add(count);
        Await(Phase::Idle);
        WholeGame::Until([&] { return !AttractionsWithVideo().empty(); });
        Fire(GameAction::WatchVideo, AttractionsWithVideo()[0]);
        // Goes back while the video is still out and buys another upgrade. The video's success
        // then arrives during that show, and closing the screen has to finish both.
        Fire(GameAction::BackButton);
        Fire(GameAction::UpgradeAttraction, 0);
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "card", "finish": true})"));
        Fire(GameAction::Close);
        EXPECT_EQ(std::exchange(finished, 0), 2) << "the video's upgrade waits for the other's show";
        game->Open<BuilderState>();

        int bought = 0;
        // Closes the screen at different points of the show, from at once to 250 frames in.
        // Whatever the moment, home is on top and exactly one more upgrade has finished, neither
        // lost nor counted twice.
        for (const int frames : {0, 20, 45, 110, 200, 250}) {
            Await(Phase::Idle);
            Fire(GameAction::UpgradeAttraction, bought++ % 4);
            WholeGame::Frames(frames);
            Fire(GameAction::Close);
            EXPECT_EQ(game->ActiveStates().back(), game->Find<HomeState>());
            EXPECT_EQ(finished, bought) << frames;
            WholeGame::Frames(2);
            game->Open<BuilderState>();
        }
        BuilderEvents::onAttractionUpgradeFinish.Remove(count);
    });
}

TEST_F(BuilderScreen, AShowGoesOnBelowTheShop) {
    Play(R"({"cWI":0,"cWS":1,"bI":true,"cALs":[0,0,0,0]})", [&] {
        Give("coins", 5000);
        Await(Phase::Idle);
        // The shop is left once after 3 frames and once after 400. In both cases the builder has
        // to come back to idle, ready for the next purchase of the same attraction.
        for (const int framesInShop : {3, 400}) {
            Fire(GameAction::UpgradeAttraction, 0);
            Fire(GameAction::Shop);
            ASSERT_EQ(game->ActiveStates().back(), game->Find<ShopState>());
            WholeGame::Frames(framesInShop);
            Fire(GameAction::ExitGame);
            Await(Phase::Idle);
        }
        EXPECT_EQ(Levels(), (std::vector{2, 0, 0, 0}));
    });
}

TEST_F(BuilderScreen, AFulfilledMissionIsAnnouncedToWhoeverStaysOrComesBack) {
    Play(R"({"cWI":0,"cWS":1,"bI":true,"cALs":[0,0,0,0]})", [&] {
        SpecialEventState mission;
        mission.eventType = EventType::NonRunning;
        mission.goalType = GoalType::UpgradeAttractions;
        // One upgrade fulfils the mission, and its end lies so far off that time cannot end it
        // first.
        mission.goalObjective = 1;
        mission.eventEnd = std::numeric_limits<int64_t>::max();
        Give("coins", 5000);
        int attraction = 0;
        // The shop comes last because the builder stays open beneath it, and the checks after the
        // loop need to return there.
        for (const GameAction leaving : {GameAction::Close, GameAction::Go, GameAction::Shop}) {
            SCOPED_TRACE(Engine::NameOf(leaving));
            game->Open<BuilderState>();
            Await(Phase::Idle);
            // A mission of this kind may be left from the pass before, and it must make way for
            // one that is not yet fulfilled.
            if (game->specialEventsManager->TryGetActiveGoalState(mission.goalType))
                game->specialEventsManager->ForceDestroyEvent(mission.goalType);
            // Each pass gets its own copy, so the progress made in one does not show in the next.
            game->specialEventsManager->ForceActivateEvent(std::make_shared<SpecialEventState>(mission));
            Fire(GameAction::UpgradeAttraction, attraction++);
            Fire(leaving);
            // The mission is fulfilled and its reward waits, but the banner must not appear over
            // the place the player has just gone to.
            EXPECT_TRUE(game->specialEventsManager->IsSpecialEventRewardPending());
            WholeGame::Frames(5);
            EXPECT_FALSE(game->ActiveStates().Contains(game->Find<EventsBannerState>()));
            if (leaving != GameAction::Shop) {
                EXPECT_EQ(game->CurrentState(), game->Find<HomeState>());
                // The run has to be reached before the next pass opens the builder again.
                if (leaving == GameAction::Go) WholeGame::Until([&] { return game->IsCurrent<RunnerState>(); });
            }
        }
        // Leaving the shop leads back to the builder, where the waiting banner is shown at last
        // and then gives way to the builder.
        Fire(GameAction::ExitGame);
        WholeGame::Until([&] { return game->IsCurrent<EventsBannerState>(); });
        WholeGame::Until([&] { return game->IsCurrent<BuilderState>(); });
    });
}

TEST_F(BuilderScreen, NothingCoversTheWayToTheFightAndBackLeadsHome) {
    Play(R"({"cWI":0,"cWS":1,"bI":true,"bD":false,"cALs":[3,3,3,3]})", [&] {
        Await(Phase::BossFightReadyIdle);
        Fire(GameAction::Go);
        // Back is pressed while the way to the fight is under way. After 120 frames the game must
        // still be at home, so the fight was called off and not merely delayed.
        Fire(GameAction::BackButton);
        WholeGame::Frames(120);
        EXPECT_TRUE(game->IsCurrent<HomeState>()) << "the boss has flown off without the player";

        game->Open<BuilderState>();
        Await(Phase::BossFightReadyIdle);
        Fire(GameAction::Go);
        // Once Go is fired, neither action may open its screen over the builder; the run then
        // starts as usual.
        for (const GameAction other : {GameAction::Shop, GameAction::BountyBoxes}) {
            Fire(other);
            EXPECT_TRUE(game->IsCurrent<BuilderState>());
        }
        WholeGame::Until([&] { return game->IsCurrent<RunnerState>(); });
    });
}

TEST_F(BuilderScreen, ADownloadedTableChangesThePricesThatItNames) {
    // The path is relative, so the test depends on being run from the directory that holds the
    // content folder.
    std::ifstream file("content/builder/data.json");
    const std::string text(std::istreambuf_iterator<char>(file), {});
    const int lastWorld = Json::Parse(text)["Islands"].Count(); // which a table has to name
    // The replies must be set before Play starts the phone. The first row sets the price to look
    // for, and the second is there so that the table reaches the last world and is not refused.
    phone.device = Json::Parse(R"({
        "configuration": {"cIsCs": [{"t": "BUILDER_UPGRADE_PRICES", "u": "https://velmora.invalid/items/prices"}]},
        "replies": [{"path": "/items/prices", "body": [{"wN": 1, "aN": 2, "uN": 1, "uP": 777, "cId": "coins"},
                                                       {"wN": )" +
                               std::to_string(lastWorld) + R"(, "aN": 1, "uN": 1, "uP": 1, "cId": "gems"}]}]})");
    Play(R"({"cWI":0,"cWS":1,"bI":true,"cALs":[0,0,0,0]})", [&] {
        // An exact 800 coins leaves 23 after paying 777, which shows that the new price is charged
        // and not just displayed.
        Give("coins", 800 - game->currencyManager->CoinBalance());
        Await(Phase::Idle);
        const int firstPrice = game->builderManager->NextUpgrade(0)->upgradePrice;
        Fire(GameAction::Close); // new tables are taken at home
        WholeGame::Until([&] { return game->builderManager->NextUpgrade(1)->upgradePrice == 777; });
        game->Open<BuilderState>();
        Await(Phase::Idle);

        const auto& tags =
            dynamic_cast<BuilderUIController&>(*game->Find<BuilderState>()->uiController).GetUpgradeButtons();
        // Stops the test here if a tag is missing, before the list is indexed.
        ASSERT_EQ(tags.Count(), 4);
        EXPECT_TRUE(tags[1]->priceText->GetText().starts_with("777"));
        // The table does not name this attraction, so its old price has to hold.
        EXPECT_EQ(game->builderManager->NextUpgrade(0)->upgradePrice, firstPrice);
        Fire(GameAction::UpgradeAttraction, 1);
        Await(Phase::Idle);
        EXPECT_EQ(game->currencyManager->CoinBalance(), 23);
        EXPECT_EQ(Levels(), (std::vector{0, 1, 0, 0}));
    });
}

TEST_F(BuilderScreen, UnlocksAWorldAndScrollsAsFarAsThereAreWorlds) {
    Play(R"({"cWI":2,"cWS":1,"bI":true,"bD":true,"cALs":[3,3,3,3]})", [&] {
        BuilderScrollController& scroll = *game->builderManager->builderScrollController;
        EXPECT_EQ(scroll.WorldIndex(), 2);
        // While the new world is being unlocked and scrolled to, closing is ignored and the
        // builder stays on top.
        for (const Phase phase : {Phase::UnlockWorldAnimation, Phase::ScrollBetweenWorlds}) {
            Await(phase);
            Fire(GameAction::Close);
            EXPECT_EQ(game->ActiveStates().back(), game->Find<BuilderState>());
        }
        Await(Phase::BossWelcomeAnimation);
        Await(Phase::Idle);
        // Progress has moved from world 2 to 3 with empty levels, and the new boss counts as
        // introduced because its welcome has been shown.
        EXPECT_EQ(game->builderManager->StateLogic().State().ToBEJson().ToText(),
                  R"({"cWI":3,"sWI":3,"cWS":1,"bI":true,"bD":false,"cALs":[0,0,0,0]})");
        EXPECT_EQ(scroll.WorldPosition(), 3);

        // World 3 is the furthest one reached, so this call is refused. With the third argument
        // false, as below, the scroll goes on into worlds not yet unlocked.
        EXPECT_FALSE(scroll.TryScrollToNextWorld(true, false, true, true));
        // Starts at 4 because world 3 is in view, so each scroll brings the next one until the
        // last. The call after the loop must then find nothing further.
        for (int world = 4; world < game->builderManager->data->WorldsCountMetaData(); ++world) {
            EXPECT_TRUE(scroll.TryScrollToNextWorld(true, false, false, true));
            Await(Phase::Idle);
        }
        EXPECT_FALSE(scroll.TryScrollToNextWorld(true, false, false, true));
        while (scroll.TryScrollToNextWorld(false, false, false, true)) Await(Phase::Idle);
        EXPECT_EQ(game->builderManager->logic->CurrentWorldIndexVisible(), 0);

        scroll.TryScrollToCurrentWorld(false, true);
        Await(Phase::Idle);
        // Lets whatever the scroll set going come to rest, so that the measurement covers an idle
        // screen.
        WholeGame::Frames(120);
        int framesThatAllocate = 0;
        // Compares the allocation count around each single frame and counts the frames where it
        // moved. Over 1800 idle frames there may be none, so even a rare allocation fails the
        // test.
        for (int frame = 0; frame < 1800; ++frame) {
            const uint64_t before = Engine::AllocationCount();
            WholeGame::Frames(1);
            if (Engine::AllocationCount() != before) ++framesThatAllocate;
        }
        EXPECT_EQ(framesThatAllocate, 0);
    });
}

}
}
