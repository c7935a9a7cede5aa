#include "hub/game_over/Register.h"

#include "hub/game_over/GameOverController.h"
#include "hub/game_over/GameOverLandscape.h"
#include "hub/game_over/GameOverTutorialController.h"
#include "hub/game_over/GameOverUIController.h"
#include "hub/game_over/PaperFrame.h"
#include "hub/game_over/ScoreEventGameOverClaimRewardsUIController.h"
#include "hub/game_over/SpecialEventsUiController.h"

namespace Brenvik::Velmora {

void RegisterGameOver() {
    GameOverController::Register();
    GameOverLandscape::Register();
    PaperFrame::Register();
    GameOverUIController::Register();
    ScoreEventGameOverClaimRewardsUIController::Register();
    SpecialEventsUiController::Register();
    GameOverTutorialController::Register();
}

}
