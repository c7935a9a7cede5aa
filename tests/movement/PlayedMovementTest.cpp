#include "engine/input/Input.h"
#include "support/PlayedRun.h"

// What only the real frame and the real clips can show.

namespace Brenvik::Velmora {
namespace {

using namespace Engine;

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
        EXPECT_TRUE(run.Until([&] { return !hero.inSnowball; }));

        run.Controller().StartSuperpower();
        EXPECT_TRUE(run.Until([&] { return hero.superPowerTime < 0; }, 20));
    });
}

}
}
