/*
 * Plays runs and checks that what they earn reaches the player: coins, raccoons and their boxes,
 * best scores, running time and an outfit. The checks of the first test share one PlayedRun, which
 * is restarted before each of them, while balances and queued rewards carry over. That is why they
 * compare with amounts read beforehand or set their own. The second test starts a game of its own
 * with prepared preferences and follows a single lesson to its end.
 */
#include "support/PlayedRun.h"

#include "core/prefs/UserPrefs.h"
#include "core/session/TimeUtils.h"
#include "economy/boxes/BoxesLabelController.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/shop/ShopState.h"
#include "engine/device/KeepAwake.h"
#include "engine/interface/Text.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/game_over/GameOverState.h"
#include "hub/game_over/GameOverUIController.h"
#include "hub/home/HomeState.h"
#include "run/record/RunnerManager.h"
#include "sequencer/OrrinSequence.h"
#include "support/WholeGame.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {
namespace {

void LeaveTheApp() {
    Engine::Frame::PauseApp(true);
    Engine::Frame::PauseApp(false);
}

void EverythingIsSettledWheneverTheAppIsLeft(PlayedRun& run) {
    LocalUser& user = run.Game().userManager->GetLocalUser();
    RunnerStateData& record = run.Record();
    LeaveTheApp(); // from now on the pause covers the run
    run.Frames(3);
    ASSERT_EQ(run.State(), "GiveUp");
    // Something must be waiting in the cache, or its being empty after the next leave would prove
    // nothing.
    run.Game().bqTracker->CreateBuilder("gc", "test", true)->Add();
    ASSERT_GT(record.cachedBigQueryEventBuilders.Count(), 0);
    record.score = user.highScore + 500;
    record.raccoons = 3;
    record.gadgetBoxesReceived = 1;
    // The run began 61.5 seconds ago, of which 61 whole seconds are expected below.
    record.timeAtStart = TimeUtils::CurrentTimeMillis() - 61'500;
    const int raccoons = user.numberOfAllHitRaccoons;
    const int boxes = run.Game().currencyManager->GetBalanceForCurrency("gadget-box");
    // The total without this run: the part of the run that is counted already comes off, because
    // the expectation below covers it from its start.
    const int64_t seconds = record.cummulativeRunDuration - record.secondsAlreadyCounted;
    // The second leave must add nothing. After both rounds there are 3 raccoons, 1 box and 61
    // seconds more than before, not 6, 2 and 122.
    for (int time = 0; time < 2; ++time) {
        LeaveTheApp();
        EXPECT_EQ(record.cachedBigQueryEventBuilders.Count(), 0) << "the phone may never let the game come back";
        EXPECT_EQ(user.highScore, record.score);
        EXPECT_EQ(user.numberOfAllHitRaccoons, raccoons + 3);
        EXPECT_EQ(run.Game().currencyManager->GetBalanceForCurrency("gadget-box"), boxes + 1);
        EXPECT_EQ(record.cummulativeRunDuration, seconds + 61);
    }
}

void ABestScoreCountsWhateverTheRunWasAbout(PlayedRun& run) {
    // A lesson is still going on when the run ends, and the score must count all the same.
    run.Record().isRunnerTutorialActive = true;
    run.Record().score = run.Record().highScore + 1000;
    const int64_t score = run.Record().score;
    run.Game().Of<RunnerState>().TryToEndRun();
    EXPECT_TRUE(run.Record().isHighScoreReached);
    EXPECT_EQ(run.Game().userManager->GetLocalUser().highScore, score);
}

// 130 frames of running and 600 under the pause make 730, about 12 seconds at 60 frames a second.
// Without the pause it would be about 2, so the tolerance of 1 tells the two apart. The screen is
// kept awake during the run but not under the pause.
void PausesAreRunningTime(PlayedRun& run) {
    const int64_t before = run.Record().cummulativeRunDuration;
    run.Frames(130);
    EXPECT_TRUE(Engine::IsKeptAwake());
    LeaveTheApp();
    run.Frames(600);
    EXPECT_FALSE(Engine::IsKeptAwake());
    run.Game().Of<RunnerState>().TryToEndRun();
    EXPECT_NEAR(static_cast<double>(run.Record().cummulativeRunDuration - before), 12, 1);
}

void ARunThatIsLedAwayFromKeepsItsCoins(PlayedRun& run) {
    const int owned = run.Game().currencyManager->CoinBalance();
    run.Record().coinsCollected = 40;
    // Nobody ends the run here; opening the home screen over it has to pay the coins out.
    run.Game().CloseAllAndOpen<HomeState>(std::make_shared<HomeStateData>());
    EXPECT_EQ(run.State(), "BoxesReward") << "home shows the outfit that came in a run";
    EXPECT_EQ(run.Game().currencyManager->CoinBalance(), owned + 40);
}

void AnOutfitThatArrivesInTheShopLeadsBackToTheRun(PlayedRun& run) {
    VqGameStateManager& game = run.Game();
    // With godMode on the crash would not lead to the SaveMe screen that this check starts from.
    run.Hero().godMode = false;
    run.Hero().OnCrashStart();
    ASSERT_TRUE(run.UntilState("SaveMe"));
    game.Open<ShopState>(std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true}));
    // Both rewards arrive while the shop lies over SaveMe. Closing their popup must uncover the
    // shop, and leaving the shop must uncover SaveMe, not the home screen.
    game.rewardsManager->QueueReward(RewardItem("Kasimo2"), "test");
    game.rewardsManager->QueueReward(RewardItem(RewardType::RaccoonBox, 1, 1), "test");
    ASSERT_TRUE(run.UntilState("RewardPopup"));
    run.Frames(30);
    game.FireAction(GameAction::Close);
    ASSERT_TRUE(run.UntilState("Shop"));
    run.Frames(30);
    // No state is named, so the game goes back to the one the shop was opened from.
    game.ChangeState(nullptr);
    run.Frames(3);
    EXPECT_EQ(run.State(), "SaveMe");
}

// Four raccoon boxes are the most a player can hold. A full set turns into a box while there is
// room; without room the set is used up and no box comes of it. Raccoons short of a set stay.
void EachFullSetOfRaccoonsIsABoxAndAFifthOneIsLost(PlayedRun& run) {
    VqCurrencyManager& currencies = *run.Game().currencyManager;
    const int perBox = run.Game().boxesManager->RaccoonsPerBox();
    // Brings a balance to an exact amount by taking all that is held and granting the new amount.
    // Zero amounts are skipped on both sides.
    const auto set = [&](const char* currency, int balance) {
        const int held = currencies.GetBalanceForCurrency(currency);
        if (held > 0) currencies.TakeCurrency(currency, held, "", "", "", false, false);
        if (balance > 0) currencies.GotFreeCurrency(currency, balance, "", "", false, false);
    };
    // With four boxes, one set and one raccoon over leave 4 boxes and 1 raccoon. With three, the
    // first of two sets becomes the fourth box and the second is lost. With none, a single set
    // becomes a box and nothing remains.
    const struct {
        int boxes, raccoons, boxesAfter, raccoonsAfter;
    } cases[]{{4, perBox + 1, 4, 1}, {3, 2 * perBox + 1, 4, 1}, {0, perBox, 1, 0}};
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        set("raccoons-box", each.boxes);
        set("raccoons", each.raccoons - 2);
        // The last two raccoons come from the run itself, so the balance was set two lower. The
        // first case starts at perBox - 1 and only the run's pair carries it past a full set.
        run.Record().raccoons = 2;
        run.Game().Of<RunnerState>().TryToEndRun();
        ASSERT_EQ(run.State(), "GameOver");
        EXPECT_EQ(currencies.GetBalanceForCurrency("raccoons-box"), each.boxesAfter);
        EXPECT_EQ(currencies.GetBalanceForCurrency("raccoons"), each.raccoonsAfter);
        const auto& screen = dynamic_cast<GameOverUIController&>(*run.Game().Find<GameOverState>()->uiController);
        const auto& overflow = *screen.boxesLabelController->boxOverflowSequence;
        // Both cases that end with four boxes also lose one, and the screen has to show that.
        if (each.boxesAfter == 4) EXPECT_TRUE(run.Until([&] { return overflow.Playing(); }));
        const std::string shown = std::to_string(each.raccoonsAfter) + "/" + std::to_string(perBox);
        // The label is waited for, as it reaches its final text only some time after the screen
        // has opened.
        EXPECT_TRUE(run.Until([&] { return screen.textRaccoons->GetText() == shown; }))
            << screen.textRaccoons->GetText();
        ASSERT_TRUE(run.Restart());
    }
}

TEST(Earnings, OfARunAreNeverLost) {
    PlayedRun::Play([](PlayedRun& run) {
        const std::pair<const char*, void (*)(PlayedRun&)> checks[] = {
            {"left", EverythingIsSettledWheneverTheAppIsLeft},
            {"lesson", ABestScoreCountsWhateverTheRunWasAbout},
            {"pause", PausesAreRunningTime},
            {"raccoons", EachFullSetOfRaccoonsIsABoxAndAFifthOneIsLost},
            {"outfit", AnOutfitThatArrivesInTheShopLeadsBackToTheRun},
        };
        // An ASSERT inside a check leaves only that check, so the following ones still run. A
        // failed restart ends them all.
        for (const auto& [name, check] : checks) {
            SCOPED_TRACE(name);
            ASSERT_TRUE(run.Restart());
            check(run);
        }
        ASSERT_TRUE(run.Restart());
        // This one stays last: it leaves the run for the home screen, and the reward screen it
        // expects there depends on the outfit that the check before it has brought in.
        ARunThatIsLedAwayFromKeepsItsCoins(run);
    });
}

TEST(Earnings, TheGadgetsLessonLeavesTheRestOfItsRunAsItIs) {
    WholeGame phone;
    phone.wanted.tutorials = true;
    phone.beforeStart = [] {
        // The twenty lowest bits are set, then the one of the gadget lesson is cleared, so that
        // this lesson alone is still to come. The preferences have to be written before the game
        // starts.
        constexpr int64_t All = (1 << 20) - 1;
        UserPrefs::SetLong("LocalState.tS", All & ~TutorialManager::BitOf(TutorialStage::FirstGadgetPickedUpTutorial));
        UserPrefs::SetInt("LocalState.nORs", 9);
    };
    phone.Play([](VqGameStateManager&) {
        PlayedRun run;
        ASSERT_TRUE(run.Start());
        EXPECT_TRUE(run.Record().isRunnerTutorialActive);
        // Once the lesson is through, the flag must fall within the same run, or the rest of it
        // would still pass for a lesson.
        EXPECT_TRUE(run.Until([&] { return !run.Record().isRunnerTutorialActive; }, 20));
    });
}

}
}
