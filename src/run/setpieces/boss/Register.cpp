/*
 * Makes the classes of the boss fights known to the engine's registry through a single call,
 * RegisterBoss, which runs the static Register of each in turn.
 */
#include "run/setpieces/boss/Register.h"

#include "run/setpieces/boss/BossAnimationEvents.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightAnimationController.h"
#include "run/setpieces/boss/BossFightBackground.h"
#include "run/setpieces/boss/BossFightCameraController.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/boss/BossFightScene.h"
#include "run/setpieces/boss/BossObstacleAnimationController.h"
#include "run/setpieces/boss/BossShipController.h"
#include "run/setpieces/boss/InkFigures.h"

namespace Brenvik::Velmora {

// A class added to this folder needs its own line here; InkFigures, for one, hands over its field
// names and its Hide call in that step.
void RegisterBoss() {
    BossAnimationEvents::Register();
    BossFightAnimationController::Register();
    BossObstacleAnimationController::Register();
    BossShipController::Register();
    BossFightBackground::Register();
    BossFightCameraController::Register();
    BossFightScene::Register();
    InkFigures::Register();
    BossData::Register();
    BossCharacterManager::Register();
    BossFightController::Register();
}

}
