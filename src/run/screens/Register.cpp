#include "run/screens/Register.h"

#include "run/screens/BoostArc.h"
#include "run/screens/BoostsUIController.h"
#include "run/screens/BossQTEUIController.h"
#include "run/screens/DoubleUpPanelController.h"
#include "run/screens/GiveUpUIController.h"
#include "run/screens/HighScoreApproachController.h"
#include "run/screens/RescueInfoUIController.h"
#include "run/screens/RunSkyPicture.h"
#include "run/screens/RunnerComboController.h"
#include "run/screens/RunnerUIController.h"
#include "run/screens/SaveMeUIController.h"
#include "run/screens/SkyColours.h"
#include "run/screens/SunGlare.h"

namespace Brenvik::Velmora {

void RegisterRunScreens() {
    BoostArc::Register();
    BoostsUIController::Register();
    BossQTEUIController::Register();
    DoubleUpPanelController::Register();
    GiveUpUIController::Register();
    HighScoreApproachController::Register();
    RescueInfoUIController::Register();
    RunnerComboController::Register();
    RunnerUIController::Register();
    SaveMeUIController::Register();
    RunSkyPicture::Register();
    SkyColours::Register();
    SunGlare::Register();
}

}
