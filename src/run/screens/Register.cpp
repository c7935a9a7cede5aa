#include "run/screens/Register.h"

#include "run/game_over/GameOverController.h"
#include "run/game_over/GameOverLandscape.h"
#include "run/game_over/GameOverUIController.h"
#include "run/game_over/PaperFrame.h"
#include "run/game_over/ScoreEventGameOverClaimRewardsUIController.h"
#include "run/game_over/SpecialEventsUiController.h"
#include "run/screens/BoostArc.h"
#include "run/screens/BoostsIntroductionController.h"
#include "run/screens/BoostsUIController.h"
#include "run/screens/BossQTEUIController.h"
#include "run/screens/DoubleUpPanelController.h"
#include "run/screens/GiveUpUIController.h"
#include "run/screens/HighScoreApproachController.h"
#include "run/screens/RescueInfoUIController.h"
#include "run/screens/RunnerComboController.h"
#include "run/screens/RunnerUIController.h"
#include "run/screens/SaveMeUIController.h"
#include "run/screens/ScorePanelController.h"
#include "run/screens/SkyColours.h"

namespace Brenvik::Velmora {

void RegisterRunScreens() {
    BoostArc::Register();
    BoostsIntroductionController::Register();
    BoostsUIController::Register();
    BossQTEUIController::Register();
    DoubleUpPanelController::Register();
    GiveUpUIController::Register();
    HighScoreApproachController::Register();
    RescueInfoUIController::Register();
    RunnerComboController::Register();
    RunnerUIController::Register();
    SaveMeUIController::Register();
    ScorePanelController::Register();
    SkyColours::Register();
    GameOverController::Register();
    GameOverLandscape::Register();
    PaperFrame::Register();
    GameOverUIController::Register();
    ScoreEventGameOverClaimRewardsUIController::Register();
    SpecialEventsUiController::Register();
}

}
