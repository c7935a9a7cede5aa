/*
 * Plays the whole game to check boxes from their timers and tables to the screens that open them.
 * The first test moves the clock to follow the free box and the cracking raccoon box. The next two
 * compare the phone's tables with their digests and the built-in ones, and check when a download
 * is used, kept or refused. The last two open real states, fire the actions a player would, and
 * check where the game ends up. Balances are set through the currency manager, so its listeners
 * hear of them as in play.
 */
#include "app/DefaultGridConfiguration.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/CryptoUtils.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/screens/BountyBoxesUIController.h"
#include "economy/boxes/stage/BountyBoxesController.h"
#include "economy/boxes/stage/BoxAnimationEvents.h"
#include "economy/boxes/tables/BountyBoxesConfigurationParser.h"
#include "economy/boxes/tables/SkinRewardItem.h"
#include "economy/items/ItemConfigCache.h"
#include "economy/items/ItemConfigManager.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardPopupUIController.h"
#include "economy/rewards/RewardView.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/ZavavoRewardState.h"
#include "economy/shop/ShopState.h"
#include "engine/content/Content.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderManager.h"
#include "hub/home/HomeState.h"
#include "screens/buttons/GameActionButton.h"
#include "settings/SettingsState.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

// Both currency calls take a positive amount, so the difference decides which one is made: from 3
// boxes to 1 it takes 2. If the balance is right already, nothing is called and no listener hears
// of a change.
void SetBoxBalance(VqGameStateManager& game, const std::string& id, int balance) {
    const int change = balance - game.currencyManager->GetBalanceForCurrency(id);
    if (change > 0) game.currencyManager->GotFreeCurrency(id, change, "", "", true, false);
    if (change < 0) game.currencyManager->TakeCurrency(id, -change, "", "", "", true, false);
}

// The parameters are pasted in as text and have to be a whole JSON object. They go the way of a
// remote configuration, not straight into the manager.
void SetBoxParameters(VqGameStateManager& game, const std::string& parameters) {
    game.boxesManager->UpdateGridConfig(Json::Parse(R"({"ext": {"gE": {"bBC": )" + parameters + "}}}"));
}

TEST(Boxes, TheFreeBoxCatchesUpAndTheRaccoonBoxCracksByTheClock) {
    WholeGame().Play([](VqGameStateManager& game) {
        BoxesManager& boxes = *game.boxesManager;
        // Of two rows with three boxes and a maximum of one, only the first has seen it lowered.
        const struct {
            // With an hour to each box, 90 minutes away bring one box and leave 30 minutes, and
            // 150 bring two, which is the maximum, so the timer rests. A clock set back by two
            // hours starts a whole hour anew instead of leaving three.
            int most, held, minutesAway;
            int boxesAfter, minutesLeft; // -1: the timer rests
        } absences[] = {{2, 0, 59, 0, 1}, {2, 0, 90, 1, 30}, {2, 0, 150, 2, -1},  {3, 1, 100'000, 3, -1},
                        {1, 3, 0, 1, -1}, {1, 3, 0, 3, -1},  {2, 0, -120, 0, 60}, {0, 0, 500, 0, -1}};
        // The order of the rows matters: the maximum of the row before is remembered, so going
        // from 3 to 1 cuts the three boxes down to one, while going from 1 to 1 leaves them alone.
        // Just the stored time is cleared for each row.
        for (const auto& row : absences) {
            SetBoxBalance(game, "free-box", row.held);
            UserPrefs::Remove(FreeBoxUnlockManager::NextUnlockTimeKey);
            BoxesParametersConfig parameters{.freeBoxTimeToReceive = 60, .maxFreeBoxes = row.most};
            FreeBoxUnlockManager().Init(*game.currencyManager, parameters); // starts counting, and stores that

            Clock::ShiftDate(TimeSpan::FromMinutes(row.minutesAway));
            // A second manager stands for the next start of the game: all it knows of the absence
            // is what the first one stored.
            FreeBoxUnlockManager timer;
            // The listener has to be there before Init, which reports each box missed during the
            // absence. The timer itself adds nothing to the balance; after 150 minutes this runs
            // twice.
            timer.onUnlocked.Add([&](DateTime, const std::string&) {
                SetBoxBalance(game, "free-box", game.currencyManager->FreeBoxBalance() + 1);
            });
            timer.Init(*game.currencyManager, parameters);
            EXPECT_EQ(game.currencyManager->FreeBoxBalance(), row.boxesAfter) << row.minutesAway;
            EXPECT_EQ(timer.TimeUntilNextUnlock().value_or(TimeSpan::FromMinutes(-1)).TotalMinutes(), row.minutesLeft);
        }

        boxes.GiveRaccoonBoxes(3, "run");
        // The second call must not run over: four boxes are what both calls leave together.
        boxes.GiveRaccoonBoxes(INT32_MAX, "run");
        EXPECT_EQ(game.currencyManager->RaccoonsBoxBalance(), 4);
        boxes.OnRestore(); // ends the super box
        SetBoxParameters(game, R"({"rbOT": 240, "rbONP": 5})");
        boxes.StartOpeningRaccoonBox(false);
        // Without a free box in hand the free box's timer counts again, so there is a reminder for
        // it besides the one for the cracking box.
        SetBoxBalance(game, "free-box", 0);
        boxes.OnUpdate();
        List<Reminder> reminders;
        boxes.OnNotificationSchedule(reminders);
        EXPECT_EQ(reminders.size(), 2u);
        for (const Reminder& reminder : reminders) EXPECT_NE(reminder.text, reminder.id);
        // The shifts add up, and the price is the share of the 240 minutes still left, rounded up.
        // After -300 there would be 540 minutes left, but the price stays at 5. After 420 more,
        // 120 are left, and 2.5 becomes 3. One last minute still costs 1.
        for (const auto& [minutes, price] : {std::pair(0, 5), {-300, 5}, {420, 3}, {119, 1}, {500, 0}}) {
            Clock::ShiftDate(TimeSpan::FromMinutes(minutes));
            EXPECT_EQ(boxes.GetOpenNowPrice(), price);
            EXPECT_EQ(boxes.RaccoonBoxReadyToOpen(), price == 0);
        }
        Clock::ShiftDate(TimeSpan::FromDays(-400)); // a box that begins to crack on a wrong date
        // The beginning now lies 400 days ahead. OnUpdate notices that and grants the usual 240
        // minutes, or the box would stay shut for more than a year.
        boxes.OnUpdate();
        EXPECT_EQ(boxes.GetRaccoonBoxTimeLeft(), TimeSpan::FromMinutes(240));
        boxes.OpenBox(BoxType::Raccoon, "mission");
        EXPECT_TRUE(boxes.IsRaccoonBoxOpening()) << "a mission's box is another one";
        boxes.OpenBox(BoxType::Raccoon, "timeout");
        EXPECT_FALSE(boxes.IsRaccoonBoxOpening());
        // A bought premium box is opened at once: the balance ends at 0, with no box left over and
        // none owed.
        boxes.OpenBox(BoxType::Premium, "buy");
        EXPECT_EQ(game.currencyManager->PremiumBoxBalance(), 0);
        // With no opening time there is no share of it to pay for, so the price has to be 0 here
        // too.
        SetBoxParameters(game, R"({"rbOT": 0})");
        EXPECT_EQ(boxes.GetOpenNowPrice(), 0);
    });
}

TEST(Boxes, ThePhonesTablesHaveTrueDigestsAndEqualTheBuiltInOnes) {
    WholeGame().Play([](VqGameStateManager& game) {
        // The bytes are passed on unchanged, because the digest is taken over exactly these.
        const auto read = [](const std::string& path) {
            const Bytes file = Content::Read(path).value();
            return std::string(file.begin(), file.end());
        };
        int boxTables = 0;
        for (const Json& entry : Json::Parse(read("phone/configuration.txt"))["cIsCs"].Items()) {
            const std::string url = entry["u"].AsText();
            // What follows the host, from "/items/" on, is also the path below phone/web. An
            // address without that part makes substr throw, which fails the test.
            const std::string body = read("phone/web" + url.substr(url.find("/items/")));
            EXPECT_EQ(CryptoUtils::Sha256(body), entry["sha"].AsText()) << url;
            // The game fetches the same tables by itself meanwhile. A file named after the type
            // shows that the download was accepted and kept.
            WholeGame::Until([&] { return Files::Exists(entry["t"].AsText() + ".json"); });
            if (!entry["t"].AsText().starts_with("BOUNTY_BOXES_")) continue;

            BoxRewardConfig table;
            BountyBoxesConfigurationParser::FromJson(Json::Parse(body), table, &*game.characterManager);
            // Puts plain items first and skin parts after them, each in table order. The
            // comparison is therefore strict about order as well as about types, amounts and
            // weights.
            const auto weights = [](const BoxRewardConfig& config) {
                std::vector<std::tuple<RewardType, int, int>> all;
                for (const auto& item : config.items)
                    all.emplace_back(item.type, item.amount, item.relativeProbability);
                for (const auto& item : config.skinItems)
                    all.emplace_back(item.type, item.SkinPartId(), item.relativeProbability);
                return all;
            };
            auto& builtIn = Engine::Content::Load<DefaultGridConfiguration>("user/defaults")->boxesManagerConfig;
            // The box type is found by counting, so the box tables in the configuration have to
            // stand in the order of AllBoxTypes.
            EXPECT_EQ(weights(table), weights(builtIn.GetRewardConfig(AllBoxTypes.at(boxTables++)))) << url;
        }
        // Without this count a configuration that lacks a box table would pass unnoticed.
        EXPECT_EQ(boxTables, 4);
    });
}

TEST(Boxes, OnlyADownloadWithItsDigestIsUsedAndKept) {
    WholeGame().Play([](VqGameStateManager& game) {
        const std::string body = R"([{"p":1,"r":{"t":"CURRENCY","v":"gems","a":77}}])";
        WholeGame::Frames(30);    // the start's own downloads
        std::vector<int> amounts; // as announced for the free box; 0: the built-in table
        // Each call acts like a new start with a cache and a manager of its own; what the calls
        // share is the file on disk. It returns every table announced for the free box, in order.
        const auto load = [&](const std::string& path, const std::string& digest, int resumes) {
            ItemConfigCache cache;
            cache.bqTracker = game.bqTracker;
            cache.Init();
            ItemConfigManager manager;
            manager.itemConfigCache = &cache;
            manager.bqTracker = game.bqTracker;
            manager.onItemConfigCacheUpdate.Add([&](const std::string& type, const auto& table) {
                if (type == "BOUNTY_BOXES_FREE") amounts.push_back(table ? table->data[0]["r"]["a"].AsInt() : 0);
            });
            amounts.clear();
            const Json entry =
                Json::Object({{"t", "BOUNTY_BOXES_FREE"}, {"u", "https://velmora.invalid" + path}, {"sha", digest}});
            // The entry is listed twice on purpose: a duplicate must not bring a second
            // announcement.
            manager.UpdateGridConfig(Json::Object({{"cIsCs", Json::Array({entry, entry})}}));
            WholeGame::Frames(10);
            for (int i = 0; i < resumes; ++i) {
                manager.OnAppResume();
                WholeGame::Frames(10);
            }
            return amounts;
        };
        const auto serve = [](const std::string& text) {
            WholeGame::Phone().Happen(
                Json::Object({{"event", "reply"}, {"path", "/gems"}, {"body", text}, {"times", 1}}));
        };
        const auto file = [] { return Files::ReadText("BOUNTY_BOXES_FREE.json").value(); };

        const std::string before = file();
        // One more space leaves the table readable but changes its digest. Five resumes follow,
        // yet there are three announcements, each of the built-in table, and the file from before
        // stays as it was.
        serve(body + " ");
        EXPECT_EQ(load("/gems", CryptoUtils::Sha256(body), 5), std::vector(3, 0)) << "tried three times in all";
        EXPECT_EQ(file(), before);

        serve(body);
        // The digest may be in capitals. One announcement in spite of the resume means that a
        // table once accepted is not announced again.
        EXPECT_EQ(load("/gems", ToUpper(CryptoUtils::Sha256(body)), 1), std::vector{77});
        EXPECT_EQ(load("/gems", "another", 0), std::vector{77}) << "from the file: nothing is served now";

        std::string forged = file();
        // The forged text is still good JSON of the same length. The call before took the file
        // although the configuration named another digest, so the file is checked by what it holds
        // itself, and this change is noticed.
        Files::Write("BOUNTY_BOXES_FREE.json", forged.replace(forged.find(":77"), 3, ":99"));
        EXPECT_EQ(load("/gems", "", 0), std::vector{0});

        // A good download of a bad table, and one that has nothing for this player, give way to the built-in table.
        for (const char* table : {R"([{"p": 1, "r": {"t": "UNLOCK", "v": "Kasimo2-0", "a": 1}}])",
                                  R"([{"p": 1, "r": {"t": "UNLOCK", "v": "Osker1-0", "a": 1}}])"}) {
            ItemConfig config;
            config.type = "BOUNTY_BOXES_GADGET";
            config.data = Json::Parse(table);
            game.boxesManager->UpdateItemConfig(config);
            // Each table above has a single entry, so three rewards can't come from it.
            EXPECT_EQ(game.boxesManager->GetBoxRewards(BoxType::Gadget).size(), 3u);
        }
    });
}

TEST(Boxes, TheScreenFollowsWhatArrivesAndForgetsTheLastVisit) {
    WholeGame().Play([](VqGameStateManager& game) {
        TutorialManager& tutorials = *game.tutorialManager;
        ASSERT_TRUE(tutorials.IsBoxTutorialDone());
        SetBoxBalance(game, "raccoons-box", 0);
        game.Open<ShopState>();
        game.Open<BountyBoxesState>(BountyBoxesStateData::Entrance(game.Find<ShopState>()));
        WholeGame::Frames(5);
        const auto& screen = dynamic_cast<BountyBoxesUIController&>(*game.Find<BountyBoxesState>()->uiController);
        const auto& stage = dynamic_cast<BountyBoxesController&>(*game.Find<BountyBoxesState>()->sceneController);
        EXPECT_TRUE(stage.emptyBox->ActiveSelf());
        SetBoxBalance(game, "raccoons-box", 2); // from the store, say, or the backend
        // No frame runs between the new balance and these checks: the stage and the screen have to
        // react to the change itself, not to the next update.
        EXPECT_FALSE(stage.emptyBox->ActiveSelf());
        EXPECT_TRUE(screen.openNowButton->GetObject().ActiveSelf());

        // "Try it" closes all screens, and with them where this one would have led.
        game.CloseAllAndOpen<HomeState>();
        WholeGame::Frames(2);
        game.Open<SettingsState>();
        game.Open<BountyBoxesState>(BountyBoxesStateData::Entrance());
        WholeGame::Frames(2);
        // The first visit came from the shop. If its way back were still remembered, closing would
        // lead there and not to the settings, which this visit was opened from.
        game.FireAction(GameAction::Close);
        EXPECT_EQ(game.CurrentState(), game.Find<SettingsState>());
    });
}

TEST(Boxes, EveryKindOfRewardIsShownAndItsScreenLeft) {
    WholeGame().Play([](VqGameStateManager& game) {
        BaseGameState& home = *game.CurrentState();
        const auto isIn = [&game](GameStates id) { return game.CurrentState()->GameState() == id; };
        // The queue is served in order, so what appears is the oldest reward waiting, not
        // necessarily the one passed in here.
        const auto show = [&](const RewardItem& reward) {
            game.rewardsManager->QueueReward(reward, "test");
            EXPECT_TRUE(ShowNextReward(home));
        };
        EXPECT_FALSE(ShowNextReward(home));

        show({RewardType::Coins, 50, 1});
        EXPECT_TRUE(isIn(GameStates::RewardPopup));
        WholeGame::Until([&] { return isIn(GameStates::Home); });

        // One that is tapped away leaves nothing in the air over the next.
        game.rewardsManager->QueueReward(RewardItem(RewardType::Gems, 5, 1), "test");
        show({RewardType::Coins, 50, 1});
        const auto& view = *dynamic_cast<RewardPopupUIController&>(*game.CurrentState()->uiController).rewardView;
        const Engine::Transform& flying = view.flyingCurrencyImages[0]->GetTransform();
        // Waits until the picture is well on its way, so that closing interrupts a flight. It has
        // to be gone at once, because the same view shows the coins next.
        WholeGame::Until([&] { return flying.LocalScale().x > 0.5f; });
        game.FireAction(GameAction::Close);
        EXPECT_EQ(flying.LocalScale().x, 0);
        EXPECT_TRUE(isIn(GameStates::RewardPopup));
        WholeGame::Until([&] { return isIn(GameStates::Home); });

        show({RewardType::SkinPart, "Kasimo1-3"}); // it has no flight, so it waits
        WholeGame::Frames(200);
        EXPECT_TRUE(isIn(GameStates::RewardPopup));
        game.rewardsManager->QueueReward(RewardItem(RewardType::SkinPart, "Kasimo1-4"), "test");
        game.FireAction(GameAction::Skip);
        EXPECT_TRUE(isIn(GameStates::RewardPopup)) << "the next one follows in the same pop-up";
        WholeGame::Frames(30);
        game.FireAction(GameAction::Skip);
        EXPECT_TRUE(isIn(GameStates::Home));

        show(RewardItem("Kasimo1"));
        // The outfit belongs to the player as soon as it is shown, not when its screen is left.
        EXPECT_TRUE(game.characterManager->CharacterHasAllParts("Kasimo1"));
        WholeGame::Frames(600);
        game.FireAction(GameAction::CharacterSelection);
        EXPECT_TRUE(isIn(GameStates::Home));
        EXPECT_EQ(game.characterManager->selectedCharacter->skinData->id, "Kasimo1");
        WholeGame::Frames(3);

        // ShowNextReward still returns true, as the reward has left the queue, but the player
        // stays at home.
        show(RewardItem("Kasimo1")); // nothing is left to show of it
        EXPECT_TRUE(isIn(GameStates::Home));
        WholeGame::Frames(3);

        auto box = std::make_shared<BoxesRewardStateData>();
        box->boxType = BoxType::Premium;
        box->rewards = {std::make_shared<RewardItem>(RewardType::FreeBox, 1, 1),
                        std::make_shared<RewardItem>(RewardType::SeasonalTokens, 7, 1)};
        game.Open<BoxesRewardState>(box);
        // Asks for the next item again and again until the game is home. An action that is refused
        // ends the waiting too, and the balances below then tell whether all was granted.
        WholeGame::Until([&] { return isIn(GameStates::Home) || !game.FireAction(GameAction::NextItem); });
        EXPECT_EQ(game.currencyManager->FreeBoxBalance(), 1);
        EXPECT_EQ(game.currencyManager->SeasonalTokensBalance(), 7);

        // The box that completes an outfit flies off and makes room for the hero.
        int flights = 0;
        // Kept under a name because the same callback has to be removed below. The event is static
        // and outlives this test, while the counter it refers to doesn't.
        const Engine::Callback<> count([&flights] { ++flights; });
        BoxAnimationEvents::onGoUpEnd.Add(count);
        box = std::make_shared<BoxesRewardStateData>();
        box->boxType = BoxType::Premium;
        // Tries all eight bits and keeps those the outfit really has. ResolveSkinData has to come
        // first, since it fills in the skinData that is asked for the parts.
        for (int bit = 0; bit < 8; ++bit) {
            const auto part = static_cast<SkinPartType>(1 << bit);
            const auto reward = std::make_shared<SkinRewardItem>(RewardType::SkinPart, 1, 1, "Kasimo2", part);
            reward->ResolveSkinData(*game.characterManager);
            if (HasParts(reward->skinData->skinParts, part)) box->rewards.push_back(reward);
        }
        game.Open<BoxesRewardState>(box);
        // The flight is looked at first, so no further item is asked for once the box has gone.
        WholeGame::Until([&] { return flights > 0 || !game.FireAction(GameAction::NextItem); });
        EXPECT_EQ(flights, 1);
        BoxAnimationEvents::onGoUpEnd.Remove(count);
        WholeGame::Frames(600);
        game.FireAction(GameAction::Close);
        WholeGame::Until([&] { return isIn(GameStates::Home); });
        WholeGame::Frames(3);

        show({RewardType::Coins, 1, 1});
        SetBoxBalance(game, "premium-box", 1); // announced by the shop's pop-up, and so no longer queued
        game.FireAction(GameAction::Close);
        // Nothing is queued for this box. Closing the pop-up opens it because the balance says
        // there is one, and takes it from there.
        WholeGame::Until([&] { return isIn(GameStates::BoxesReward); });
        EXPECT_EQ(game.currencyManager->PremiumBoxBalance(), 0);
        WholeGame::Frames(3);
        game.FireAction(GameAction::Close);
        WholeGame::Frames(3);
        game.rewardsManager->QueueReward("premium-box", 1);
        EXPECT_FALSE(ShowNextReward(home)) << "a box that the player lacks gives nothing";

        const int tokens = game.currencyManager->TokensBalance();
        game.Open<ZavavoRewardState>();
        game.FireAction(GameAction::Claim);
        WholeGame::Until([&] { return isIn(GameStates::Home); });
        EXPECT_EQ(game.currencyManager->TokensBalance(), tokens + 20);

        game.rewardsManager->QueueReward(RewardItem("Kasimo1"), "test");
        // The gems could be shown over the settings by themselves, but they must not overtake the
        // outfit queued before them.
        game.rewardsManager->QueueReward("gems", 3);
        game.Open<SettingsState>();
        WholeGame::Frames(5);
        EXPECT_TRUE(isIn(GameStates::Settings)) << "the outfit waits for home, and what follows it too";
    });
}

}
}
