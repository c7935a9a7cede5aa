#include "app/Register.h"

#include "app/RegisterWidgets.h"
#include "app/main/Main.h"
#include "app/managers/VqAppPlugin.h"
#include "app/managers/VqGameWallPlugin.h"
#include "app/scenery/Register.h"
#include "app/screens/SceneController.h"
#include "app/screens/StateControllerManager.h"
#include "app/screens/UIController.h"
#include "app/states/GameAction.h"
#include "app/states/GameStates.h"
#include "app/states/StatesData.h"
#include "partner/DromelAutoAdHeight.h"
#include "settings/Register.h"

namespace Brenvik::Velmora {

void RegisterGame() {
    static bool done = false;
    if (done) return;
    done = true;

    RegisterGameActions();
    RegisterGameStates();
    SceneController::Register();
    UIController::Register();
    RegisterWidgets();
    RegisterSettings();
    StatesData::Register();
    StateControllerManager::Register();
    VqAppPlugin::Register();
    VqGameWallPlugin::Register();
    Main::Register();
    Dromel::DromelAutoAdHeight::Register();
    RegisterScenery();
}

}
