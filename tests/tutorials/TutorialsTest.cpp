/*
 * Plays the tutorials in the real game and checks what a player would notice and what analytics
 * hears. The home test sets the stored progress and looks at which stage is shown and where the
 * hand points. The first-run tests share `PlayFirstRun`, which walks through the lessons in order
 * and leaves it to each test how the player behaves: late, early, or pausing. The last test
 * repeats a run and expects the boss ship to be there.
 */
#include "animation/GameTime.h"
#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeTutorialController.h"
#include "hub/home/HomeUIController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/states/RunnerState.h"
#include "support/Finger.h"
#include "support/PlayedRun.h"
#include "tutorials/TutorialHelper.h"
#include "user/UserManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {
namespace {

using Engine::Key;
using Game = VqGameStateManager;
using Steps = std::vector<std::string>;

/// "show run-up" for each step that analytics heard of since the last call.
Steps ReportedSteps() {
    // Taking the events empties the phone's list, including events of other kinds, so a call whose
    // result is ignored serves to forget what came before.
    Steps steps;
    for (const Engine::Json& event : WholeGame::TakeEvents())
        if (event["gid"].AsText() == "tutorials") steps.push_back(event["p1"].AsText() + " " + event["p5"].AsText());
    return steps;
}

std::string HandTarget() { return TutorialHelper::ShownTarget() ? TutorialHelper::ShownTarget()->Name() : ""; }

// Home

struct HomeCase {
    int64_t mask;
    TutorialStage stage;
    std::string target;
};

// The mask has to be in place before `Init`, and home is opened anew after it. The 180 frames are
// three seconds of play, in which the hand can appear.
void CheckHome(Game& game, const HomeCase& row) {
    SCOPED_TRACE(row.mask);
    game.userManager->GetLocalUser().tutorialState = row.mask;
    game.tutorialManager->Init();
    game.CloseAllAndOpen<HomeState>();
    WholeGame::Frames(180);
    const auto& screen = dynamic_cast<HomeUIController&>(*game.Find<HomeState>()->uiController);
    EXPECT_EQ(screen.tutorialController->GetTutorialStage(), row.stage);
    EXPECT_EQ(HandTarget(), row.target);
}

TEST(HomeTutorial, TheFirstStageThatIsDueGetsTheHand) {
    using enum TutorialStage;
    WholeGame phone;
    phone.beforeStart = [] { // for the first upgrade
        UserPrefs::SetString("UserState.CurrencyState", R"({"accounts": [{"id": "coins", "balance": 100}]})");
    };
    phone.Play([](Game& game) {
        // The same mask comes again below with another result: before the skin part is unlocked
        // nothing is due, afterwards the character selection is.
        CheckHome(game, {0b1111111, None, ""});
        game.characterManager->UnlockSkinPart("Kasimo1", SkinPartType::FaceAddon, "test");
        for (const HomeCase& row : {HomeCase{0b1, RunningTutorial, "Play"},
                                    {0b11, BoxesIntroTutorial, "Boxes"},
                                    {0b11111, BoxesIntroTutorial, "Boxes"},
                                    {0b111111, BuilderTutorial, "Build"},
                                    {0b1111111, HUBToCharacterSelection, "Heroes"},
                                    {0b111111111, None, ""}})
            CheckHome(game, row);
    });

    // The second start finds the data of the first, as it is the same phone. `Play` uses
    // `beforeStart` up, so it is set again.
    phone.beforeStart = [] {
        UserPrefs::SetString("Builder.State", R"({"CurrentWorldIndex": 1, "CurrentWorldState": 0})");
        UserPrefs::SetInt("LocalState.nORs", 9); // enough for missions
    };
    phone.Play([](Game& game) {
        // The stage for missions needs an active event, so the first row must wait for one.
        WholeGame::Until([&] { return game.specialEventsManager->GetNumberOfActiveEvents() > 0; });
        CheckHome(game, {0b111111111, SpecialEventOpeningTutorial, "Missions"});
        // The hand is on the same button in this row and the next, so only the stage tells them
        // apart. The next mask lacks bit 9, and that makes the world unlock due.
        CheckHome(game, {0b11111111111, None, "Build"});
        CheckHome(game, {0b10111111111, BuilderWorldUnlockTutorial, "Build"});
        // Drops the steps reported so far, so the check below sees only what the tap brings.
        ReportedSteps();
        Finger::Tap("Build");
        WholeGame::Until([&] { return game.tutorialManager->IsBuilderWorldUnlockTutorialDone(); });
        EXPECT_EQ(ReportedSteps(), (Steps{"complete builder-world-unlock", "finished builder-world-unlock"}));
    });
}

// The first run

struct Lesson {
    Key key;
    MoveActions move;
    std::string id;
};

// In the order in which the run teaches them. Up, right and left come twice, with ids of their own
// for the second time.
const Lesson Lessons[]{{Key::Up, MoveActions::Up, "run-up"},          {Key::Down, MoveActions::Down, "run-down"},
                       {Key::Right, MoveActions::Right, "run-right"}, {Key::Left, MoveActions::Left, "run-left"},
                       {Key::Up, MoveActions::Up, "run-up-2"},        {Key::Right, MoveActions::Right, "run-right-2"},
                       {Key::Left, MoveActions::Left, "run-left-2"}};

CharacterPathKinematics& Hero(Game& game) { return *game.Of<RunnerState>().runnerController->characterPathKinematics; }

/// Plays a newcomer's first run, in which `learn` makes each move and answers what analytics must have heard of it.
void PlayFirstRun(const std::function<Steps(Game&, const Lesson&)>& learn) {
    // The game is told to keep its tutorials, and the hero can crash here, unlike in a
    // `PlayedRun`.
    WholeGame phone;
    phone.wanted.tutorials = true;
    phone.Play([&](Game& game) {
        WholeGame::Until([] { return HandTarget() == "Play"; });
        Finger::Tap("Play");
        WholeGame::Until([&] { return game.CurrentState()->Tag() == "Runner"; });
        EXPECT_LT(Engine::Clock::SinceStart(), 15); // on the game's fixed steps
        EXPECT_EQ(ReportedSteps(), (Steps{"show run-intro", "complete run-intro"}));
        game.bqTracker->SetCustomAddEventHandler(nullptr); // a run holds its events back until it ends

        for (const Lesson& lesson : Lessons) {
            SCOPED_TRACE(lesson.id);
            EXPECT_FALSE(game.tutorialManager->IsRunningTutorialDone());
            // Kept in a variable because `learn` plays the game: it must be finished before the
            // events are taken, and the order of arguments in one call isn't fixed.
            const Steps expected = learn(game, lesson);
            // A failure leaves this function and so ends the play, since the later lessons build
            // on this one.
            ASSERT_EQ(ReportedSteps(), expected);
        }
        const RunnerStateData& record = *game.Of<RunnerState>().runnerController->runnerStateData;
        // A crash ends the wait too, so it shows up at once and not after a minute of waiting.
        WholeGame::Until([&] { return !record.isRunnerTutorialActive || Hero(game).crashed; });
        EXPECT_FALSE(Hero(game).crashed);
        EXPECT_EQ(record.RaccoonsCollectedAndCredited(), 3);
        EXPECT_EQ(ReportedSteps(), (Steps{"precomplete run-raccoon-hit", "finished run-raccoon-hit"}));
        EXPECT_TRUE(game.tutorialManager->IsRunningTutorialDone());
        // Moves both ways after the lessons show that the limit on moves doesn't come back.
        Finger::Press(Key::Left);
        Finger::Press(Key::Right);
        EXPECT_EQ(Hero(game).currentInputFilter, MoveActions::All);
    });
}

TEST(FirstRun, WaitsForAPlayerWhoWaitsAndRefusesOtherMoves) {
    PlayFirstRun([](Game& game, const Lesson& lesson) {
        // The game freezes by itself when the player does nothing. Each wrong key then gets 30
        // frames, so the hero must stay in place for 90 frames, a second and a half, before the
        // right key.
        WholeGame::Until([] { return GameTime::paused; });
        const Engine::Vector3 place = Hero(game).worldSpacePosition;
        for (const Key wrong : {Key::Up, Key::Down, Key::Left, Key::Right})
            if (wrong != lesson.key) Finger::Press(wrong);
        EXPECT_EQ(Hero(game).worldSpacePosition, place);
        Finger::Press(lesson.key);
        return Steps{"show " + lesson.id, "complete " + lesson.id};
    });
}

TEST(FirstRun, NeverStopsAPlayerWhoIsEarly) {
    PlayFirstRun([](Game& game, const Lesson& lesson) {
        // Waits for the moment the lesson lets its move through, which comes before the freeze. A
        // move made then is reported as "precomplete" alone, without a "show".
        WholeGame::Until([&] { return Hero(game).currentInputFilter == lesson.move; });
        Finger::Press(lesson.key);
        return Steps{"precomplete " + lesson.id};
    });
}

TEST(FirstRun, StaysFrozenThroughAPause) {
    PlayFirstRun([](Game& game, const Lesson& lesson) {
        WholeGame::Until([] { return GameTime::paused; });
        const Engine::Vector3 place = Hero(game).worldSpacePosition;
        Finger::Press(Key::Escape);
        // The lesson's words are gone during the pause and return after the second Escape. The 30
        // frames after that would show the hero moving if leaving the pause had also ended the
        // freeze.
        EXPECT_FALSE(Finger::Find("Words"));
        Finger::Press(Key::Escape);
        WholeGame::Until([] { return Finger::Find("Words") != nullptr; });
        WholeGame::Frames(30);
        EXPECT_EQ(Hero(game).worldSpacePosition, place);
        Finger::Press(lesson.key);
        return Steps{"show " + lesson.id, "complete " + lesson.id};
    });
}

TEST(FirstRun, HasItsBossAgainWhenItIsRepeated) {
    WholeGame phone;
    phone.wanted.tutorials = true;
    phone.Play([](Game& game) {
        WholeGame::Until([] { return HandTarget() == "Play"; });
        Finger::Tap("Play");
        WholeGame::Until([&] { return game.CurrentState()->Tag() == "Runner"; });
        // `PlayedRun` looks the game up through `Main`, so it also works on the game that
        // `WholeGame` has started. `Restart` waits for the landing and keeps the hero from
        // crashing, so the 300 frames pass without an end to the run.
        PlayedRun run;
        ASSERT_TRUE(run.Restart());
        run.Frames(300);
        run.Controller().bossFightController->PlayIntroSpawnAnimation(); // as the lesson does
        const auto& ship = game.bossCharacterManager->bossShipController;
        ASSERT_TRUE(ship);
        EXPECT_TRUE(ship->ActiveAndEnabled());
    });
}

}
}
