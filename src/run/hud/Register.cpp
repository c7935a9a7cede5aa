/*
 * Gathers the registration of the HUD's classes into one call. Each component describes its own
 * fields in its static Register method, so a new field needs no change here, while a new component
 * needs its own line.
 */
#include "run/hud/Register.h"

#include "run/hud/BoostArc.h"
#include "run/hud/BoostsUIController.h"
#include "run/hud/BossQTEUIController.h"
#include "run/hud/DoubleUpPanelController.h"
#include "run/hud/HighScoreApproachController.h"
#include "run/hud/RunnerComboController.h"
#include "run/hud/RunnerUIController.h"
#include "run/hud/SkyColours.h"
#include "run/hud/SunGlare.h"

namespace Brenvik::Velmora {

void RegisterHud() {
    BoostArc::Register();
    BoostsUIController::Register();
    BossQTEUIController::Register();
    DoubleUpPanelController::Register();
    HighScoreApproachController::Register();
    RunnerComboController::Register();
    RunnerUIController::Register();
    SkyColours::Register();
    SunGlare::Register();
}

}
