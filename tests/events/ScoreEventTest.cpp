/*
 * Checks score events in a whole game: which configuration is taken, how score, pass and claims
 * stay with their event, and how rewards are given and the pass is paid. A test delivers events,
 * runs frames until the event is active or its screen is open, then acts and compares. Several
 * tests call Play more than once; the phone keeps the stored progress between these starts, while
 * the game and the pointers to it are new each time. Two tests do without a game and check the
 * start stamp and the weekly schedule.
 */
#include "SampleEvents.h"
#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "desktop/PhoneSchedule.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/shop/VqShopItemManager.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/score/ScoreEventState.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "support/PlayedRun.h"
#include "support/WholeGame.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

class ScoreEvent : public testing::Test {
protected:
    ScoreEvent() {}

    // The pointers hold only inside the test function. Whatever the next Play should find has to
    // be in the phone's storage by then.
    void Play(const std::function<void()>& test) {
        phone.Play([&](VqGameStateManager& states) {
            game = &states;
            event = &states.liveOpsManager->GetScoreEventManager();
            test();
        });
    }
    // Takes an array or a single bare event, as "scEs" is read in both forms. Directly afterwards
    // the event is configured and takes score, but it is not active yet.
    void Deliver(const Json& events) {
        game->liveOpsManager->UpdateGridConfig(Json::Object({{"ext", Json::Object({{"scEs", events}})}}));
    }
    void Open(int score) {
        Deliver(SampleEvent());
        // The score comes before the screen, which therefore opens with its milestones already
        // reached.
        event->AddScoreToProgress(score);
        WholeGame::Until([this] { return Is(GameStates::ScoreEvent); }); // by itself, once its art is there
        WholeGame::Frames(2);
    }
    bool Is(GameStates state) const { return game->CurrentState()->GameState() == state; }
    // Counts from 1 like "mI", while the manager's current milestone index counts from 0. It needs
    // a configuration, as the pointer is not checked.
    ScoreEventMilestoneData& Milestone(int index) const {
        return event->Configuration()->contentConfiguration.Milestone(index);
    }
    void Fire(GameAction action) {
        game->FireAction(action);
        WholeGame::Frames(2);
    }

    WholeGame phone;
    VqGameStateManager* game = nullptr;
    ScoreEventManager* event = nullptr;
};

// An exact literal, so that any change to the formula fails here. The stamp can be negative.
TEST(LiveOps, TheStampOfAStartNeverChanges) { EXPECT_EQ(LiveOpsManager::StartStamp(DateTime::UnixStart), -13'959'179); }

TEST(LiveOps, TheStandInSchedulesOneEventForEachWeek) {
    // One minute before the week changes, so that the first Advance lands on Monday at 00:00.
    Clock::UseFixedSteps(1.0 / 60, DateTime(2026, 1, 4, 23, 59, 0, DateTime::Kind::Local).ToUtc()); // a Sunday
    PhoneSchedule schedule;
    const auto ids = [&] {
        const Json events = Json::Parse(
            schedule.Fill(R"({"ext": {"e": [{"eId": "a", "everyWeek": {"turns": [{"p": 1}, {}]}}]}})"))["ext"]["e"];
        // The two turns alternate, so of two neighbouring weeks exactly one has "p".
        EXPECT_NE(events[0].Has("p"), events[1].Has("p"));
        EXPECT_EQ(events[1]["eT"].AsInt64(), events[0]["sT"].AsInt64());
        // The later week stands first in the array; the text names the current week and then the
        // next.
        return events[1]["eId"].AsText() + " " + events[0]["eId"].AsText();
    };
    EXPECT_EQ(ids(), "a-20251229 a-20260105");
    Clock::Advance(TimeSpan::FromMinutes(1));
    // The schedule is outdated from the change of week until Fill, called through ids, has run
    // again.
    EXPECT_TRUE(schedule.IsOutdated());
    for (int day = 0; day < 7; ++day) {
        EXPECT_EQ(ids(), "a-20260105 a-20260112");
        EXPECT_FALSE(schedule.IsOutdated());
        Clock::Advance(TimeSpan::FromDays(1));
    }
    EXPECT_EQ(ids(), "a-20260112 a-20260119");
    // From Monday 00:00 back to Sunday 23:00: a step into the earlier week makes the schedule
    // outdated as well.
    Clock::ShiftDate(TimeSpan::FromHours(-1));
    EXPECT_TRUE(schedule.IsOutdated());
    // The clock is shared by the whole process, so later tests would otherwise keep the fixed
    // time.
    Clock::UseRealTime();
}

TEST_F(ScoreEvent, ABadConfigurationLeavesTheEarlierOneAndItsProgress) {
    struct Case {
        const char* name;
        std::function<void(Json&)> spoil;
    };
    const Case cases[] = {
        {"empty", [](Json& e) { e = Json::Array(); }},
        {"no end", [](Json& e) { e.Remove("eT"); }},
        {"end overflows", [](Json& e) { e.Set("eT", INT64_MAX); }},
        {"no price", [](Json& e) { e.Remove("bPAP"); }},
        {"unknown currency", [](Json& e) { e["bPAP"].Set("v", "shells"); }},
        {"negative price", [](Json& e) { e["bPAP"].Set("a", -5); }},
        {"unknown reward type", [](Json& e) { e["mSRs"][0]["r"].Set("t", "LUCK"); }},
        {"reward id twice", [](Json& e) { e["mSRs"][1].Set("rId", 1); }},
        {"gap", [](Json& e) { e["ms"][2].Set("mI", 7); }},
    };
    phone.expectedErrors = 7; // of the last six, of which the first is written with its trace as well
    Play([&] {
        Deliver(SampleEvent());
        event->AddScoreToProgress(1500);
        for (const Case& each : cases) {
            // Each case spoils a fresh copy in one place, and the id "bad" would show if it were
            // taken.
            Json bad = SampleEvent("bad");
            each.spoil(bad);
            Deliver(bad);
            EXPECT_EQ(event->ConfigurationId(), "s7") << each.name;
            EXPECT_EQ(event->GetCumulativeScore(), 1500) << each.name;
        }

        // One with bad content gives way to the next, and later ones that stand before it leave a reminder.
        Json noArt = SampleEvent("no art");
        // Unlike the cases above, an event without this picture does displace "s7", and only then
        // is its content refused, which leaves no configuration at all.
        noArt["sD"].Remove("hTU");
        Deliver(noArt);
        EXPECT_FALSE(event->ConfigurationId());
        Json nothing = SampleEvent("nothing");
        nothing["ms"][0]["fR"].Set("a", 0);
        const Json later = SampleEvent("later").Set("sT", InHours(24));
        const Json silent = SampleEvent("silent").Set("sT", InHours(24)).Set("nES", "");
        // "s8" is the first entry that has begun and has usable content: the two before it fail on
        // their picture and on a reward of 0, and the earlier ones start only tomorrow.
        Deliver(Json::Array({later, silent, noArt, nothing, SampleEvent("s8"), later}));
        EXPECT_EQ(event->ConfigurationId(), "s8");
        EXPECT_EQ(event->GetCumulativeScore(), 0);
        // A goal is held as the distance from the milestone before it: 6000 - 3000 = 3000.
        EXPECT_EQ(Milestone(3).scoreGoal, 3000);
        EXPECT_FALSE(Milestone(3).fallbackReward);
        EXPECT_EQ(Milestone(1).freeReward->title, "500");

        EXPECT_FALSE(event->IsActive());
        WholeGame::Until([&] { return event->IsActive(); });
        List<Reminder> reminders;
        event->OnNotificationSchedule(reminders);
        // Three entries start in 24 hours, yet only one reminder falls on that start. The other,
        // at 34 hours, lies 14 hours before the end at 48. The tolerance of 0.01 hours, 36
        // seconds, allows for the frames spent waiting.
        ASSERT_EQ(reminders.size(), 2u);
        EXPECT_NEAR((reminders[0].fireTime - Clock::LocalNow()).TotalHours(), 34, 0.01);
        EXPECT_NEAR((reminders[1].fireTime - Clock::LocalNow()).TotalHours(), 24, 0.01);
    });
}

TEST_F(ScoreEvent, ScoresAddUpAndTheBackendsProgressIsAppliedOnce) {
    // In the backend's form numbers and flags are text. Reading and writing must both keep to it,
    // since the output is compared with this very value.
    const Json restored =
        Json::Parse(R"({"id": "s8", "aS": "1500", "p": "True", "cRs": [{"mI": "1", "iPR": "True"}]})");
    Play([&] {
        Deliver(SampleEvent());
        // The sums are 999, 2999, 3000, 6000 and then INT32_MAX, where the score stops instead of
        // overflowing. A goal is reached when it is met exactly, so 3000 moves the index to 2, and
        // -1 means that no milestone is left.
        const std::pair<int, int> scoresAndIndices[] = {{999, 0}, {2000, 1}, {1, 2}, {3000, -1}, {INT32_MAX, -1}};
        int earlier = 0;
        for (const auto& [score, index] : scoresAndIndices) {
            event->AddScoreToProgress(score);
            EXPECT_EQ(event->GetCurrentMilestoneIndex(), index);
            // The exchange hands back the index of the round before, so something new is expected
            // only where the index has moved. The last round goes from -1 to -1 and brings
            // nothing, because the round before was marked as seen.
            EXPECT_EQ(event->CanSomethingNewBeClaimedInGameOver(), index != std::exchange(earlier, index));
            event->MarkNewRewardsInGameOverAsSeen();
        }
        EXPECT_EQ(event->GetCumulativeScore(), INT32_MAX);

        ScoreEventProgressData backend;
        backend.FromBEJson(restored);
        event->BuyBattlePass();
        event->RestoreState(backend);
        EXPECT_EQ(event->GetCumulativeScore(), INT32_MAX) << "the progress of another event waits for that one";
    });
    Play([&] {
        // Nothing has been delivered yet, so this is the stored progress that still waits for
        // "s8".
        EXPECT_TRUE(event->ProgressForBackend().Same(restored));
        Deliver(SampleEvent("s8"));
        EXPECT_TRUE(event->Progress().ToBEJson().Same(restored));
        // Index 1 is the second milestone: (1500 - 1000) / (3000 - 1000) = 0.25.
        EXPECT_FLOAT_EQ(event->GetScoreProgressRelativeCompletionForMilestone(1), 0.25f);
        event->AddScoreToProgress(100);
        // A second delivery must not put the backend's 1500 over the 1600 reached since.
        Deliver(SampleEvent("s8"));
        EXPECT_EQ(event->GetCumulativeScore(), 1600);
        // Takes the restored pass away, so that the one expected at the next start can come only
        // from the purchase there.
        UserPrefs::SetBool(ScoreEventProgressData::HasPurchasedBattlePassString, false);
    });
    Play([&] {
        event->BuyBattlePass(); // the store is quicker than the configuration
        Deliver(SampleEvent("s8"));
        EXPECT_EQ(event->GetCumulativeScore(), 1600);
        EXPECT_TRUE(event->HasPurchasedPass());
        EXPECT_TRUE(event->IsRewardAlreadyClaimed(1, true));
    });
}

TEST_F(ScoreEvent, ARestoredGameKeepsThePassOnlyIfItWasPaidWithMoney) {
    Play([&] {
        for (const std::string type : {"CURRENCY", "IAP"}) {
            Json sample = SampleEvent(type);
            sample["bPAP"].Set("t", type);
            Deliver(sample);
            event->BuyBattlePass();
            ScoreEventProgressData backend;
            // This progress names the running event but no pass. Restoring it drops a pass bought
            // with currency and has to leave one bought as "IAP".
            backend.FromBEJson(Json::Object({{"id", type}}));
            event->RestoreState(backend);
            EXPECT_EQ(event->HasPurchasedPass(), type == "IAP");
        }
    });
}

TEST_F(ScoreEvent, ARunWhoseResultNeverCameCountsOnceAtTheNextStart) {
    Play([&] {
        Deliver(SampleEvent());
        WholeGame::Until([&] { return event->IsActive(); });
        game->runnerManager->runnerStateData->score = 1500;
        game->runnerManager->EndRun(); // an advert comes, and the player quits
        EXPECT_EQ(event->GetCumulativeScore(), 0);
        // What was not yet stored is lost here, so EndRun itself must have stored the score that
        // is still owed.
        Preferences::Reload();
    });
    Play([&] {
        // The first delivery pays the owed 1500 into the event. The second must find nothing owed,
        // or the score would be 3000.
        for (int delivery = 0; delivery < 2; ++delivery) {
            Deliver(SampleEvent());
            EXPECT_EQ(event->GetCumulativeScore(), 1500);
        }
        // Owed while "s7" is configured, so these points may not go to another event.
        ScoreEventManager::OweScore(7);
        Deliver(SampleEvent("another"));
        EXPECT_EQ(event->GetCumulativeScore(), 0);
    });
}

TEST_F(ScoreEvent, TheBestScoreIsThatOfAnyRunAndOneThatOutlastsTheEventIsNotCounted) {
    Play([&] {
        RunnerManager& runs = *game->runnerManager;
        Deliver(SampleEvent());
        WholeGame::Until([&] { return event->IsActive(); });
        event->BuyBattlePass();
        // The pass doubles points while the event is active, so 100 becomes 200. This happens as
        // they are added, before the clock moves on.
        runs.PrepareDataForRun(false, false)->AddScore(100);
        // The event lasts 48 more hours, so the run now ends after it. Its score still counts as
        // the best one, but nothing is owed to the event.
        Clock::ShiftDate(TimeSpan::FromDays(3));
        runs.EndRun();
        EXPECT_TRUE(runs.runnerStateData->isHighScoreReached);
        EXPECT_EQ(ScoreEventManager::OwedScore(), 0);
        // Without the event points count once, and 199 stays just below the best score of 200.
        runs.PrepareDataForRun(false, false)->AddScore(199);
        runs.EndRun();
        EXPECT_FALSE(runs.runnerStateData->isHighScoreReached);
        EXPECT_EQ(game->userManager->GetLocalUser().highScore, 200);
    });
}

TEST_F(ScoreEvent, ARunThatThePhoneEndsCountsOnce) {
    // Lives outside both games, to carry the expected score from the one that is killed to the
    // next.
    int64_t score = 0;
    Play([&] {
        PlayedRun run;
        ASSERT_TRUE(run.Start());
        Deliver(SampleEvent());
        ASSERT_TRUE(run.Until([&] { return event->IsActive(); }));
        // A pause may be the last thing the game notices, so the score so far has to be stored at
        // each. A later pause must replace what the earlier one stored; adding them up would give
        // more than the run's score.
        for (int time = 0; time < 3; ++time) {
            run.Frames(60);
            Frame::PauseApp(true);
            Frame::PauseApp(false);
            run.Frames(3);
            ASSERT_TRUE(game->FireAction(GameAction::Go));
        }
        // No frame runs between this and the pause, so only the pause itself can store these
        // points.
        run.Record().score += 1000;
        Frame::PauseApp(true);
        score = run.Record().score;
        Preferences::Reload(); // a kill
    });
    Play([&] {
        Deliver(SampleEvent());
        EXPECT_EQ(event->GetCumulativeScore(), score);
        EXPECT_EQ(game->userManager->GetLocalUser().highScore, score);
    });
}

TEST_F(ScoreEvent, APassThatComesTooLateOrTwiceServesTheNextEvent) {
    Play([&] {
        Deliver(SampleEvent("ended"));
        // The event is over by now, so the pass bought next finds nothing to serve and is kept for
        // the following event.
        Clock::ShiftDate(TimeSpan::FromDays(3));
        event->BuyBattlePass();
        Deliver(SampleEvent("second"));
        EXPECT_TRUE(event->HasPurchasedPass());
        // "second" already has its pass, so this one is spare. Delivering "second" again does not
        // use it up, "third" takes it, and "fourth" gets none.
        event->BuyBattlePass();
        Deliver(SampleEvent("second"));
        Deliver(SampleEvent("third"));
        EXPECT_TRUE(event->HasPurchasedPass());
        Deliver(SampleEvent("fourth"));
        EXPECT_FALSE(event->HasPurchasedPass());
    });
}

TEST_F(ScoreEvent, AClockThatWasAheadForAWhileCostsNeitherScoreNorPass) {
    Play([&] {
        // Both are built once and delivered again unchanged, because the start belongs to an
        // event's identity and a later call of SampleEvent could give another one.
        const Json present = SampleEvent("present"), next = SampleEvent("next").Set("sT", InHours(-0.5));
        Deliver(present);
        event->BuyBattlePass();
        event->AddScoreToProgress(1500);
        event->AddVideoShownToCount(1);
        // The second visit shows that progress set aside is neither used up nor overwritten by the
        // first return.
        for (int visit = 0; visit < 2; ++visit) {
            for (const Json& later : {next, SampleEvent("next but one")}) {
                Deliver(later);
                EXPECT_FALSE(event->HasPurchasedPass());
                EXPECT_EQ(event->GetCumulativeScore(), 0);
            }
            Deliver(present);
            EXPECT_TRUE(event->HasPurchasedPass());
            EXPECT_EQ(event->GetCumulativeScore(), 1500);
            EXPECT_EQ(event->GetVideosShownForIndex(1), 1);
        }
        Deliver(next);
        // The id is the same but the start is 45 minutes later, so the 1500 points of the earlier
        // "present" must not turn up.
        Deliver(SampleEvent("present").Set("sT", InHours(-0.25)));
        EXPECT_EQ(event->GetCumulativeScore(), 0) << "a server may use a name again";
    });
}

TEST_F(ScoreEvent, AClaimGivesOnceAndAnOwnedPartGivesWayToItsFallback) {
    Play([&] {
        // 3000 points reach the first two milestones but not the third.
        Open(3000);
        event->BuyBattlePass();
        const auto claim = [&](const std::shared_ptr<MilestoneReward>& reward) {
            // Asks the state directly and not through FireAction, so that a repeated claim reaches
            // it even if another screen is current by then.
            game->Find<ScoreEventState>()->OnAction(GameAction::ClaimReward, reward);
        };
        const auto showAll = [&] {
            // Runs until no reward is queued and the event's screen is back, leaving the screens
            // in between with the back button. The limit of 2000 steps turns an endless wait into
            // a failed expectation.
            for (int step = 0; step < 2000 && (game->rewardsManager->PeekNextReward() || !Is(GameStates::ScoreEvent));
                 ++step) {
                WholeGame::Frames(5);
                if (!Is(GameStates::ScoreEvent)) game->FireAction(GameAction::BackButton);
            }
            EXPECT_TRUE(Is(GameStates::ScoreEvent));
        };
        const int gems = game->currencyManager->GemsBalance();
        claim(Milestone(3).freeReward); // not reached
        claim(Milestone(1).freeReward);
        claim(Milestone(1).freeReward);
        showAll();
        // The third claim of the same reward, now after it was shown. Only one gift of 500 may
        // have come from all three.
        claim(Milestone(1).freeReward);
        EXPECT_EQ(game->currencyManager->GemsBalance(), gems + 500);

        claim(Milestone(1).premiumReward);
        EXPECT_TRUE(game->characterManager->IsSkinPartUnlocked("Kasimo1", SkinPartType::HeadAddon));
        showAll();
        // The part was not owned before this claim, so the reward stays premium and is not swapped
        // for its fallback.
        EXPECT_EQ(Milestone(1).premiumReward->rewardType, MilestoneRewardType::Premium);
        // The same part again, now owned, so its fallback of 200 gems comes instead: 500 + 200 =
        // 700.
        claim(Milestone(2).premiumReward);
        showAll();
        EXPECT_EQ(game->currencyManager->GemsBalance(), gems + 700);
        EXPECT_TRUE(event->Progress().WasMilestoneRewardCollectedAsFallback(2, true));

        // The free reward of the second milestone is still open. The third milestone is not
        // reached and does not count as available.
        EXPECT_TRUE(event->AreAvailableRewardsUnclaimed());
        claim(Milestone(2).freeReward);
        EXPECT_EQ(game->currencyManager->PremiumBoxBalance(), 2);
        // Showing the rewards also opens both boxes, which takes the balance from 2 to 0.
        showAll();
        EXPECT_EQ(game->currencyManager->PremiumBoxBalance(), 0);
        EXPECT_FALSE(event->AreAvailableRewardsUnclaimed());

        game->specialEventsManager->isPlayerInSpecialEventRunner = true; // the result of a mission's run has led here
        WholeGame::Frames(1);
        Fire(GameAction::Close);
        EXPECT_FALSE(game->specialEventsManager->isPlayerInSpecialEventRunner) << "home ends it";
    });
}

TEST_F(ScoreEvent, ThePassIsPaidOnceAndNotAfterTheEnd) {
    Play([&] {
        VqCurrencyManager& money = *game->currencyManager;
        Open(1000);
        WholeGame::Until([&] { return !game->shopItemConfig->VqManager().FindPurchaseScreenItems().empty(); });
        // The first Buy opens the purchase screen; the second, given there, tries to pay.
        Fire(GameAction::Buy);
        // Adds the difference to reach exactly 299, one below the price of 300.
        money.GotFreeCurrency("coins", 299 - money.CoinBalance(), "test", "", "");
        Fire(GameAction::Buy);
        EXPECT_TRUE(Is(GameStates::NotEnoughCurrency));
        EXPECT_FALSE(event->HasPurchasedPass());
        Fire(GameAction::BackButton);
        WholeGame::Until([&] { return Is(GameStates::PurchaseBattlePass); });
        money.GotFreeCurrency("coins", 1, "test", "", "");

        // The purchase screen is still open when the event ends, and Buy must then take nothing.
        Clock::ShiftDate(TimeSpan::FromDays(3));
        Fire(GameAction::Buy);
        EXPECT_EQ(money.CoinBalance(), 300);
        Clock::ShiftDate(TimeSpan::FromDays(-3));
        Fire(GameAction::Buy);
        // The back button does not skip the unlock screen. It gives way to the event's screen by
        // itself, which the wait below relies on.
        Fire(GameAction::BackButton);
        EXPECT_TRUE(Is(GameStates::BattlePassUnlock));
        WholeGame::Until([&] { return Is(GameStates::ScoreEvent); });
        EXPECT_EQ(money.CoinBalance(), 0);
        EXPECT_EQ(game->liveOpsManager->RunnerMultiplier(), 2);
        // The doubling ends with the event, although the pass was paid.
        Clock::ShiftDate(TimeSpan::FromDays(3));
        EXPECT_EQ(game->liveOpsManager->RunnerMultiplier(), 1);
    });
}

TEST_F(ScoreEvent, ThePassCanCostGemsOrTokens) {
    Play([&] {
        VqCurrencyManager& money = *game->currencyManager;
        Open(0);
        WholeGame::Until([&] { return !game->shopItemConfig->VqManager().FindPurchaseScreenItems().empty(); });
        // A lack of gems has a screen of its own, while tokens share the one that coins use.
        for (const auto& [currency, lack] :
             {std::pair("gems", GameStates::NotEnoughGems), std::pair("tokens", GameStates::NotEnoughCurrency)}) {
            SCOPED_TRACE(currency);
            // The currency serves as the id too, so each round has a new event whose pass is not
            // yet paid.
            Json sample = SampleEvent(currency);
            sample["bPAP"].Set("v", currency);
            Deliver(sample);
            Fire(GameAction::Buy);
            // This relies on the player starting with fewer than 300 of the currency.
            Fire(GameAction::Buy);
            EXPECT_TRUE(Is(lack));
            EXPECT_FALSE(event->HasPurchasedPass());
            Fire(GameAction::BackButton);
            WholeGame::Until([&] { return Is(GameStates::PurchaseBattlePass); });

            // Tops the balance up to exactly 300, so that 0 afterwards shows that the price was
            // taken once and in full.
            money.GotFreeCurrency(currency, 300 - money.Balance(currency), "test", "", "");
            Fire(GameAction::Buy);
            // The next round begins with a Buy on this screen, so the unlock screen has to be gone
            // first.
            WholeGame::Until([&] { return Is(GameStates::ScoreEvent); });
            EXPECT_EQ(money.Balance(currency), 0);
            EXPECT_TRUE(event->HasPurchasedPass());
        }
    });
}

}
}
