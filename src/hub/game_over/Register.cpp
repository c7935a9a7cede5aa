/*
 * Enters the components of the game-over screens in the registry through their own Register
 * methods, then the two states under the names given here.
 */
#include "hub/game_over/Register.h"

#include "hub/game_over/GameOverController.h"
#include "hub/game_over/GameOverLandscape.h"
#include "hub/game_over/GameOverState.h"
#include "hub/game_over/GameOverTutorialController.h"
#include "hub/game_over/GameOverUIController.h"
#include "hub/game_over/PaperFrame.h"
#include "hub/game_over/ScoreEventGameOverClaimRewardsState.h"
#include "hub/game_over/ScoreEventGameOverClaimRewardsUIController.h"
#include "hub/game_over/SpecialEventsUiController.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterGameOver() {
    GameOverController::Register();
    GameOverLandscape::Register();
    PaperFrame::Register();
    GameOverUIController::Register();
    // Enters MilestoneClaimGameOverView as well, which is why that view has no line of its own.
    ScoreEventGameOverClaimRewardsUIController::Register();
    SpecialEventsUiController::Register();
    GameOverTutorialController::Register();
    RegisterState<GameOverState>("GameOver");
    RegisterState<ScoreEventGameOverClaimRewardsState>("ScoreEventGameOverClaimRewards");
}

}
