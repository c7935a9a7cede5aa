#include "run/Register.h"

#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/effects/HorizonController.h"
#include "run/effects/ProjectileController.h"
#include "run/effects/SewersFloodingWaterWaveController.h"
#include "run/effects/VFXPoolBase.h"
#include "run/effects/VfxManager.h"
#include "run/missions/RunnerSpecialEventUiController.h"
#include "run/movement/Register.h"
#include "run/placeables/Register.h"
#include "run/screens/Register.h"
#include "run/setpieces/Register.h"
#include "run/track/Register.h"
#include "run/tutorials/GadgetSelectionTutorialController.h"

namespace Brenvik::Velmora {

void RegisterRun() {
    RegisterMovement();
    RegisterPlaceables();
    CameraFollowPlayerConfig::Register();
    CameraShakeController::Register();
    RegisterTrack();
    RegisterSetpieces();

    HorizonController::Register();
    VFXPoolBase::Register();
    VfxManager::Register();
    ProjectileController::Register();
    SewersFloodingWaterWaveController::Register();

    CameraFollowPlayer::Register();
    PickUpsController::Register();
    RunnerController::Register();

    RegisterRunScreens();
    RunnerSpecialEventUiController::Register();
    GadgetSelectionTutorialController::Register();
}

}
