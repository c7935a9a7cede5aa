/*
 * Calls the Register functions of the boss classes in turn; RegisterSetpieces runs this before the
 * other set pieces. Animation events and animation controllers come first, apart from the ship,
 * background, camera and scene, and the fight controller comes last. The list is kept by hand, so
 * a new boss class has to be added to it.
 */
#include "setpieces/boss/Register.h"

#include "setpieces/boss/BossAnimationEvents.h"
#include "setpieces/boss/BossCharacterManager.h"
#include "setpieces/boss/BossData.h"
#include "setpieces/boss/BossFightAnimationController.h"
#include "setpieces/boss/BossFightBackground.h"
#include "setpieces/boss/BossFightCameraController.h"
#include "setpieces/boss/BossFightController.h"
#include "setpieces/boss/BossFightScene.h"
#include "setpieces/boss/BossObstacleAnimationController.h"
#include "setpieces/boss/BossShipController.h"

namespace Brenvik::Velmora {

void RegisterBoss() {
    BossAnimationEvents::Register();
    BossFightAnimationController::Register();
    BossObstacleAnimationController::Register();
    BossShipController::Register();
    BossFightBackground::Register();
    BossFightCameraController::Register();
    BossFightScene::Register();
    BossData::Register();
    BossCharacterManager::Register();
    BossFightController::Register();
}

}
