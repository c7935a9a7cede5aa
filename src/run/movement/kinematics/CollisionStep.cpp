#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "characters/VqCharacterController.h"
#include "engine/maths/Maths.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/obstacles/PhasicObstacle.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

/// A clip that displaced the character by next to nothing is forgiven.
bool IsSmallClip(CollideType result, Vector3 offset) {
    const bool isShort = Length(offset) <= AbstractCharacterPathKinematics::MinCollisionClipLength;
    switch (result) {
    case CollideType::ClipSideStep:
        return isShort || std::abs(offset.y) < AbstractCharacterPathKinematics::MinSideCollisionClipLength;
    case CollideType::ClipUp:
    case CollideType::ClipFront:
    case CollideType::ClipSideLeft:
    case CollideType::ClipSideRight:
        return isShort;
    default:
        return false;
    }
}

}

void CharacterPathKinematics::UpdateMoveCollision(float deltaTime) {
    const bool wasOnGround = isOnGround;
    UpdateHeight(deltaTime);
    const float wantedZ = worldSpacePosition.z;
    hitNormal = Zero;

    if (runnerController->IsTeleporting() || transitionUpTime > 0 || transitionDownTime > 0) {
        if (IsInTransition()) {
            const Vector3 body = BodyPosition();
            collisionController->CollideTriggers(&runnerController->placeables->nearObstacles, body, body);
        }
        isOnGround = false;
    } else if (!Sweep(deltaTime)) {
        return;
    }

    if (!IsInTransition()) {
        CheckFallFromRooftop();
        if (worldSpacePosition.y < currentLanePosition.y) {
            worldSpacePosition.y = currentLanePosition.y;
            isOnGround = true;
        }
    }
    if (isOnGround) {
        isNearGround = true;
        groundWorldSpacePosition = worldSpacePosition;
        if (!wasOnGround && !wasJumpTriggeredThisFrame && !isSwinging) Land();
        if (!isOnRamp) gravityAcceleration = 0;
    } else if (!IsInTransition()) {
        ProbeGround();
    }

    if (!IsInTheAir()) airPosition = worldSpacePosition.y; // a kite rises from here
    if (godMode) worldSpacePosition.z = wantedZ;
    if (isNearGround) obstacleHeightAdjustment.y = groundWorldSpacePosition.y - currentLanePosition.y;
}

void CharacterPathKinematics::UpdateHeight(float deltaTime) {
    if (transitionUpTime >= 0) {
        UpdateClimb(deltaTime);
    } else if (transitionDownTime >= 0) {
        UpdateDescent(deltaTime);
    } else if (IsInTheAir()) {
        worldSpacePosition.y = jumpVector.y;
        gravityAcceleration = 0;
        if (shouldCheckForJumpOver) CollectJumpedOverObjects();
    } else if (!fallenDown && !runnerController->interludes->superpower.IsOn()) {
        const float meanSpeed = gravityAcceleration + GravityConstant * deltaTime * 0.5f;
        worldSpacePosition.y += additionalFixedGroundGravity + meanSpeed * deltaTime;
        gravityAcceleration += GravityConstant * deltaTime;
    }
}

// The sweep, and what comes of it.

bool CharacterPathKinematics::Sweep(float deltaTime) {
    const bool movingRight = worldSpacePosition.x > previousWorldSpacePosition.x;
    if (!changingLane) previousWorldSpacePosition.x = worldSpacePosition.x;

    const Vector3 target{targetLanePosition.x, worldSpacePosition.y, worldSpacePosition.z};
    Vector3 lastSafe = previousWorldSpacePosition;
    Vector3 offset = Zero;
    bool onGround = isOnGround;
    CollideType result = collisionController->Collide(runnerController->placeables->nearObstacles, target,
                                                      worldSpacePosition, lastSafe, previousWorldSpacePosition,
                                                      TriggerCentre(), onGround, offset, onCollideInstance, isOnRamp);
    if (deltaTime > 0) isOnGround = onGround;
    if (crashed || (result == CollideType::None && !isOnGround)) return true;
    if (IsSmallClip(result, offset)) result = CollideType::None;
    if (result == CollideType::Side && SmashesThrough()) return false;

    const bool crash = RespondTo(result, movingRight);
    jumpOverObjects.Remove(collisionController->lastCollidableObjectHit);
    if (crash && !crashed && !SmashesThrough()) {
        worldSpacePosition = lastSafe + hitNormal * 0.1f;
        OnCrashStart();
    }
    return true;
}

Vector3 CharacterPathKinematics::TriggerCentre() const {
    if (currentSpeed >= 30) return worldSpacePosition;
    // In these two the clip carries the body away from the feet.
    Vector3 centre = previousWorldSpacePosition;
    if (isInLoopingAnimation) centre += characterController->bodyJoint->LocalPosition();
    if (animateSuperJump) centre += characterController->bodyJoint->LocalPosition();
    return centre;
}

bool CharacterPathKinematics::SmashesThrough() const {
    return runnerController->interludes->snowball.IsOn() || runnerController->interludes->superpower.IsOn();
}

bool CharacterPathKinematics::RespondTo(CollideType result, bool movingRight) {
    switch (result) {
    case CollideType::None:
        return false;
    case CollideType::Side:
        return RespondToSideHit(movingRight);
    case CollideType::Front:
        if (SmashesThrough()) return false; // asking for the mode may already make the character fall
        currentCrashMode = GetCrashMode(collisionController->lastCollidableObjectHit);
        return true;
    case CollideType::SlideSide:
        SetLaneOffset(1);
        return false;
    case CollideType::ClipUp:
    case CollideType::ClipFront:
        pickUpsController->CheckShieldCrash();
        return false;
    case CollideType::ClipSideLeft:
    case CollideType::ClipSideRight:
    case CollideType::ClipSideStep:
        if (pickUpsController->CheckShieldCrash()) return false;
        if (DetermineWobble(true)) return true;
        if (result != CollideType::ClipSideStep && changingLane) SetLaneOffset(1);
        return false;
    }
    return false;
}

bool CharacterPathKinematics::RespondToSideHit(bool right) {
    if (changingLane && changeLaneHitIndex != changeLaneIndex) {
        changeLaneHitIndex = changeLaneIndex;
        ReverseChangeLane();
    }
    if (animateSuperJump || pickUpsController->CheckShieldCrash()) return false;
    if (DetermineWobble(right)) return true;

    isDucking = false;
    if (right)
        characterAnimationController->OnSideHitRight(runnerController->hapticManager);
    else
        characterAnimationController->OnSideHitLeft(runnerController->hapticManager);
    return false;
}

bool CharacterPathKinematics::OnCollideCallback(CollidableObject* collidableObject, KvBoxCollider*, KvHitInfo& hit,
                                                Vector3 position, Vector3, CollideDelegateType contactType) {
    if (contactType == CollideDelegateType::Resolve) return true;
    hitNormal = hit.normal;
    if (contactType == CollideDelegateType::ClosestContact) {
        if (std::abs(hit.normal.y) < 0.1f) gamePhysicsController->RemovePostUpdatePlacable(collidableObject);
        return true;
    }
    if (isDucking && isNearGround && collidableObject->collidableType == CollidableTypes::Slide) {
        if (hit.normal.y < 0.9f && !slideUnderObjects.Contains(collidableObject))
            slideUnderObjects.push_back(collidableObject);
        return false;
    }
    auto* phasic = dynamic_cast<PhasicObstacle*>(collidableObject);
    return !phasic || phasic->CheckForCollision(position);
}

// The ground.

void CharacterPathKinematics::CheckFallFromRooftop() {
    if (rooftopHeight <= 0 || runnerController->interludes->superpower.IsOn() || crashed || fallenDown) return;
    if (godMode) {
        worldSpacePosition.y = std::max(worldSpacePosition.y, rooftopHeight);
        return;
    }
    if (IsInTheAir()) {
        if (worldSpacePosition.y >= rooftopHeight - 0.5f) return;
    } else {
        if (isOnGround || (worldSpacePosition.y >= rooftopHeight && !runnerController->interludes->rope.IsOn())) return;
        Vector3 below = worldSpacePosition;
        if (collisionController->FindGroundPosition(below)) return;
        if (collisionController->FindGroundPosition(below, runnerController->placeables->farObstacles)) return;
    }
    fallenDown = true;
    FallDown(CrashMode::Fall);
}

void CharacterPathKinematics::ProbeGround() {
    const Vector3 up = Rotate(currentRotation, Up);
    CollidableObject* ground = nullptr;
    if (!collisionController->RaycastCollidableObjects(worldSpacePosition + up, -up, 100, groundWorldSpacePosition,
                                                       ground))
        groundWorldSpacePosition = currentLanePosition;
    isNearGround = std::abs(worldSpacePosition.y - groundWorldSpacePosition.y) < NearGroundDistance;
}

}
