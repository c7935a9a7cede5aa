/*
 * Handles both sides of a crash: OnCrash takes input away and tells the systems involved, and
 * OnSaveMe brings the character back into the run. For the return, the player's position is passed
 * through FindSafePosition, and its result decides between going on from the spot and starting
 * with a kite. The spot is used afterwards in either case, for the camera's height.
 */
#include "run/controller/RunnerController.h"

#include "effects/audio/GameAudioEventManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/Clearing.h"
#include "run/controller/SafePosition.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/missions/RunnerSpecialEventController.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunReport.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerController::OnCrash() {
    interludes->pod.MakeWay(); // its clip is cut short
    runnerGadgetsController->OnCrash();
    runnerSpecialEventController->OnCrash();
    characterAnimationController->OnCrash(hapticManager);
    runnerUiController->OnCrash();
    OnDisableInput();
    crashInProgress = true;
    RunReport::AddCrash();
}

void RunnerController::OnSaveMe(CrashMode crashMode) {
    Resume(0);
    gameAudioEventManager->RevertMusicState();
    if (characterPathKinematics->rooftopHeight > 0) PlayAdditionalRooftopSounds();
    runnerStateData->crashEnded = false;
    ++runnerStateData->numberOfRunsInRunSession;

    // Also a kite leaves the crash view.
    cameraFollowPlayer->SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    Vector3 spot = PlayerPosition();
    if (FindSafePosition(*this, spot)) {
        characterPathKinematics->OnSaveMe(spot, crashMode);
        clearing->ClearObstaclesOnSaveMe();
    } else {
        // The kite starts from the spot as the failed rooftop search left it, not from the crash
        // position. Obstacles are not cleared on this way.
        characterPathKinematics->OnSaveMeWithKite(spot);
    }
    cameraFollowPlayer->AddBlendToHeight(spot.y);
    OnShowUi();
    runnerSpecialEventController->OnSaveMeUsed();
    runnerGadgetsController->OnSaveMe();
}

}
