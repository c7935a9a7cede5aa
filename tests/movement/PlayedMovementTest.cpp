#include "animation/GameTime.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/input/Input.h"
#include "kinds/BoostType.h"
#include "run/controller/PickUpsController.h"
#include "run/interludes/Interludes.h"
#include "run/track/RunConfiguration.h"
#include "support/PlayedRun.h"

// What only the real frame and the real clips can show.

namespace Brenvik::Velmora {

class RunnerState;
namespace {

using namespace Engine;

void GoOnAfterTheCrash(PlayedRun& run) {
    ASSERT_TRUE(run.UntilState("SaveMe"));
    const auto entry = std::make_shared<RunnerEntryData>(RunnerEntryData{.afterCrash = true});
    ASSERT_TRUE(run.Game().Open<RunnerState>(entry));
}

void ACrashUnderTheKiteEndsTheFlightAndComesOnce(PlayedRun& run) {
    CharacterPathKinematics& hero = run.Hero();
    hero.godMode = false;
    hero.StartKiting(2, 0.5f);
    run.Frames(5);
    hero.DefeatCharacter(nullptr);
    hero.FallDown(CrashMode::FallWater);
    EXPECT_NE(hero.currentCrashMode, CrashMode::FallWater);
    GoOnAfterTheCrash(run);
    hero.godMode = true;
    EXPECT_EQ(hero.currentRunnerState, Runner::RunnerState::Running);
}

void ACrashEndsTheSnowball(PlayedRun& run) {
    CharacterPathKinematics& hero = run.Hero();
    ASSERT_TRUE(run.Until([&] { return !run.Controller().interludes->revival.IsOn(); }));
    hero.godMode = false;
    hero.StartSnowball(2);
    run.Frames(90);
    hero.FallDown(CrashMode::FallWater);
    GoOnAfterTheCrash(run);
    hero.godMode = true;
    EXPECT_TRUE(run.Until([&] { return !run.Controller().interludes->revival.IsOn(); }));
    EXPECT_FALSE(hero.runnerController->interludes->snowball.IsOn() || hero.pickUpsController->boostsPaused);
}

void AFallGoesOnFromTheNextRoofAndAKiteEndsOnTheStreet(PlayedRun& run) {
    CharacterPathKinematics& hero = run.Hero();
    run.Controller().runConfiguration->SetChance(LevelBlockType::Special, 101, false);
    Clock::UseFixedSteps(GameTime::LongestStep, Clock::UtcNow());
    hero.StartSnowball(1000);
    ASSERT_TRUE(run.Until([&] { return hero.transitionUpTime > 1; }, 120));
    run.Controller().interludes->superpower.Begin();
    ASSERT_TRUE(run.Until([&] { return hero.rooftopHeight > 0; }, 5));
    EXPECT_FALSE(hero.runnerController->interludes->snowball.IsOn() || hero.pickUpsController->boostsPaused);

    const auto isOverAGap = [&] { return !hero.isOnGround && hero.groundWorldSpacePosition.y < 1; };
    ASSERT_TRUE(run.Until(isOverAGap));
    hero.godMode = false;
    ASSERT_TRUE(run.Until([&] { return hero.fallenDown; }, 1));
    GoOnAfterTheCrash(run);
    EXPECT_FALSE(hero.isKiting) << "there is a roof to go on from";
    ASSERT_TRUE(run.Until([&] { return !run.Controller().interludes->revival.IsOn(); }));
    EXPECT_NEAR(hero.worldSpacePosition.y, hero.rooftopHeight, 0.1f);

    hero.godMode = true;
    hero.OnSaveMeWithKite(hero.worldSpacePosition);
    ASSERT_TRUE(run.Until([&] { return hero.rooftopHeight == 0; }, 30));
    run.Frames(5);
    EXPECT_EQ(hero.worldSpacePosition.y, 0);
    EXPECT_FALSE(hero.isKiting || hero.increasedSpeed);
    EXPECT_EQ(hero.currentRunnerState, Runner::RunnerState::Running);
}

void AShieldSavesOnASlowPhoneToo(PlayedRun& run) {
    CharacterPathKinematics& hero = run.Hero();
    Clock::UseFixedSteps(GameTime::LongestStep, Clock::UtcNow());
    hero.godMode = false;
    int shields = 0;
    for (int frame = 0; frame < 400 && !hero.crashed; ++frame) {
        if (!hero.pickUpsController->shieldInProgress) {
            ++shields;
            hero.pickUpsController->PickupBoost(BoostType::Shield);
        }
        run.Frames(1);
    }
    EXPECT_FALSE(hero.crashed);
    EXPECT_GT(shields, 3);
}

TEST(PlayedMovement, ASwipeMovesTheHeroInItsFrameAndClipsEndWhatTheyBegin) {
    PlayedRun::Play([](PlayedRun& run) {
        CharacterPathKinematics& hero = run.Hero();
        ASSERT_TRUE(run.Until([&] { return hero.currentInputFilter == MoveActions::All; }));
        Input::SendTouch(0, Touch::Phase::Began, {20, 80});
        run.Frames(1);
        Input::SendTouch(0, Touch::Phase::Ended, {70, 80});
        run.Frames(1);
        EXPECT_GT(hero.worldSpacePosition.x, 0);

        hero.QueueMoveAction(MoveActions::Down, true);
        EXPECT_TRUE(run.Until([&] { return hero.isDucking; }, 1));
        EXPECT_TRUE(run.Until([&] { return !hero.isDucking; }, 2));

        hero.StartKiting(2, 0.5f);
        EXPECT_TRUE(run.Until([&] { return hero.worldSpacePosition.y > 9; }));
        hero.StopKiting();
        EXPECT_TRUE(run.Until([&] { return hero.currentRunnerState == Runner::RunnerState::Running; }));

        hero.StartSnowball(1);
        EXPECT_TRUE(run.Until([&] { return !hero.runnerController->interludes->snowball.IsOn(); }));

        run.Controller().interludes->superpower.Begin();
        hero.mainCharacterAnimationController->SetAnimationAction(MainCharacterAnimationController::Action::Boost);
        EXPECT_TRUE(run.Until([&] { return !run.Controller().interludes->superpower.IsOn(); }, 20));

        ACrashUnderTheKiteEndsTheFlightAndComesOnce(run);
        ACrashEndsTheSnowball(run);
        AFallGoesOnFromTheNextRoofAndAKiteEndsOnTheStreet(run);
        ASSERT_TRUE(run.Restart());
        AShieldSavesOnASlowPhoneToo(run);
    });
}

}
}
