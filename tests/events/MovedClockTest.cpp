/*
 * Moves the clock of a running or a closed game and checks that score, pass, tokens, mission, box
 * and the waits for gift and video come through the return. One set of six weekly events is built
 * at the first start and delivered again by every Notice, so that only the clock changes.
 * EarnInTheFirstWeek has to come first, since it makes the 1500 points and notes the mission that
 * ExpectAllKept compares with. The manager pointers belong to the game of the current Play, while
 * phone, events and mission outlive it.
 */
#include "SampleEvents.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "support/WholeGame.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

/// Six weeks with an event of each kind in each, and a player who has earned and paid something in the first.
class MovedClock : public testing::Test {
protected:
    MovedClock() {
        phone.beforeStart = [] { Preferences::SetInt("LocalState.nORs", 2); };
    }

    // The pointers are set again at each start, so use them only within the test function. The
    // events are built at the first start alone: their times count from the clock, and building
    // them on another date would move the first week along with it.
    void Play(const std::function<void()>& test) {
        phone.Play([&](VqGameStateManager& states) {
            game = &states;
            missions = &*states.specialEventsManager;
            score = &states.liveOpsManager->GetScoreEventManager();
            tokens = &states.liveOpsManager->GetSeasonalTokenEventManager();
            if (!events.Exists()) events = SixWeeks();
            test();
        });
    }
    static Json SixWeeks() {
        Json scoreEvents = Json::Array(), tokenEvents = Json::Array();
        for (int week = 0; week < 6; ++week) {
            // The weeks join without a gap. Week 0 lasts from -1 to 167 hours and week 1 from 167
            // to 335, so a shift of exactly 7 days, 168 hours, already lies in week 1. The last
            // one ends at hour 1007, just short of 42 days.
            const int64_t start = InHours(week * 7 * 24 - 1), end = InHours((week + 1) * 7 * 24 - 1);
            scoreEvents.Add(SampleEvent("s" + std::to_string(week)).Set("sT", start).Set("eT", end));
            tokenEvents.Add(LeafEvent("t" + std::to_string(week)).Set("sT", start).Set("eT", end));
        }
        return Json::Object({{"ext", Json::Object({{"scEs", scoreEvents}, {"tEs", tokenEvents}})}});
    }
    /// What a fresh configuration and some frames do.
    void Notice() {
        game->liveOpsManager->UpdateGridConfig(events);
        WholeGame::Frames(2);
        missions->OnUpdate(true);
    }
    void Earn(int amount) {
        // After a long jump there may be no event and no goal, hence the checks.
        if (score->Configuration()) score->AddScoreToProgress(amount);
        if (tokens->Enabled())
            game->currencyManager->GotFreeCurrency("seasonal-tokens", amount, "test", "", true, true);
        if (const auto goal = missions->GetCurrentRunningGoal()) goal->progress = 1;
        missions->SaveToPrefs(true);
    }
    // Called while the clock is ahead. ExpectAllKept then wants a wait of at most 24 hours and an
    // available video, however far ahead this was.
    void TakeAGiftAndWatchAVideo() {
        game->zavavoManager->ResetDailyReward();
        game->videoClipManager->RewardVideoCompleted(RewardedVideoType::SaveMe);
    }
    void EarnInTheFirstWeek() {
        Notice();
        WholeGame::Until([&] { return score->IsActive() && tokens->Enabled(); });
        Earn(1500);
        score->BuyBattlePass();
        game->currencyManager->GotFreeCurrency("raccoons-box", 1, "test", "", true, true);
        game->boxesManager->StartOpeningRaccoonBox(false);
        mission = missions->GetCurrentRunningGoal()->goalType;
    }
    void ExpectAllKept() {
        Notice();
        EXPECT_EQ(score->ConfigurationId(), "s0");
        EXPECT_EQ(score->GetCumulativeScore(), 1500);
        EXPECT_TRUE(score->HasPurchasedPass());
        EXPECT_TRUE(tokens->Enabled());
        EXPECT_EQ(game->currencyManager->SeasonalTokensBalance(), 1500);
        const auto goal = missions->GetCurrentRunningGoal();
        // A fatal assertion leaves only this function, so the caller has to ask HasFailure itself.
        ASSERT_TRUE(goal);
        EXPECT_EQ(goal->goalType, mission);
        EXPECT_EQ(goal->progress, 1);
        EXPECT_EQ(game->currencyManager->RaccoonsBoxBalance(), 1);
        EXPECT_LE(game->boxesManager->GetRaccoonBoxTimeLeft().TotalHours(), 24);
        EXPECT_LE(game->zavavoManager->TimeTillReward().TotalHours(), 24);
        EXPECT_TRUE(game->videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::ContinueRun, false));
    }

    WholeGame phone;
    VqGameStateManager* game = nullptr;
    SpecialEventsManager* missions = nullptr;
    ScoreEventManager* score = nullptr;
    SeasonalTokenEventManager* tokens = nullptr;
    Json events;
    GoalType mission = GoalType::None;
};

TEST_F(MovedClock, AHundredTripsThroughTimeCostNothing) {
    Play([&] {
        EarnInTheFirstWeek();
        // 25 distances, two second steps and two ways to play make the hundred trips.
        for (const double days : {0.1,  0.6,  1.0,  2.0,  5.0,   6.0,    7.0,  8.0,  13.0, 14.0, 15.0,  20.0,  22.0,
                                  30.0, 36.0, 41.0, 60.0, 365.0, 3650.0, -0.6, -1.0, -6.0, -8.0, -60.0, -400.0})
            for (const double further : {0.0, 7.0})
                for (const bool plays : {false, true}) {
                    SCOPED_TRACE(testing::Message() << days << " days, then " << further << (plays ? ", playing" : ""));
                    double ahead = 0;
                    for (const double step : {days, further}) {
                        Clock::ShiftDate(TimeSpan::FromDays(step));
                        Notice();
                        ahead += step;
                        // Playing waits until the first week is over, since Earn(10) within it
                        // would turn the 1500 into 1510. With 1.0 and 7.0 days the first step
                        // earns nothing and the second, at 8, does. Trips that begin with a step
                        // back stay below 7.
                        if (!plays || ahead < 7) continue;
                        Earn(10);
                        TakeAGiftAndWatchAVideo();
                    }
                    Clock::ShiftDate(TimeSpan::FromDays(-days - further));
                    ExpectAllKept();
                    // The trips share one game and its progress, so a loss would show up again in
                    // the later ones.
                    if (HasFailure()) return;
                }
    });
}

TEST_F(MovedClock, NorDoesAnAppThatIsClosedInBetween) {
    const std::string today = phone.date;
    Play([&] { EarnInTheFirstWeek(); });
    for (const char* date : {"2026-01-09 12:00:00", "2026-01-20 12:00:00"}) {
        // Both dates have to lie after the first week, or Earn(10) would add to the 1500. Each
        // Play is a new start, so the progress must come back from what the phone has stored.
        phone.date = date;
        Play([&] {
            Notice();
            Earn(10);
        });
        phone.date = today;
        Play([&] { ExpectAllKept(); });
    }
}

}
}
