/*
 * Puts a stage with an unknown deck at the front of the main world and starts a run, which must
 * log errors but never enter the runner.
 */
#include "support/WholeGame.h"

#include "hub/home/HomeState.h"
#include "run/record/RunnerManager.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

using namespace Brenvik::Velmora;

TEST(BrokenStage, IsLoggedOnceAndDoesNotEndTheProgram) {
    WholeGame phone;
    phone.expectedErrors = 2; // the engine's line, and the game's about it
    // Declared outside the lambda, because the world keeps a pointer to it.
    StageData broken;
    phone.Play([&](VqGameStateManager& game) {
        auto& stages = game.runnerManager->GetActiveUniverse().mainWorld->stages;
        broken.layout = stages[0]->layout;
        broken.layout.decks = {"misspelt"};
        stages[0] = &broken;
        WholeGame::Until([&] { return game.IsCurrent<HomeState>(); });
        // Go is tried anew each frame until it is accepted, at most 600 times.
        for (int frame = 0; frame < 600 && !game.FireAction(GameAction::Go); ++frame) WholeGame::Frames(1);
        WholeGame::Until([] { return Engine::Log::ErrorsSoFar().count > 0; });
        WholeGame::Frames(10);
        EXPECT_FALSE(game.inRunner);
    });
}
