#include "screens/fitting/OffsetedUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/BannerSpace.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void OffsetedUIController::OnAwake() {
    UIController::OnAwake();
    screenOffsetAdjuster->Init(*gameStateManager->uiManager, *gameStateManager->bannerSpace);
}

void OffsetedUIController::OnLateUpdate() {
    UIController::OnLateUpdate();
    if (screenOffsetAdjuster->OnLateUpdate()) gameStateManager->sceneControllerManager->DissolvePicture();
}

void OffsetedUIController::Register() {
    Engine::Class<OffsetedUIController, UIController>("OffsetedUIController")
        .Field("ScreenOffsetAdjuster", &OffsetedUIController::screenOffsetAdjuster);
}

}
