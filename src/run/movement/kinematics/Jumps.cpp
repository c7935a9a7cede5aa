#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "animation/GameTime.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Maths.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/collision/CollisionController.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float CatchingTime = 0.1f; // as their clips take to begin

bool AbstractCharacterPathKinematics::IsInTheAir() const {
    return animateJump || animateSuperJump || animateCraneJump || isSwinging || isKiting || isLaserShiping ||
           transitionDownTime >= 0;
}

// A swing or a spring catches him at another height than its own. He isn't flung there within one frame.

void AbstractCharacterPathKinematics::StartCatching(float height) {
    heightToCatch = worldSpacePosition.y - height;
    timeToCatch = CatchingTime;
}

void AbstractCharacterPathKinematics::Catch(float height, float deltaTime) {
    timeToCatch = std::max(0.0f, timeToCatch - deltaTime);
    airPosition = height + heightToCatch * std::min(timeToCatch / CatchingTime, 1.0f);
}

// The plain jump.

void AbstractCharacterPathKinematics::ResetGravityAndInitialSpeed() {
    auto reach = [this](float height, float timeToTop) {
        gravity = -2 * height / (timeToTop * timeToTop);
        initialJumpSpeed = 2 * height / timeToTop;
    };
    using enum Runner::RunnerState;
    if (currentRunnerState == Jetbiking)
        reach(JetbikeJumpHeight, JetbikeJumpTime);
    else if (currentRunnerState == LaserShiping)
        reach(LaserShipJumpHeight, LaserShipJumpTime);
    else if (currentRunnerState == SupersonicBoarding && isInLoopingAnimation)
        reach(SupersonicBoardLoopJumpHeight, SupersonicBoardLoopJumpTime);
    else
        reach(NormalJumpHeight, NormalJumpTime);
}

void AbstractCharacterPathKinematics::Jump() {
    isSwinging = false;
    animateJump = true;
    lastJumpHeight = 0;
    airPosition = worldSpacePosition.y;
    cachedJumpHeight = airPosition;
    jumpSpeed = initialJumpSpeed;
    wasJumpTriggeredThisFrame = true;
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::Jump);
    mainCharacterAnimationController->SetJumpType(Animation::JumpType::Normal);
}

void AbstractCharacterPathKinematics::UpdateJump(float deltaTime) {
    airPosition += (jumpSpeed + gravity * deltaTime * 0.5f) * deltaTime;
    jumpSpeed += gravity * deltaTime;

    // Every other landing is found by the collision step.
    const bool isOnWater = isLevelFlooded && lastJumpHeight >= raisedGroundHeight && airPosition <= raisedGroundHeight;
    if (isOnWater || (deltaTime > 0 && airPosition <= -0.1f)) {
        OnGroundHit();
        ResetJump(true);
    }
    lastJumpHeight = std::max(lastJumpHeight, airPosition);
}

void AbstractCharacterPathKinematics::SlamDown() {
    slammedDown = true;
    isSwinging = false;
    jumpSpeed = std::min(jumpSpeed, -slamDownSpeed);
    canShockwave = !isNearGround;
}

// Landing.

void CharacterPathKinematics::Land() {
    OnGroundHit();
    ResetJump(!runnerController->interludes->snowball.IsOn());
    if (shouldCheckForJumpOver) ReportJumpedOverObjects();
    onHitGround();
}

void AbstractCharacterPathKinematics::OnGroundHit() {
    if (slammedDown && !fallenDown && canShockwave) runnerController->clearing->Shockwave(animateSuperJump);
}

void AbstractCharacterPathKinematics::ResetJump(bool resetSuperjump) {
    animateCraneJump = false;
    animateJump = false;
    isSwinging = false;
    isKiting = false;
    swingTransform = nullptr;
    if (isLaserShiping) ReturnLaserShipToFlying();
    if (animateSuperJump && resetSuperjump) {
        animateSuperJump = false;
        superJumpCurve = nullptr;
        pickUpsController->PauseShield(false);
    }
    if (resetSpeedOnLanding) ResetIncreasedSpeed();
    slammedDown = false;
    cachedJumpHeight = airPosition;
    ResetGravityAndInitialSpeed();
    mainCharacterAnimationController->SetJumpType(Animation::JumpType::Normal);
    if (!fallenDown) characterController->TryEnableShadow(true);
}

// The duck.

bool AbstractCharacterPathKinematics::DuckTimeoutPassed() const { return GameTime::time - duckStartTime > duckTimeout; }

void AbstractCharacterPathKinematics::ResetDuck() {
    isDucking = false;
    duckStartTime = -1000;
}

void CharacterPathKinematics::OnDuckEnd() {
    isDucking = false;
    const int count = slideUnderObjects.Count();
    slideUnderObjects.clear();
    if (count > 0) ReportGoal(GoalType::SlideUnderObstacles, count);
}

// The super jump.

void AbstractCharacterPathKinematics::SuperJump(Vector3 startPosition, std::shared_ptr<Curve> jumpCurve, float distance,
                                                bool shockwaveOnLand, bool resetSpeedOnLand, bool animateCamera) {
    Assert::NotNull(jumpCurve, "jumpCurve");
    ResetJump(true);
    pickUpsController->PauseShield(true);
    superJumpCurve = std::move(jumpCurve);
    superJumpDistance = distance;
    superJumpPercentage = 0;
    superJumpDuration = distance / currentSpeed;
    if (animateCamera)
        cameraFollowPlayer->SetAnimatedCameraMode({.startBlend = superJumpDuration - 0.2f,
                                                   .animationEnd = superJumpDuration,
                                                   .introBlendDuration = 0.25f,
                                                   .returnToNormal = true});

    airPosition = worldSpacePosition.y = std::max(worldSpacePosition.y, startPosition.y); // he may come from a jump
    StartCatching(startPosition.y);
    superJumpStartPosition = startPosition.y;
    cachedJumpHeight = startPosition.y;
    worldSpacePosition.z = startPosition.z;
    lastJumpHeight = 0;
    animateSuperJump = true;
    wasJumpTriggeredThisFrame = true;
    resetSpeedOnLanding = resetSpeedOnLand;
    if (shockwaveOnLand) {
        canShockwave = true;
        slammedDown = true;
    }

    mainCharacterAnimationController->SetAnimationAction(Animation::Action::SuperJump);
    mainCharacterAnimationController->SetJumpType(Animation::JumpType::Super);
    characterController->TryEnableShadow(false);
}

void AbstractCharacterPathKinematics::UpdateSuperJump(float deltaTime) {
    if (deltaTime > 0 && superJumpPercentage >= 1) {
        ResetJump(true);
        return;
    }
    superJumpPercentage = Clamp01(superJumpPercentage + currentSpeed * deltaTime / superJumpDistance);
    Catch(superJumpStartPosition + superJumpCurve->Evaluate(superJumpPercentage), deltaTime);
    lastJumpHeight = std::max(lastJumpHeight, airPosition);

    superJumpDuration -= deltaTime;
    if (superJumpDuration > 0.02f) return;
    superJumpDuration = 999; // so that the fall starts once
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::Fall);
}

void CharacterPathKinematics::OnLongJumpMidAir() { ReportGoal(GoalType::PickupSuperJumps, 1); }

// The swing, and the jump off it.

void AbstractCharacterPathKinematics::StartSwing(Transform* swingJoint) {
    ResetJump(true);
    wasJumpTriggeredThisFrame = true;
    isSwinging = true;
    swingTransform = swingJoint;
    StartCatching(swingJoint->Position().y);
    timeToCatch += 2 * GameTime::deltaTime; // his clip begins two frames later, and he rises with it
    blockMoveQueue = true;
    cameraFollowPlayer->SetAnimatedCameraMode({.startBlend = 9.5f, .animationEnd = 10, .introBlendDuration = 0.25f});
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::CraneJump);
    mainCharacterAnimationController->SetJumpType(Animation::JumpType::Crane);
    characterController->TryEnableShadow(false);
}

void AbstractCharacterPathKinematics::UpdateSwing(float deltaTime) {
    if (!swingTransform) return;
    Catch(swingTransform->Position().y, deltaTime);
    lastJumpHeight = std::max(lastJumpHeight, airPosition);
}

void AbstractCharacterPathKinematics::EndSwing() {
    swingTransform = nullptr;
    isSwinging = false;
    animateCraneJump = true;
    lastJumpHeight = 0;
    jumpSpeed = 10;
    wasJumpTriggeredThisFrame = true;
}

void CharacterPathKinematics::OnEndCraneJump() {
    if (!IsInTransition())
        cameraFollowPlayer->SetAnimatedCameraMode({.startBlend = 0.5f, .animationEnd = 1.066f, .returnToNormal = true});
    characterController->TryEnableShadow(true);
}

// Obstacles jumped over, for the goal of a special event.

void CharacterPathKinematics::CollectJumpedOverObjects() {
    collisionController->collisionCache.collidableColliderCache.TryAddObstacleToSet(
        worldSpacePosition, collisionController->boxExtents, jumpOverObjects);
    if (!std::exchange(didRemoveTakeOffObjects, true)) objectsJumpedFrom = jumpOverObjects;
}

void CharacterPathKinematics::ReportJumpedOverObjects() {
    jumpOverObjects.Remove(collisionController->lastGroundCollidableObjectHit);
    for (const auto& takeOff : objectsJumpedFrom) jumpOverObjects.Remove(takeOff);
    const int count = jumpOverObjects.Count();
    jumpOverObjects.clear();
    objectsJumpedFrom.clear();
    didRemoveTakeOffObjects = false;
    ReportGoal(GoalType::JumpObstacles, count);
}

}
