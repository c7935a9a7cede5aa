#include "run/interludes/TapScene.h"

#include "effects/environment/EnvironmentShaderController.h"
#include "effects/superpower/SuperpowerController.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/setpieces/boss/BossFightController.h"

namespace Brenvik::Velmora {

void TapScene::OnBegin() {
    run.environmentShaderController->SetWorldCurvatureEnabled(false, true);
    run.runnerInputController->EnableInput(false);
    Hero().TryPauseInput();
    PickUps().PauseBoosts(true, false);
    run.superpowerController->EnableTrail(false);
    run.bossFightController->OpenTapScene();
}

void TapScene::OnEnd(Ending) {
    run.environmentShaderController->SetWorldCurvatureEnabled(true, true);
    run.runnerInputController->EnableInput(true);
    Hero().TryResumeInput();
    PickUps().PauseBoosts(false, true);
    PickUps().ShowDoubleCoins(true);          // a friend who has just been freed runs on in the hero's place
    run.bossFightController->CloseTapScene(); // the hero is on the track again, and the trail with him
}

}
