#include "run/movement/kinematics/AbstractCharacterPathKinematics.h"

#include <limits>

#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/RunnerPhysicsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Life.

void AbstractCharacterPathKinematics::Init() {
    ResetGravityAndInitialSpeed();
    godMode = false;
    dynamicTriggers.reserve(10);
}

void AbstractCharacterPathKinematics::SetCharacter(CharacterInstance* characterInstance) {
    using This = AbstractCharacterPathKinematics;
    if (auto* events = AnimationEventsIfBound()) events->onIntroEnd.Remove(this, &This::OnIntroEnd);
    characterController = characterInstance ? characterInstance->characterController : nullptr;
    mainCharacterAnimationController =
        characterInstance ? characterInstance->mainCharacterAnimationController : nullptr;
    if (auto* events = AnimationEventsIfBound()) events->onIntroEnd.Add(this, &This::OnIntroEnd);
}

void AbstractCharacterPathKinematics::StartRun(Vector3, bool) {
    ClearDynamicTriggers();
    currentFrameOffset = Zero;
}

void AbstractCharacterPathKinematics::Reset(Vector3 position, bool withIntro, bool resetSuperjump) {
    isNearGround = false;
    fallenDown = false;
    canMove = !withIntro;
    if (withIntro) {
        runnerController->interludes->EndAll();
        currentRunnerState = Runner::RunnerState::Running;
    }
    canJump = true;
    crashed = false;
    blockMoveQueue = false;

    initialZOffset = position.z;
    worldSpacePosition = position;
    groundWorldSpacePosition = position;
    previousWorldSpacePosition = position;
    worldspaceRotation = NoRotation;
    currentLanePosition = {position.x, 0, position.z};
    targetLanePosition = currentLanePosition;
    obstacleHeightAdjustment = Zero;

    ResetIncreasedSpeed();
    speedIncreaseDelay = 0;
    changingLane = false;
    laneOffsetProgress = 1;
    previousLaneOffsetProgress = 1;
    gravityAcceleration = 0;
    additionalFixedGroundGravity = 0;

    ResetWobble();
    ResetJump(resetSuperjump);
    ResetDuck();
}

void AbstractCharacterPathKinematics::OnIntroEnd() { canMove = true; }

void AbstractCharacterPathKinematics::ResetWobble() {
    isInWobble = false;
    wobbleTime = 0;
}

void AbstractCharacterPathKinematics::Pause(bool pause) {
    if (auto* events = AnimationEventsIfBound()) events->PauseAllLoopAudioEvents(pause);
}

// The step along the track.

void AbstractCharacterPathKinematics::Move(float deltaTime) {
    const float distance = currentSpeed * deltaTime;
    SetLaneOffset(distance * laneJumpSpeed);
    currentLanePosition.z += distance;
    currentLanePosition.x = LaneX();
    HandleDynamicTriggers();

    UpdateAirPosition(deltaTime);
    jumpVector = Up * airPosition;
    worldSpacePosition.x = currentLanePosition.x;
    worldSpacePosition.z = currentLanePosition.z;
    laneSpacePosition = worldSpacePosition;

    currentRotation = currentPathRotation;
    worldspaceRotation = Slerp(worldspaceRotation, currentRotation, smoothFactorBase * distance * 0.5f);
}

void AbstractCharacterPathKinematics::UpdateAirPosition(float deltaTime) {
    if (animateJump || animateCraneJump)
        UpdateJump(deltaTime);
    else if (animateSuperJump)
        UpdateSuperJump(deltaTime);
    else if (isSwinging)
        UpdateSwing(deltaTime);
    else if (kiteState == KitingState::Ascending || kiteState == KitingState::Descending)
        UpdateKiteHeight(deltaTime);
    else if (runnerController->interludes->snowball.IsOn())
        runnerController->interludes->snowball.OnUpdate(deltaTime);
    else if (isLaserShiping)
        UpdateLaserShip(deltaTime);
}

void AbstractCharacterPathKinematics::OffsetTo000(Vector3 offset) {
    currentLanePosition += offset;
    targetLanePosition += offset;
    worldSpacePosition += offset;
    previousWorldSpacePosition += offset;
    groundWorldSpacePosition += offset;
    for (DynamicTrigger& trigger : dynamicTriggers) {
        trigger.position += offset;
        trigger.targetPosition += offset;
    }
    currentFrameOffset += offset;
}

// More speed for a while.

void AbstractCharacterPathKinematics::IncreaseSpeed(float speedIncreaseAmount, float delay, bool enableTunnel) {
    increasedSpeed = true;
    speedIncrease = speedIncreaseAmount;
    speedIncreaseDelay = delay;
    shouldEnableSuperSpeedTunnel = enableTunnel;
}

void AbstractCharacterPathKinematics::ResetIncreasedSpeed() {
    increasedSpeed = false;
    speedIncrease = 0;
    if (std::exchange(superSpeedTunnelEnabled, false)) cameraFollowPlayer->EnableSuperspeedTunnel(false, false);
}

float AbstractCharacterPathKinematics::GetIncreasedSpeed(float speed, float deltaTime) {
    if (!increasedSpeed) return speed;
    if (speedIncreaseDelay > 0) {
        speedIncreaseDelay -= deltaTime;
        return speed;
    }
    if (shouldEnableSuperSpeedTunnel && !std::exchange(superSpeedTunnelEnabled, true))
        cameraFollowPlayer->EnableSuperspeedTunnel(true, false);
    return speed + speedIncrease;
}

// Dynamic triggers.

void AbstractCharacterPathKinematics::EnqueueDynamicTrigger(const DynamicTrigger& trigger) {
    auto isFarther = [&](const DynamicTrigger& other) { return other.position.z > trigger.position.z; };
    dynamicTriggers.insert(std::ranges::find_if(dynamicTriggers, isFarther), trigger);
}

float AbstractCharacterPathKinematics::DistanceToDynamicTrigger(DynamicTrigger::DynamicTriggerTypes type) const {
    const auto found = std::ranges::find(dynamicTriggers, type, &DynamicTrigger::type);
    return found == dynamicTriggers.end() ? std::numeric_limits<float>::max() : found->position.z - BodyPosition().z;
}

void AbstractCharacterPathKinematics::HandleDynamicTriggers() {
    if (dynamicTriggers.empty() || BodyPosition().z <= dynamicTriggers.front().position.z) return;
    Interludes& interludes = *runnerController->interludes;
    if (!interludes.MayBegin(interludes.climb)) return; // the way up or down waits until the hero has time for it
    const DynamicTrigger trigger = dynamicTriggers.front();
    dynamicTriggers.erase(dynamicTriggers.begin());

    using Type = DynamicTrigger::DynamicTriggerTypes;
    switch (trigger.type) {
    case Type::StartTransitionUp:
        interludes.climb.Begin(trigger.targetPosition);
        break;
    case Type::StartTransitionDown:
        canJump = true;
        interludes.descent.Begin(trigger.targetPosition);
        break;
    case Type::IncomingTransitionDown:
        canJump = false;
        interludes.snowball.Burst();
        break;
    case Type::StartFadingSpecialHorizon:
        runnerController->StartFadingSpecialHorizon();
        break;
    }
}

// Neighbours.

CharacterAnimationEvents* AbstractCharacterPathKinematics::AnimationEventsIfBound() const {
    if (!mainCharacterAnimationController) return nullptr;
    return mainCharacterAnimationController->characterAnimationEvents;
}

Vector3 AbstractCharacterPathKinematics::BodyPosition() const {
    return characterController->bodyJoint->Position() + currentFrameOffset;
}

void AbstractCharacterPathKinematics::ReportGoal(GoalType goal, int amount) {
    runnerController->specialEventsManager->TryToUpdateGoal(goal, amount);
}

void AbstractCharacterPathKinematics::Register() {
    using This = AbstractCharacterPathKinematics;
    Enumeration<CrashMode>("CrashMode", {{"Normal", CrashMode::Normal},
                                         {"Small", CrashMode::Small},
                                         {"Fall", CrashMode::Fall},
                                         {"Large", CrashMode::Large},
                                         {"Left", CrashMode::Left},
                                         {"Right", CrashMode::Right},
                                         {"FallWater", CrashMode::FallWater},
                                         {"WallSlam", CrashMode::WallSlam}});
    Enumeration<MoveActions>("MoveActions", {{"None", MoveActions::None},
                                             {"Left", MoveActions::Left},
                                             {"Right", MoveActions::Right},
                                             {"Up", MoveActions::Up},
                                             {"Down", MoveActions::Down},
                                             {"All", MoveActions::All}});
    Class<This, Component>("AbstractCharacterPathKinematics")
        .Field("RunnerController", &This::runnerController)
        .Field("GamePhysicsController", &This::gamePhysicsController)
        .Field("PickUpsController", &This::pickUpsController)
        .Field("CharacterAnimationController", &This::characterAnimationController)
        .Field("KiteAscendingCurve", &This::kiteAscendingCurve)
        .Field("KiteHeightChangeSpeed", &This::kiteHeightChangeSpeed)
        .Field("LaneJumpSpeed", &This::laneJumpSpeed)
        .Field("SmoothFactorBase", &This::smoothFactorBase)
        .Field("SlamDownSpeed", &This::slamDownSpeed)
        .Field("DuckTimeout", &This::duckTimeout)
        .Field("WobbleTimeout", &This::wobbleTimeout);
}

}
