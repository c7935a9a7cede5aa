/*
 * Starts whole games on a simulated phone and checks the services around the player, from
 * reminders to web pages; only the experiments are tested on a bare manager. What the phone
 * answers and what is already stored has to be set on the WholeGame before Play. A second Play on
 * the same WholeGame is a restart that finds the preferences of the first. Hours and days pass by
 * shifting Engine::Clock, not by waiting.
 */
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/ZavavoManager.h"
#include "engine/time/Clock.h"
#include "run/record/RunnerStateData.h"
#include "screens/states/BaseGameState.h"
#include "support/WholeGame.h"
#include "user/UserManager.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"
#include "user/progress/AchievementManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/ReminderManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Json;
using Game = VqGameStateManager;

// Reminders are collected on pause, put in order of time and moved until two hours lie between
// them. Leaves at 12:00 is too close to the free box at 11:00 and moves to 13:00; cakes would then
// come at 15:00, after its end at 14:00, and is left out. Event moves from 21:30 to 22:30, two
// hours behind the re-engagement at 20:30, and mission from 21:45 to 00:30, where it is silent.
TEST(Reminders, KeepTwoHoursApartAreSilentAtNightAndNeverTooLate) {
    struct Reminders : ReminderManager, INotificationScheduler {
        void OnNotificationSchedule(Engine::List<Reminder>& reminders) override {
            const auto tomorrow = Engine::Clock::LocalNow().Date().AddDays(1);
            reminders.push_back(GetReminderWithoutLocKey("box", "", tomorrow.AddHours(18.5), 1));
            reminders.push_back(GetReminderWithoutLocKey("event", "", tomorrow.AddHours(21.5), 9));
            reminders.push_back(GetReminderWithoutLocKey("mission", "", tomorrow.AddHours(21.75), 9));
            AddEventReminder(reminders, "leaves", "twice", tomorrow.AddHours(12), tomorrow.AddHours(14));
            AddEventReminder(reminders, "cakes", "twice", tomorrow.AddHours(12.5), tomorrow.AddHours(14));
            AddEventReminder(reminders, "leaves", "twice", tomorrow.AddHours(36), tomorrow.AddHours(38));
            // Added last though it fires first, so the expected list also shows that the order of
            // adding does not count.
            reminders.push_back(GetReminderWithoutLocKey("free box", "", tomorrow.AddHours(11), 0));
        }
        using ReminderManager::SetNotification;
        // Writes each notification down as one text, such as "mission 03 00:30 silent", so that a
        // single list shows order, time and sound.
        void SetNotification(const std::string& id, const std::string&, const Engine::DateTime& time,
                             const Engine::DateTime&, bool sound) override {
            set.push_back(id + time.ToText(" dd HH:mm") + (sound ? "" : " silent"));
        }
        std::vector<std::string> set;
    };
    WholeGame().Play([](Game&) {
        // ShiftDate takes a distance, not a date: the wanted moment minus now puts the clock at
        // 17:59 on the first, on which the days in the expected texts rest.
        Engine::Clock::ShiftDate(Engine::DateTime(2026, 1, 1, 17, 59) - Engine::Clock::LocalNow());
        Reminders reminders;
        reminders.AddNotificationSchedulerListener(&reminders);
        reminders.AddNotificationSchedulerListener(&reminders);
        reminders.OnAppPause();
        // The count comes first because resize would fill a shorter list with empty texts. Only
        // the first seven of the ten are compared.
        ASSERT_EQ(reminders.set.size(), 10u);
        reminders.set.resize(7);
        EXPECT_THAT(reminders.set,
                    testing::ElementsAre("free box 02 11:00", "leaves 02 13:00", "box 02 18:30",
                                         "localreminder.reengage1 02 20:30", "event 02 22:30",
                                         "mission 03 00:30 silent", "localreminder.reengage13 04 18:00"));
    });
}

TEST(Reminders, OfBoxesComeWhenTheyAreReadyOrAMinuteAfterLeavingOne) {
    const auto reminders = [](Game& game) {
        Engine::List<Reminder> list;
        game.boxesManager->OnNotificationSchedule(list);
        std::vector<std::string> due;
        // The time left is compared instead of the date, so the expected texts hold on whatever
        // day the test runs.
        for (const Reminder& reminder : list)
            due.push_back(reminder.id + (reminder.fireTime - Engine::Clock::LocalNow()).ToText());
        return due;
    };
    WholeGame().Play([&](Game& game) {
        game.boxesManager->StartOpeningRaccoonBox(true);
        EXPECT_THAT(reminders(game),
                    testing::ElementsAre("localreminder.box_open00:00:10", testing::HasSubstr("free")));
        // The box was ready after 10 seconds, so at 20 its moment has passed and the reminder
        // comes a full minute from now.
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromSeconds(20));
        EXPECT_THAT(reminders(game),
                    testing::ElementsAre("localreminder.box_open00:01:00", testing::HasSubstr("free")));
    });
    WholeGame withoutFreeBoxes;
    withoutFreeBoxes.device = Json::Parse(R"({"answers": {"getChannel": "samsung|46000"}})");
    withoutFreeBoxes.Play([&](Game& game) { EXPECT_THAT(reminders(game), testing::IsEmpty()); });
}

TEST(Experiments, TakeAllTheirValuesFromAConfigurationThatNamesAny) {
    ABTestManager manager;
    EXPECT_THROW(manager.GetAbTest<ABTestWatchAdForMissions>(), Engine::InvalidOperationError);
    VqABTestConfigurator::SetupAvailableAbTests(manager, nullptr, nullptr);
    // One manager goes through all rows, so their order matters. The third has no "gE" and keeps
    // the 0 and 3 of the second; the fourth has an empty "gE", and that is enough to bring back 1
    // and 0.
    const std::tuple<const char*, int, int> rows[] = {{"{}", 1, 0},
                                                      {R"({"ext": {"gE": {"aBTVSEN": 3}}})", 0, 3},
                                                      {R"({"ext": {}})", 0, 3},
                                                      {R"({"ext": {"gE": {}}})", 1, 0}};
    for (const auto& [grid, free, extra] : rows) {
        manager.UpdateGridConfig(Json::Parse(grid));
        const auto& missions = manager.GetAbTest<ABTestWatchAdForMissions>();
        EXPECT_EQ(std::pair(missions.GetFreeMissionsBlocksNumber(), missions.GetPossibleExtraMissionsNumber()),
                  std::pair(free, extra))
            << grid;
    }
}

// The first start can reach Game Center but has no sign-in, so its two unlocks are stored as bits:
// 3 is 0b11. The second start signs in, hands both over and clears the stored value.
TEST(Achievements, WaitAcrossStartsForASignIn) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"getGameCenter.isAvailable": true}})");
    phone.Play([](Game& game) {
        game.achievementManager->AfterRun(10'000);
        EXPECT_EQ(UserPrefs::GetLong("AchievementManager.PendingUnlocks"), 3);
    });
    phone.Play([](Game& game) {
        WholeGame::Phone().Happen(Json::Parse(R"({"event": "send", "method": "_OnSignIn"})"));
        // The frames let the sign-in be handled before the direct unlock below.
        WholeGame::Frames(2);
        game.achievementManager->UnlockAchievement(AchievementManager::Achievements::Score1);
        EXPECT_EQ(WholeGame::Phone().Noted("getGameCenter.unlockAchievement").size(), 2u);
        EXPECT_EQ(UserPrefs::GetLong("AchievementManager.PendingUnlocks"), 0);
    });
}

TEST(Tutorials, StoredStagesImplyEarlierOnes) {
    WholeGame phone;
    phone.wanted.tutorials = true;
    // The two lowest bits are missing although later stages are done. The start fills them in and
    // reports that as the one expected error.
    phone.beforeStart = [] { UserPrefs::SetLong("LocalState.tS", 0b111100); };
    phone.expectedErrors = 1;
    phone.Play([](Game& game) {
        EXPECT_EQ(UserPrefs::GetLong("LocalState.tS"), 0b111111);

        // A manager that has not been started and knows only the user manager must still add its
        // bit to the stored ones, not replace them.
        TutorialManager notStarted;
        notStarted.userManager = game.userManager;
        notStarted.SetTutorialDone(TutorialStage::BuilderTutorial);
        EXPECT_EQ(UserPrefs::GetLong("LocalState.tS"), 0b1111111);
    });
}

TEST(DailyReward, IsSavedWithItsStampAndComesAgainADayLater) {
    WholeGame phone;
    phone.device = Json::Parse(R"({"answers": {"getStoreGroup": "zavavo"}})");
    phone.Play([](Game& game) {
        ZavavoManager& daily = *game.zavavoManager;
        EXPECT_EQ(game.CurrentState()->GameState(), GameStates::ZavavoRewardState) << "home has offered it";
        daily.GiveRewards();
        EXPECT_EQ(game.rewardsManager->PeekNextReward()->source, "zavavo");
        WholeGame::Frames(80);
        Engine::Preferences::Reload(); // what a kill leaves
        EXPECT_TRUE(UserPrefs::HasKey("DailyRewardManager.LastRewardTime"));
        // Read back from the reloaded preferences and not from the running game, so it proves that
        // tokens and time stamp were both saved.
        EXPECT_EQ(VqCurrencyState(UserPrefs::GetJson("UserState.CurrencyState")).GetBalance("tokens"), 20);

        Engine::Clock::ShiftDate(Engine::TimeSpan::FromHours(23.9));
        EXPECT_GT(daily.TimeTillReward().ticks, 0);
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromHours(0.1));
        EXPECT_LE(daily.TimeTillReward().ticks, 0);
        EXPECT_FALSE(daily.CanShowOnStart()) << "once in each start";
        // The clock now stands 72 hours before the reward was given. Counting plainly to 24 hours
        // after it would give 96 hours, so the wait has to be capped at 24.
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(-4));
        EXPECT_LE(daily.TimeTillReward().TotalHours(), 24) << "the clock was put back";
    });
}

// The configured address gets the language added to its end, here "en". The roulette has no entry,
// so its address stays empty.
TEST(Pages, HaveNoAddressUnlessTheConfigurationGivesOne) {
    WholeGame phone;
    phone.device =
        Json::Parse(R"({"answers": {"loadGridData": {"ext": {"gE": {"lPWU": "https://a.invalid/odds/"}}}}})");
    phone.Play([](Game& game) {
        EXPECT_EQ(game.gridManager->GetLootboxProbabilitiesUrl(), "https://a.invalid/odds/en");
        EXPECT_EQ(game.gridManager->GetRouletteProbabilitiesUrl(), "");
    });
}

}
}
