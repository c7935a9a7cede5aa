/*
 * Checks missions on two levels: the calendar that draws, starts and ends them, and the whole
 * game, in which they count progress, outlive restarts, open by video and send reminders. The
 * calendar tests pass made up times to Roll and look at the outcome with Active; between the two
 * levels, tests read the goal and reward tables from JSON. The game tests run inside WholeGame or
 * PlayedRun, give the manager its conditions through the grid configuration or stored preferences,
 * and then call OnUpdate, which lets missions come and go. A mission and its goal are separate
 * objects that share a goal type, and several tests change one or both by hand.
 */
#include "app/DefaultGridConfiguration.h"
#include "core/config/ItemConfig.h"
#include "core/prefs/UserPrefs.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/videos/VideoState.h"
#include "engine/time/Clock.h"
#include "events/missions/EventsState.h"
#include "events/missions/MissionTime.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/tables/NameTables.h"
#include "events/missions/tables/SpecialEventsGoalsData.h"
#include "events/missions/tables/SpecialEventsRewardsConfig.h"
#include "hub/builder/BuilderManager.h"
#include "kinds/BoostType.h"
#include "run/controller/PickUpsController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/VqEventBus.h"
#include "screens/shell/NoConnectionState.h"
#include "sequencer/OrrinSequence.h"
#include "support/PlayedRun.h"
#include "support/WholeGame.h"
#include "user/UserManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

using MissionTime::MillisForOneDay;
constexpr int64_t Hour = 3'600'000;
// A whole number of days since 1 January 1970, so it is midnight and Sunday + 2 * Hour is two in
// the morning.
constexpr int64_t Sunday = 20'457 * MillisForOneDay; // 4 January 2026

/// The generator alone, with small tables, driven as the manager drives it.
class MissionCalendar : public testing::Test {
protected:
    // Fills the tables first, calls their Init and hands them to the generator last. The cached
    // store group is static and outlives the fixture, which is why the destructor resets it.
    MissionCalendar() {
        BuildStore::cachedGroup = StoreGroup::GooglePlay;
        for (const GoalType type : {GoalType::HitRaccoons, GoalType::CollectCoins, GoalType::JumpObstacles}) {
            AddGoal(type, EventType::Running, 1);
            GoalData entry;
            entry.goalType = type;
            entry.specialEventStages.push_back({1, "Stage"});
            goalsData.goalsDatas.push_back(entry);
        }
        AddGoal(GoalType::OpenChests, EventType::NonRunning, 1);
        // This has twice the weight of the chests, but the test of eleven days still expects the
        // chests first.
        AddGoal(GoalType::UpgradeAttractions, EventType::NonRunning, 2);
        AddGoal(GoalType::ConvertCoinToGem, EventType::Special, 3);
        // With weight 0 this must not be drawn, which leaves one special goal that can be.
        AddGoal(GoalType::BoostRaccoonBoxes, EventType::Special, 0);
        for (const char* pool : {"VeryEasy", "Easy", "Medium", "Hard"})
            rewards->AddItem(RewardItem(RewardType::Coins, 5, 1, pool));
        goals->Init();
        rewards->Init();
        missions.specialEventsGoalsData = &goalsData;
        missions.InitSpecialEventsGenerator(goals, rewards, 1, 0);
    }
    ~MissionCalendar() override { BuildStore::cachedGroup.reset(); }
    void AddGoal(GoalType goalType, EventType type, int weight) {
        GoalConfig goal;
        goal.goalType = goalType;
        goal.type = type;
        goal.weight = weight;
        goal.availableWorlds = {1};
        goals->AddItem(goal);
    }
    // Missions lying too far ahead are moved back first, then ended ones go, and then waiting ones
    // may start in the free place. If something new was drawn, starting is tried again, so that a
    // new mission can be active after the same call.
    void Roll(int64_t now) {
        const auto ignore = [](GoalType) {};
        missions.TryToMoveBackFutureEvents(now, ignore);
        missions.TryToRemoveActivePassedEvents(now, ignore);
        missions.TryToActivateNewEvents(now, ignore);
        if (missions.TryToGenerateNewEvents(now)) missions.TryToActivateNewEvents(now, ignore);
    }
    // Returns the shared object itself, so tests can tell by the pointer whether a mission stayed
    // or was replaced by another with the same goal. Null means that none of this type is active.
    std::shared_ptr<SpecialEventState> Active(EventType type) const {
        for (const auto& mission : missions.GetActiveSpecialEvents())
            if (mission->eventType == type) return mission;
        return nullptr;
    }
    GoalType ActiveGoal(EventType type) const { return Active(type) ? Active(type)->goalType : GoalType::None; }

    // Stands before missions, which keeps its address, and so is destroyed after it.
    SpecialEventsGoalsData goalsData;
    std::shared_ptr<SpecialEventsGoalsConfig> goals = std::make_shared<SpecialEventsGoalsConfig>();
    std::shared_ptr<SpecialEventsRewardsConfig> rewards = std::make_shared<SpecialEventsRewardsConfig>();
    SpecialEventsStateController missions;
};

TEST_F(MissionCalendar, ElevenDaysFromASunday) {
    using enum GoalType;
    // One entry a day from Sunday: chests from Monday to Thursday, nothing up to the second
    // Monday, and upgrades from Tuesday on.
    const GoalType hub[] = {None, OpenChests, OpenChests, OpenChests,         OpenChests,        None,
                            None, None,       None,       UpgradeAttractions, UpgradeAttractions};
    GoalType yesterday = None;
    for (int day = 0; day < 11; ++day) {
        SCOPED_TRACE(day);
        const int64_t midnight = Sunday + day * MillisForOneDay;
        // Sunday is day 0, so the eighth day, with index 7, is 0 again.
        ASSERT_EQ(MissionTime::DayOfWeek(midnight), day % 7);
        // One millisecond after midnight the new mission must already be there.
        Roll(midnight + 1);
        const auto running = Active(EventType::Running);
        ASSERT_TRUE(running);
        // The same goal may not come on two days running; on the first day None lets any goal
        // pass.
        EXPECT_NE(running->goalType, yesterday);
        EXPECT_EQ(running->eventEnd, midnight + MillisForOneDay);
        yesterday = running->goalType;
        // Asking again every hour must neither replace the mission nor pile up new ones, which the
        // pointer and the count of waiting ones below show.
        for (int hour = 1; hour < 24; ++hour) Roll(midnight + hour * Hour);
        EXPECT_EQ(Active(EventType::Running), running);
        EXPECT_EQ(ActiveGoal(EventType::NonRunning), hub[day]);
        EXPECT_EQ(ActiveGoal(EventType::Special), day == 4 ? ConvertCoinToGem : None);
        if (day == 4) {
            EXPECT_EQ(Active(EventType::Special)->rewardsAmount, 80);
        }
        EXPECT_LE(missions.GetCachedSpecialEvents().Count(), 3);
    }
}

TEST_F(MissionCalendar, NeitherAnotherZoneNorAClockSetBackPaysADayTwice) {
    Roll(Sunday + 2 * Hour);
    // Takes the mission away as if its day were done.
    missions.RemoveEvent(ActiveGoal(EventType::Running));
    // Saturday 17:00, Sunday 03:00, the Monday before and Sunday 23:00: going back and returning
    // to the same day must not bring a second mission.
    for (const int64_t now : {Sunday - 7 * Hour, Sunday + 3 * Hour, Sunday - 6 * MillisForOneDay, Sunday + 23 * Hour}) {
        Roll(now);
        EXPECT_FALSE(Active(EventType::Running));
    }
    Roll(Sunday + 25 * Hour); // eastwards into Monday, and back
    const auto monday = Active(EventType::Running);
    ASSERT_TRUE(monday);
    // By this time Monday hasn't begun, but its mission is already active and has to stay instead
    // of being drawn anew.
    Roll(Sunday + 16 * Hour);
    EXPECT_EQ(Active(EventType::Running), monday);
}

TEST_F(MissionCalendar, AWrongYearKeepsNoMissionsAway) {
    Roll(Sunday + 400 * MillisForOneDay + Hour);
    const auto drawn = Active(EventType::Running);
    ASSERT_TRUE(drawn);
    Roll(Sunday + 2 * Hour);
    EXPECT_EQ(Active(EventType::Running), drawn);
    // The mission was drawn 400 days ahead. Once the date is right it keeps its goal, but its end
    // is moved to the coming midnight, or it would block the place for over a year.
    EXPECT_EQ(drawn->eventEnd, Sunday + MillisForOneDay);
    Roll(Sunday + 25 * Hour);
    ASSERT_TRUE(Active(EventType::Running));
    EXPECT_NE(Active(EventType::Running), drawn);
}

TEST_F(MissionCalendar, ExtraMissionsAreFreeFirstThenLockedAndEndEarly) {
    // Sets the generator up again over the fixture's values. With 2 and -1, two missions come
    // unlocked and the further ones locked.
    missions.InitSpecialEventsGenerator(goals, rewards, 2, -1);
    for (const bool locked : {false, false, true, true}) {
        // Clears the place within the same hour, so each round draws one more mission for the same
        // day.
        if (Active(EventType::Running)) missions.RemoveEvent(ActiveGoal(EventType::Running));
        Roll(Sunday + Hour);
        ASSERT_TRUE(Active(EventType::Running));
        EXPECT_EQ(Active(EventType::Running)->locked, locked);
    }
    // Four minutes before midnight the extra mission is already gone, and no other is drawn for
    // the little time left.
    Roll(Sunday + MillisForOneDay - 4 * 60'000);
    EXPECT_FALSE(Active(EventType::Running));
}

TEST_F(MissionCalendar, ThinTablesEndTheDraw) {
    // Leaves just HitRaccoons, the first goal added. Init runs again so that the generator sees
    // the shorter table.
    goals->specialEventsGoalsConfigurations.resize(1);
    goals->Init();
    Roll(Sunday + Hour);
    Roll(Sunday + 25 * Hour);
    // On the second day the only goal left is also yesterday's. The draw has to take it again and
    // not search for another without end.
    EXPECT_EQ(ActiveGoal(EventType::Running), GoalType::HitRaccoons);
    missions.InitSpecialEventsGenerator(std::make_shared<SpecialEventsGoalsConfig>(), rewards, 1, 0);
    Roll(Sunday + 9 * MillisForOneDay);
    EXPECT_TRUE(missions.GetActiveSpecialEvents().empty());
}

TEST(MissionTables, ADownloadedGoalIsDrawnWithItsAmountsAndWorlds) {
    SpecialEventsGoalsData names;
    // The table of names turns "Coins" into a goal type. "Unknown" has no entry there, so its row
    // is left out without an error.
    names.goalsDatas.emplace_back().goalName = "Coins";
    names.goalsDatas.back().goalType = GoalType::CollectCoins;
    SpecialEventsGoalsConfig config;
    SpecialEventsGoalsConfigParser::FromJson(Engine::Json::Parse(R"([
        {"g": "Coins", "e": "RUNNING", "we": 5, "w": [2, 4], "go": true, "v": 10, "ea": 20, "m": 30, "h": 40},
        {"g": "Unknown", "e": "SPECIAL", "we": 7}])"),
                                             config, names);
    config.Init();
    const GoalConfig goal = config.GetGoal(config.GetRandomRunningGoalType(GoalType::None, GoalType::None));
    EXPECT_EQ(goal.goalType, GoalType::CollectCoins);
    EXPECT_THAT(goal.availableWorlds, testing::ElementsAre(2, 4));
    // The four amounts belong to difficulties 0 to 3 in the order v, ea, m, h; difficulty 2 gives
    // 10 * 2 + 10 = 30.
    for (int difficulty = 0; difficulty < 4; ++difficulty) EXPECT_EQ(goal.AmountFor(difficulty), 10 * difficulty + 10);
    // An empty list is refused and not taken for a table without goals.
    EXPECT_ANY_THROW(SpecialEventsGoalsConfigParser::FromJson(Engine::Json::Array(), config, names));
}

TEST(MissionTables, RewardsSkipWhatIsUselessAndRefuseDebts) {
    SpecialEventsRewardsConfig config;
    SpecialEventsRewardsConfigParser::FromJson(Engine::Json::Parse(R"([
        {"r": 0, "e": "Easy", "re": {"t": "CURRENCY", "v": "coins", "a": 1}},
        {"r": 1, "e": "Easy", "re": {"t": "OTHER", "v": "coins", "a": 2}},
        {"r": 1, "e": "Easy", "re": {"t": "CURRENCY", "v": "gems", "a": 3}}])"),
                                               config);
    config.Init();
    // The row with an r of 0 and the one of type OTHER are skipped, which leaves the gems.
    EXPECT_EQ(config.items.Count(), 1);
    EXPECT_EQ(config.GetRandomReward(1)->amount, 3);
    // The remaining reward is in "Easy", which is difficulty 1, so difficulty 0 has nothing to
    // give and the result is null.
    EXPECT_FALSE(config.GetRandomReward(0));
    // A negative amount throws where the useless rows above were skipped, since paying it out
    // would take something from the player.
    const auto debt = Engine::Json::Parse(R"({"r": 1, "re": {"t": "CURRENCY", "v": "gems", "a": -5}})");
    EXPECT_ANY_THROW(SpecialEventsRewardsConfigParser::FromJson(debt, config));
}

TEST(Missions, CountOnlyInTheirRunsAndSurviveARestartWithUnreadableGoals) {
    WholeGame phone;
    // Kept outside both sessions, so the second can compare its mission with that of the first.
    GoalType drawn = GoalType::None;
    phone.Play([&](VqGameStateManager& game) {
        SpecialEventsManager& missions = *game.specialEventsManager;
        missions.OnUpdate(true);
        // Before the configuration below arrives and a run is counted, there are no missions.
        EXPECT_EQ(missions.GetNumberOfActiveEvents(), 0);
        missions.UpdateGridConfig(Engine::Json::Parse(R"({"ext": {"gE": {"sETC": true, "rNFSE": 0}}})"));
        game.userManager->GetLocalUser().numberOfAllRuns = 1;
        missions.OnUpdate(true);
        const auto goal = missions.GetCurrentRunningGoal();
        ASSERT_TRUE(goal);
        drawn = goal->goalType;
        missions.TryToUpdateGoal(drawn, 1);
        // Progress made outside a mission's run doesn't count.
        EXPECT_EQ(goal->progress, 0);
        missions.isPlayerInSpecialEventRunner = true;
        // Goes 2 beyond the goal. The goal is then reached, so the next step adds nothing and
        // progress stays at goalNumber + 2.
        missions.TryToUpdateGoal(drawn, goal->goalNumber + 2);
        missions.TryToUpdateGoal(drawn, 1);
        EXPECT_EQ(goal->progress, goal->goalNumber + 2);
        const std::string stored = UserPrefs::GetString(SpecialEventsGoalController::PrefsActiveGoals);
        // The goal is stored as JSON text inside a JSON list, so it has to be quoted once more to
        // be found there.
        EXPECT_NE(stored.find(Engine::QuoteJson(goal->ToString())), std::string::npos);

        // Midnight comes before the player has claimed it, and it leaves with its result. Then the clock was wrong.
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(1));
        missions.OnUpdate(true);
        // While the player is in the run the old goal stays past its end; once the flag is off,
        // the next update replaces it.
        EXPECT_EQ(missions.GetCurrentRunningGoal(), goal);
        missions.isPlayerInSpecialEventRunner = false;
        missions.OnUpdate(true);
        EXPECT_NE(missions.GetCurrentRunningGoal()->goalType, drawn);
        Engine::Clock::ShiftDate(Engine::TimeSpan::FromDays(-1));
        missions.OnUpdate(true);
        // The list can be read, but its one entry is cut JSON. The next start has to report that
        // once and still bring the mission back with its goal.
        UserPrefs::SetString(SpecialEventsGoalController::PrefsActiveGoals, R"(["{broken"])");
        UserPrefs::Save();
    });
    phone.expectedErrors = 1;
    phone.Play([&](VqGameStateManager& game) {
        const SpecialEventsManager& missions = *game.specialEventsManager;
        ASSERT_TRUE(missions.GetCurrentRunningGoal());
        EXPECT_EQ(missions.GetCurrentRunningGoal()->goalType, drawn);
        // The icon comes from the game's tables, so this shows that a mission loaded from storage
        // was joined with them again.
        EXPECT_TRUE(missions.GetActiveSpecialEvents()[0]->goalData.eventIcon);
    });
}

TEST(Missions, EndOnceTheHeroIsFreeHoweverHisRideEnded) {
    PlayedRun::Play([](PlayedRun& run) {
        // Ends the ordinary run, so that the runs below start as mission runs.
        run.Game().Of<RunnerState>().TryToEndRun();
        SpecialEventsManager& missions = *run.Game().specialEventsManager;
        missions.UpdateGridConfig(Engine::Json::Parse(R"({"ext": {"gE": {"sETC": true, "rNFSE": 0}}})"));
        missions.OnUpdate(true);
        const auto goal = missions.GetCurrentRunningGoal();
        ASSERT_TRUE(goal);
        // One step is enough to fulfil the mission.
        goal->goalNumber = 1;
        // Turns the active goal into another type and starts a new run for it. The flag is set
        // before the restart, so that the run counts for the mission from its beginning. A failed
        // ASSERT_TRUE leaves just this lambda, and the test goes on.
        const auto reach = [&](GoalType type) {
            goal->goalType = type;
            goal->progress = 0;
            missions.isPlayerInSpecialEventRunner = true;
            ASSERT_TRUE(run.Restart());
        };
        reach(GoalType::CrossRope);
        run.Hero().StartSliding(60, 0, 1);
        run.Frames(30);
        run.Hero().HandleUpAction(); // he leaps off the rope
        run.Frames(5);
        run.Hero().StopSliding();
        // Leaping off and then stopping the slide are two ends of one ride, and the mission still
        // has to finish.
        EXPECT_TRUE(run.UntilState("GameOver", 10));

        reach(GoalType::CollectCoins);
        run.Controller().pickUpsController->PickupBoost(BoostType::Power);
        run.Frames(60);
        // Fulfils the goal directly while the superpower is still active.
        missions.TryToUpdateGoal(GoalType::CollectCoins, 1);
        run.Frames(30);
        EXPECT_TRUE(run.Controller().runnerUiController->specialEventGameOverSequence->Playing())
            << "only a mission for superpowers waits for one to end";
        // The end is already playing, so neither the swipe nor the kite may take effect, and the
        // hero stays in lane 1.
        run.Controller().runnerInputController->SwipeRight(true);
        run.Hero().StartKiting(2, 0.5f);
        run.Frames(20);
        EXPECT_EQ(run.Hero().currentLane, 1) << "who cheers can't be steered";
        EXPECT_FALSE(run.Controller().interludes->kite.IsOn());
        EXPECT_TRUE(run.UntilState("GameOver", 15));
    });
}

TEST(Missions, ComeAgainAfterTheClockWasOnceAYearAhead) {
    WholeGame phone;
    // The stored number is there before the game starts, so missions can come without a run being
    // played first.
    phone.beforeStart = [] { Preferences::SetInt("LocalState.nORs", 2); };
    // The two sessions share one phone, so the second, without a shift, finds what the first
    // stored 400 days ahead.
    for (const int daysAhead : {400, 0})
        phone.Play([&](VqGameStateManager& game) {
            SpecialEventsManager& missions = *game.specialEventsManager;
            Clock::ShiftDate(TimeSpan::FromDays(daysAhead));
            missions.OnUpdate(true);
            ASSERT_TRUE(missions.GetCurrentRunningGoal());
            // A mission left with its far end would show about 400 days here.
            EXPECT_LT(missions.GetEarliestSpecialEventEndTime().TotalDays(), 1);
        });
}

TEST(Missions, WhatCantBeFulfilledLeavesWithItsEventOrWhileItWaits) {
    WholeGame phone;
    phone.beforeStart = [] { Preferences::SetInt("LocalState.nORs", 2); };
    phone.Play([&](VqGameStateManager& game) {
        SpecialEventsManager& missions = *game.specialEventsManager;
        // Makes a mission of five hours that begins after the delay: -1 has just begun, while Hour
        // still has to wait.
        const auto draw = [&](EventType type, GoalType goalType, int64_t delay) {
            auto mission = std::make_shared<SpecialEventState>();
            mission->eventType = type;
            mission->goalType = goalType;
            mission->goalObjective = 4;
            mission->eventStart = MissionTime::Now() + delay;
            mission->eventEnd = mission->eventStart + 5 * Hour;
            return mission;
        };
        missions.OnUpdate(true);
        // Frees the place for the mission that is forced in next.
        missions.ForceDestroyEvent(missions.GetCurrentRunningGoal()->goalType);
        missions.ForceActivateEvent(draw(EventType::Running, GoalType::CollectTokens, -1)); // no event runs
        EXPECT_FALSE(missions.GetCurrentRunningGoal());

        Model::BuilderState built; // up to the last island
        built.FromBEJson(Json::Parse(R"({"cWI": 99, "cWS": 1, "bD": true, "cALs": [3, 3, 3, 3]})"));
        game.builderManager->StateLogic().RestoreState(built);
        // Hub missions don't come on every weekday, so there may be none to remove.
        if (const auto goal = missions.GetCurrentNonRunningGoal()) missions.ForceDestroyEvent(goal->goalType);
        // Held here, so that it can be looked for after the update.
        const auto waiting = draw(EventType::NonRunning, GoalType::UpgradeAttractions, Hour);
        missions.ForceActivateEvent(draw(EventType::NonRunning, GoalType::UpgradeAttractions, -1));
        missions.CacheNewEvent(waiting);
        missions.OnUpdate(true);
        // With nothing left to upgrade, the waiting mission is thrown out, while the one already
        // active stays until its own end.
        EXPECT_FALSE(missions.GetCachedSpecialEvents().Contains(waiting));
        ASSERT_TRUE(missions.GetCurrentNonRunningGoal());
        EXPECT_EQ(missions.GetCurrentNonRunningGoal()->goalType, GoalType::UpgradeAttractions);
    });
}

TEST(Missions, OneForTokensCantBePlayedWhileItsEventLacksItsArt) {
    WholeGame phone;
    phone.beforeStart = [] { Preferences::SetInt("LocalState.nORs", 2); };
    phone.Play([&](VqGameStateManager& game) {
        SpecialEventsManager& missions = *game.specialEventsManager;
        missions.OnUpdate(true);
        game.Open<EventsState>();
        WholeGame::Frames(3);
        // Changes the goal in place, so that Go meets a token mission without a token event ready
        // to be shown.
        missions.GetCurrentRunningGoal()->goalType = GoalType::CollectTokens;
        game.FireAction(GameAction::Go);
        // The flag has to stay off, or the next ordinary run would count as a mission.
        EXPECT_FALSE(missions.isPlayerInSpecialEventRunner);
        EXPECT_EQ(game.CurrentState(), game.Find<NoConnectionState>());
    });
}

TEST(Missions, OnlyAWatchedVideoOpensALockedOneAndAClaimIsCountedInItsSave) {
    WholeGame phone;
    phone.beforeStart = [] { Preferences::SetInt("LocalState.nORs", 2); };
    // Makes the simulated phone answer each call to show a video with the message that one has
    // loaded.
    phone.device = Json::Parse(
        R"({"events": [{"on": "getAdManager.showRewardedAd", "event": "send", "method": "_OnRewardedAdLoaded"}]})");
    phone.Play([&](VqGameStateManager& game) {
        SpecialEventsManager& missions = *game.specialEventsManager;
        missions.OnUpdate(true);
        const auto goal = missions.GetCurrentRunningGoal();
        ASSERT_TRUE(goal);
        const auto& all = missions.GetActiveSpecialEvents();
        // The lock is on the mission and not on its goal, so the mission is looked up by the goal
        // type they share.
        const auto mission = *std::ranges::find(all, goal->goalType, &SpecialEventState::goalType);
        mission->locked = true;
        game.Open<EventsState>();
        WholeGame::Frames(3);
        // A video closed without a reward comes first and must leave the lock on; the second one
        // opens it.
        for (const bool rewarded : {false, true}) {
            game.FireAction(GameAction::WatchVideo);
            WholeGame::Frames(3);
            EXPECT_EQ(game.CurrentState(), game.Find<VideoState>());
            if (rewarded) { // its time for that runs out while the video plays
                // From here on the mission is within the time before midnight in which extra
                // missions are taken away, yet it has to wait for the video's result.
                mission->eventEnd = MissionTime::Now() + MissionTime::MillisToMidnightForExtraEvents;
                WholeGame::Frames(90);
            }
            WholeGame::Phone().Happen(Json::Object({{"event", "videoClosed"}, {"reward", rewarded}}));
            WholeGame::Until([&] { return game.IsCurrent<EventsState>(); });
            EXPECT_EQ(mission->locked, !rewarded);
        }

        goal->progress = goal->goalNumber;
        game.FireAction(GameAction::Claim, goal);
        Preferences::Reload(); // what a kill leaves
        // The count has to be in the same save as the claim; were it written later, the reload
        // would have lost it.
        EXPECT_EQ(UserPrefs::GetInt("LocalState.nOSEs"), 1);
    });
}

TEST(Missions, RemindOfTheNextFiveAndKeepATokenGoalThroughItsRun) {
    WholeGame phone;
    phone.beforeStart = [] { Preferences::SetInt("LocalState.nORs", 2); };
    phone.Play([&](VqGameStateManager& game) {
        SpecialEventsManager& missions = *game.specialEventsManager;
        EXPECT_EQ(missions.specialEventsRewardsData->GetRewardTypeForIndex("gems"), RewardType::Gems);
        // An unknown name gives None and no error.
        EXPECT_EQ(missions.specialEventsEventData->GetEventTypeForIndex("unheard of"), EventType::None);

        ASSERT_FALSE(missions.IsTherePendingEvent());
        // Day -1 began 23 hours ago and is over after one hour, so seven of the eight missions are
        // still to come, two more than are announced.
        for (int day = -1; day < 7; ++day) {
            auto mission = std::make_shared<SpecialEventState>();
            // One mission has a goal of its own, by which its reminder can be recognised below.
            mission->goalType = day == 1 ? GoalType::BoostRaccoonBoxes : GoalType::CollectCoins;
            mission->eventStart = MissionTime::Now() + day * MillisForOneDay + Hour;
            mission->eventEnd = mission->eventStart + Hour;
            missions.CacheNewEvent(mission);
        }
        List<Reminder> reminders;
        missions.OnNotificationSchedule(reminders);
        ASSERT_EQ(reminders.Count(), 5);
        EXPECT_EQ(reminders[0].text, "A new mission is waiting for you.");
        // The mission of day 0 starts in an hour and is the first to be announced; the one that
        // has passed gets no reminder.
        EXPECT_NEAR((reminders[0].fireTime - Clock::LocalNow()).TotalSeconds(), 3600, 1);
        EXPECT_EQ(reminders[1].id, "BoostRaccoonBoxes");
        EXPECT_LT(reminders[1].priority, reminders[0].priority);
        // A reminder ends with its mission, one hour after it begins.
        EXPECT_NEAR((reminders[1].end - reminders[1].fireTime).TotalSeconds(), 3600, 1);
        missions.UpdateGridConfig(Json::Parse(R"({"ext": {"gE": {"abSE": true}}})"));
        missions.OnNotificationSchedule(reminders);
        // The list still holds the five from before, so the same count means that nothing was
        // added.
        EXPECT_EQ(reminders.Count(), 5) << "nobody is called to missions that are hidden";
        // Gives the game its own configuration back, since hidden missions would send no reminders
        // at the pause.
        missions.UpdateGridConfig(game.gridManager->JsonData());
        // Forgets earlier calls, so that what is found below was sent by this pause.
        WholeGame::Phone().ForgetNoted();
        Frame::PauseApp(true);
        EXPECT_TRUE(std::ranges::any_of(WholeGame::Phone().Noted("setReminder"), [](const Engine::Json& call) {
            return call["arguments"][0].AsText() == "BoostRaccoonBoxes";
        }));
        Frame::PauseApp(false);

        // The token event ends between Go and the run.
        missions.OnUpdate(true);
        const auto goal = missions.GetCurrentRunningGoal();
        ASSERT_TRUE(goal);
        // Mission and goal are matched by type, so both have to change together.
        for (const auto& mission : missions.GetActiveSpecialEvents())
            if (mission->goalType == goal->goalType) mission->goalType = GoalType::CollectTokens;
        goal->goalType = GoalType::CollectTokens;
        missions.isPlayerInSpecialEventRunner = true;
        VqEventBus::SeasonalTokenEventChanged();
        // The change of the token event arrives during the run and must not take the goal from
        // under the player; the update after the run does.
        EXPECT_EQ(missions.GetCurrentRunningGoal(), goal);
        missions.isPlayerInSpecialEventRunner = false;
        missions.OnUpdate(true);
        EXPECT_NE(missions.GetCurrentRunningGoal(), goal);
    });
}

}

}
