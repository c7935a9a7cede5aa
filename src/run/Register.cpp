/*
 * Enters the classes of a run in the engine's registry, in one function. RegisterRun calls the
 * group functions for movement, placeables, track, set pieces and HUD, with the Register methods
 * of single classes between them, and ends with the run's states. A class that isn't reached from
 * here, directly or through a group, isn't registered by this call.
 */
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
#include "run/hud/Register.h"
#include "run/missions/RunnerSpecialEventUiController.h"
#include "run/movement/Register.h"
#include "run/placeables/Register.h"
#include "run/screens/GadgetSelectionController.h"
#include "run/screens/GadgetSelectionUIController.h"
#include "run/screens/GiveUpUIController.h"
#include "run/screens/RescueInfoUIController.h"
#include "run/screens/RunSkyPicture.h"
#include "run/screens/SaveMeUIController.h"
#include "run/setpieces/Register.h"
#include "run/states/BenchmarkRunnerState.h"
#include "run/states/GadgetSelectionState.h"
#include "run/states/GiveUpState.h"
#include "run/states/RescueInfoState.h"
#include "run/states/RunnerState.h"
#include "run/states/SaveMeState.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/RoadBehaviour.h"
#include "run/track/Register.h"
#include "run/tutorials/GadgetSelectionTutorialController.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterRun() {
    RegisterMovement();
    RegisterPlaceables();
    CameraShakeController::Register();
    RegisterTrack();
    LevelBlockBehaviour::Register();
    RoadBehaviour::Register();
    RegisterSetpieces();

    // The effects have no group function in this list, so a new one needs a line of its own. The
    // same goes for the screens further down.
    HorizonController::Register();
    VFXPoolBase::Register();
    VfxManager::Register();
    ProjectileController::Register();
    SewersFloodingWaterWaveController::Register();

    // This call binds names such as "FOVBlendTime" to the members of the follow camera.
    CameraFollowPlayer::Register();
    PickUpsController::Register();
    RunnerController::Register();

    RegisterHud();
    RunnerSpecialEventUiController::Register();
    GadgetSelectionTutorialController::Register();

    GadgetSelectionController::Register();
    GadgetSelectionUIController::Register();
    GiveUpUIController::Register();
    RescueInfoUIController::Register();
    RunSkyPicture::Register();
    SaveMeUIController::Register();

    // A state is registered under the string, which needn't match its class: RunnerState goes by
    // "Runner", while BenchmarkRunnerState keeps its full name. Renaming a class therefore leaves
    // its string unchanged.
    RegisterState<RunnerState>("Runner");
    RegisterState<SaveMeState>("SaveMe");
    RegisterState<GiveUpState>("GiveUp");
    RegisterState<BenchmarkRunnerState>("BenchmarkRunnerState");
    RegisterState<RescueInfoState>("RescueInfo");
    RegisterState<GadgetSelectionState>("GadgetSelection");
}

}
