#include "support/WholeGame.h"

#include "hub/home/HomeState.h"
#include "run/RunnerManager.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"

using namespace Brenvik::Velmora;

TEST(BrokenStage, IsLoggedOnceAndDoesNotEndTheProgram) {
    WholeGame phone;
    phone.expectedErrors = 1;
    phone.Play([](VqGameStateManager& game) {
        game.runnerManager->GetActiveUniverse().mainWorld->stages[0]->layout.decks = {"misspelt"};
        WholeGame::Until([&] { return game.CurrentState() == &*game.homeState && game.FireAction(GameAction::Go); });
        WholeGame::Until([] { return Engine::Log::ErrorsSoFar().count > 0; });
        WholeGame::Frames(10);
        EXPECT_FALSE(game.runnerManager->inRunner);
    });
}
