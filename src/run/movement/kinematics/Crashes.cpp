#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "animation/GameTime.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/obstacles/StruckBoard.h"
#include "run/record/RunnerStateData.h"

namespace Brenvik::Velmora {

// The wobble after a side hit.

bool CharacterPathKinematics::DetermineWobble(bool right) {
    if (SmashesThrough()) return false;
    if (!isInWobble) {
        StartOrExtendWobbleAnimation(true);
        return false;
    }
    if (pickUpsController->CheckShieldCrash()) return false;
    runnerController->runnerStateData->finishType = "clip";
    currentCrashMode = right ? CrashMode::Right : CrashMode::Left;
    return true;
}

void CharacterPathKinematics::StartOrExtendWobbleAnimation(bool shakeCamera) {
    wobbleTime = 0;
    if (std::exchange(isInWobble, true)) return;
    runnerController->OnSideHitVfx();
    characterAnimationController->OnWobbleStart(shakeCamera);
}

void CharacterPathKinematics::UpdateWobble() {
    if (!isInWobble) return;
    wobbleTime = std::min(wobbleTime + GameTime::deltaTime, wobbleTimeout);
    if (wobbleTime < wobbleTimeout) return;
    isInWobble = false;
    characterAnimationController->OnWobbleEnd();
}

void CharacterPathKinematics::ResetWobble() {
    if (isInWobble) characterAnimationController->OnWobbleEnd();
    mainCharacterAnimationController->SetAnimationWobble(false);
    AbstractCharacterPathKinematics::ResetWobble();
}

// Crashes and falls.

CrashMode CharacterPathKinematics::GetCrashMode(CollidableObject* collidableObject) {
    if (collidableObject && collidableObject->DoesSupportLargeCrashMode(this)) {
        runnerController->onCleanUp();
        return CrashMode::Large;
    }
    if (animateSuperJump || animateCraneJump) {
        FallDown(CrashMode::WallSlam);
        if (!godMode) fallenDown = true;
        return CrashMode::WallSlam;
    }
    const bool isSmall = collidableObject && collidableObject->obstacleSize.y <= smallObstacleHeight;
    return isSmall ? CrashMode::Small : CrashMode::Normal;
}

void CharacterPathKinematics::DefeatCharacter(CollidableObject* collidableObject) {
    collisionController->lastCollidableObjectHit = collidableObject;
    if (!crashed) currentCrashMode = CrashMode::Normal; // the last one may have been a fall
    OnCrashStart();
}

void CharacterPathKinematics::OnCrashStart() {
    // For a moment hero, camera and coins stand still, so that the blow is felt; `StruckBoard` waits as long.
    constexpr float StandstillSeconds = 0.06f, StandstillScale = 0.02f;
    if (crashed || pickUpsController->CheckShieldCrash()) return;
    // Something may still roll towards a hero who waits for a gadget, and a crash would keep it away for good.
    if (godMode || !canMove || !CanFall() || runnerController->interludes->revival.IsOn()) return;
    const CollidableObject* obstacle = collisionController->lastCollidableObjectHit;
    if (StruckBoard* board = obstacle ? obstacle->GetObject().GetComponentInChildren<StruckBoard>() : nullptr)
        board->Strike();
    RunnerStateData& record = *runnerController->runnerStateData;
    record.crashedObstacleId = obstacle ? obstacle->Name() : "";
    record.speedAtCrash = runningSpeed;
    if (record.finishType != "clip") record.finishType = "crash";
    OnCrash(onFxCrashStarted);
    GameTime::StartSlowMotion(StandstillSeconds, StandstillScale, 0);
}

/// In these the hero can't be steered, and a crash would leave them between street and roof.
bool CharacterPathKinematics::CanFall() const {
    const Interludes& interludes = *runnerController->interludes;
    return !interludes.superpower.IsOn() && !interludes.climb.IsOn() && !interludes.descent.IsOn();
}

void CharacterPathKinematics::FallDown(CrashMode crashMode) {
    if (godMode || crashed || !CanFall()) return;
    currentCrashMode = crashMode;
    pickUpsController->OnShieldEnd(false);
    characterController->TryEnableShadow(false);
    OnCrash(onFxFallStarted);
}

void CharacterPathKinematics::OnCrash(const Engine::CallbackList<>& effects) {
    crashed = true;
    ResetJump(true);
    ResetWobble();
    SetAllowedInputFilter(MoveActions::None);
    currentLanePosition.z = worldSpacePosition.z;
    runnerController->OnCrash();
    effects();
}

void CharacterPathKinematics::OnCrashEnd() { runnerController->runnerStateData->crashEnded = true; }

void CharacterPathKinematics::OnCrashLeft() {
    if (crashed) OnCrashEnd();
}

void CharacterPathKinematics::OnFallEnd() {
    runnerController->runnerStateData->finishType = "fall";
    OnCrashEnd();
}

}
