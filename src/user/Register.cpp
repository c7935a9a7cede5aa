/*
 * Registers the tutorial stages and the two plugin classes of the user code.
 */
#include "user/Register.h"

#include "user/progress/TutorialStage.h"
#include "user/services/VqAppPlugin.h"
#include "user/services/VqGameWallPlugin.h"

namespace Brenvik::Velmora {

void RegisterUser() {
    RegisterTutorialStages();
    VqAppPlugin::Register();
    VqGameWallPlugin::Register();
}

}
