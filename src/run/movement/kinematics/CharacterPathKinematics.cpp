/*
 * Runs the character's frame: the update turns queued moves and the current speed into short
 * movement steps, and the late update then places the model, its shadow and the camera from the
 * result. Each step advances along the lane, lets the things on the track react, resolves
 * collisions, and then stores the position as the start of the next step. Speed comes from the
 * stage of the current level block unless braking, the superpower, a rooftop climb or a boost
 * changes it. A level block must therefore be set before the first step. Resets also choose the
 * lane and decide whether moves are let through.
 */
#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "animation/GameTime.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "effects/environment/DipToWhiteController.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/drawing/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/record/RunnerStateData.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/StageData.h"
#include "run/tutorials/RunnerTutorialsController.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float StepsPerSecond = 60;

}

// Life.

void CharacterPathKinematics::Init() {
    AbstractCharacterPathKinematics::Init();
    onCollideInstance = [this](auto&&... contact) { return OnCollideCallback(contact...); };
    for (auto* objects : {&jumpOverObjects, &objectsJumpedFrom, &slideUnderObjects}) objects->reserve(32);
}

void CharacterPathKinematics::StartRun(Vector3 position, bool withIntro) {
    AbstractCharacterPathKinematics::StartRun(position, withIntro);
    // God mode is taken back if a special event had ended the last run; otherwise this line leaves
    // it alone.
    if (std::exchange(specialEventEnded, false)) godMode = false;
    lerpEventEnd = false;
    gameOver = false;
    analyticsCurrentSpeed = 0;
    runningSpeed = 0;
    rooftopHeight = 0;
    timeSinceSpeedStart = Clock::SinceStart();
    Reset(position, withIntro, true);
    cameraFollowPlayer->cameraOverridenY = CameraFollowPlayer::NoOverridenY;

    const auto goal = runnerController->specialEventsManager->GetGoalOfThisRun();
    shouldCheckForJumpOver = goal && goal->goalType == GoalType::JumpObstacles;
    didRemoveTakeOffObjects = false;
    for (auto* objects : {&jumpOverObjects, &objectsJumpedFrom, &slideUnderObjects}) objects->clear();
}

void CharacterPathKinematics::Reset(Vector3 position, bool withIntro, bool resetSuperjump) {
    AbstractCharacterPathKinematics::Reset(position, withIntro, resetSuperjump);
    isSpecialGameOverTriggered = false;
    isSnappingToCamera = false;
    isInLoopingAnimation = false;
    changeLaneIndex = 0;
    changeLaneHitIndex = 0;
    transitionUpTime = -1;
    transitionDownTime = -1;
    // The limits lie between the lane centres, nearer the middle one: x -1.25 gives lane 0, x 0.3
    // lane 1, and x 0.4 already lane 2.
    PositionCharacterOnLane(position.x < -0.4f ? 0 : position.x < 0.4f ? 1 : 2);
    // With an intro no move gets through until `OnIntroEnd` clears the filter.
    SetAllowedInputFilter(withIntro ? MoveActions::None : MoveActions::All);
}

void CharacterPathKinematics::ResetToStartPosition() {
    Reset(worldSpacePosition, false, true);
    ResetInput();
}

void CharacterPathKinematics::StandUp() {
    if (IsInTheAir()) return;
    worldSpacePosition.y = 0;
    rooftopHeight = 0;
}

void CharacterPathKinematics::OnIntroEnd() {
    ClearAllowedInputFilter();
    AbstractCharacterPathKinematics::OnIntroEnd();
    if (runnerController->runnerTutorialsController) runnerController->runnerTutorialsController->OnIntroEnd();
}

void CharacterPathKinematics::EndRun() {
    gameOver = true;
    ResetWobble();
    characterController->ResetCheckpointHit();
    mainCharacterAnimationController->EndRun();
    SetTimeOnPreviousSpeed(analyticsCurrentSpeed);
    Reset(worldSpacePosition, true, true);
}

// Level blocks and the speed they give.

void CharacterPathKinematics::SetInitialPathMesh(LevelBlockBehaviour* block) {
    PositionCharacterOnLane(1);
    SetNextPathMesh(block);
    // A step of no length applies the lane without advancing. It has to follow `SetNextPathMesh`,
    // because `Move` reads the block's end.
    UpdateMove(0);
}

void CharacterPathKinematics::SetNextPathMesh(LevelBlockBehaviour* block) {
    laneWidth = 1.25f;
    levelBlockBehaviour = block;
    const int blockSpeed = GetCurrentLevelBlock()->playerSpeed;
    // A block with a speed below 1 keeps the running speed of the one before, and the time record
    // isn't touched either.
    if (blockSpeed < 1) return;
    runningSpeed = static_cast<float>(blockSpeed);
    if (StageSpeed() == analyticsCurrentSpeed) return;
    // Books the time so far under the old speed before the new one replaces it. Going from 10 to
    // 12 closes the stretch run at 10. On a run's first block the old speed is 0, so nothing is
    // booked and the clock from `StartRun` runs on.
    SetTimeOnPreviousSpeed(analyticsCurrentSpeed);
    analyticsCurrentSpeed = StageSpeed();
}

LevelBlockData* CharacterPathKinematics::GetCurrentLevelBlock() const { return levelBlockBehaviour->levelBlock; }

int CharacterPathKinematics::StageSpeed() const { return levelBlockBehaviour->stageData->playerSpeed; }

void CharacterPathKinematics::SetTimeOnPreviousSpeed(int speed) {
    if (speed < 1 || runnerController->isInBenchmarkMode) return;
    runnerController->runnerStateData->AddSpeedDuration(speed, ToInt(Clock::SinceStart() - timeSinceSpeedStart));
    timeSinceSpeedStart = Clock::SinceStart();
}

void CharacterPathKinematics::LerpSpeedOfCharacterToPause(float speed) {
    lerpEventEnd = true;
    lerpSpeedEventEnd = speed;
    lerpAmountEventEnd = 0;
}

float CharacterPathKinematics::NextRunningSpeed(float deltaTime) {
    const auto stageSpeed = static_cast<float>(StageSpeed());
    // The order of these cases is their priority: braking beats the superpower, which beats the
    // climb. The boost comes last, and its delay isn't counted down while an earlier case returns.
    if (lerpEventEnd) {
        // The braking grows with the stage speed. At stage speed 12 and a factor of 0.5 the
        // character stands once the frame steps add up to 2; at 24, once they add up to 1. The cap
        // at 1 keeps the speed from turning negative.
        lerpAmountEventEnd += stageSpeed / 12 * lerpSpeedEventEnd * Clock::FrameStep();
        return stageSpeed * (1 - std::min(lerpAmountEventEnd, 1.0f));
    }
    const Superpower& superpower = runnerController->interludes->superpower;
    if (superpower.IsOn()) return stageSpeed * superpower.SpeedFactor();
    if (transitionUpTime > -1) {
        constexpr float climbSpeed = 12; // the clip of the climb is made for it
        if (transitionUpTime <= 0.5f) return Lerp(climbSpeed, runningSpeed, transitionUpTime * 2);
        if (transitionUpTime >= 1.667f) return Lerp(runningSpeed, climbSpeed, (transitionUpTime - 1.667f) * 2);
        return climbSpeed;
    }
    return GetIncreasedSpeed(stageSpeed, deltaTime);
}

// The update.

void CharacterPathKinematics::OnUpdate(float deltaTime) {
    WorkOffMoveQueue();
    if (runnerController->paused) return;
    // Called once with the whole time step, not in each movement step, because it also moves
    // timers on.
    runningSpeed = NextRunningSpeed(deltaTime);
    currentSpeed = runningSpeed;
    UpdateWobble();
    if (DipToWhiteController* dip = cameraFollowPlayer->dipToWhiteHeadStartEndController) dip->OnUpdate();
    MoveInSteps(deltaTime);
}

/// In one long step the character would miss triggers, and change lanes through what stands beside.
void CharacterPathKinematics::MoveInSteps(float deltaTime) {
    // A frame of 0.05 s becomes 3 steps of a sixtieth each. Very short frames round to 0, so the
    // minimum of 1 keeps them from being lost. The loop tests the pause again because a step may
    // itself pause the run.
    const int steps = std::max(1, RoundToInt(deltaTime * StepsPerSecond));
    for (int step = 0; step < steps && !runnerController->paused; ++step) {
        if (step > 0) {
            // The jump flag holds for the first step at most; after a frame of one step, the late
            // update clears it.
            wasJumpTriggeredThisFrame = false;
            runnerController->placeables
                ->ProcessPlaceablesToDelete(); // or the hero crashes into what a shield has just cleared
        }
        // `canMove` is read anew for each step, so a step that clears it also stops the remaining
        // ones from advancing.
        UpdateMove(canMove ? deltaTime / static_cast<float>(steps) : 0);
    }
}

void CharacterPathKinematics::UpdateMove(float deltaTime) {
    if (!crashed) {
        Move(deltaTime);
        const float frontZ = previousWorldSpacePosition.z + 1.1f * collisionController->boxExtents.x;
        gamePhysicsController->OnPhysicsPreUpdatePlaceables(frontZ, worldSpacePosition, deltaTime);
    }
    // Runs after a crash too, though the character no longer advances. It may set `crashed`
    // itself, which is why the flag is tested again below.
    UpdateMoveCollision(deltaTime);
    if (!crashed) gamePhysicsController->OnPhysicsPostUpdatePlaceables();
    previousWorldSpacePosition = worldSpacePosition;
}

void CharacterPathKinematics::Move(float deltaTime) {
    // Read before the base class moves the character, since that step may finish the change, and
    // its last stretch would then be missing from the lag.
    const bool changesLane = changingLane;
    const float before = currentLanePosition.x;
    AbstractCharacterPathKinematics::Move(deltaTime);
    // Moving right from x 0 to 0.4 makes the lag -0.4, so the model is still drawn at 0. A late
    // update of a sixtieth of a second then takes off 0.25 and leaves -0.15.
    if (changesLane) modelLag += before - currentLanePosition.x;
    if (currentLanePosition.z > levelBlockBehaviour->endPosition.z) runnerController->SetPlayerAtNextLevelBlock();
}

// The late update.

void CharacterPathKinematics::OnLateUpdate(bool updateOnlyCamera) {
    if (gameOver) return;
    if (!updateOnlyCamera) {
        constexpr float SidewaysSpeed = 15; // on a fast ride a lane takes one frame, which looks like a leap
        modelLag = MoveTowards(modelLag, 0, SidewaysSpeed * GameTime::deltaTime);
        characterController->characterTransform->SetPosition(worldSpacePosition + Right * modelLag);
        characterController->characterTransform->SetWorldRotation(worldspaceRotation);
        // The position set above is absolute and already contains any shift of the origin, so none
        // is left to apply.
        currentFrameOffset = Zero;
        ApplyRootMotion();
        if (!fallenDown) PlaceShadow();
    }
    cameraFollowPlayer->OnLateUpdate(worldSpacePosition, GameTime::deltaTime, updateOnlyCamera);
    // Has to come after the camera's update, whose transform it reads, and it replaces the model
    // position set above.
    if (isSnappingToCamera) SnapToCamera();
    wasJumpTriggeredThisFrame = false;
}

void CharacterPathKinematics::ApplyRootMotion() {
    Transform& root = *characterController->rootJoint;
    const Vector3 offset = root.LocalPosition();
    if (std::isnan(offset.z)) return;
    if (offset.z != 0) {
        const float step = previousRootOffset - offset.z;
        worldSpacePosition.z += step;
        if (runnerController->interludes->superpower.IsOn()) characterController->superpowerController->OnOffset(step);
        root.SetLocalPosition({offset.x, offset.y, 0});
    }
    previousRootOffset = offset.z;
}

void CharacterPathKinematics::PlaceShadow() {
    constexpr float fadePerUnit = 0.045f;
    constexpr float handOverTime = 1.5f; // from then on a transition's shadow lies where the character is going
    VqCharacterController& model = *characterController;
    const float ground = std::max(rooftopHeight, groundWorldSpacePosition.y);
    const float rootY = model.rootJoint->Position().y;

    if (transitionDownTime > 0 && transitionDownTime < handOverTime) {
        model.SetShadowValues(ground, std::abs(rootY - rooftopHeight) * 4); // also gone once he is below the roof
    } else if (transitionDownTime > 0 || transitionUpTime > handOverTime) {
        const float height = model.bodyJoint->Position().y + worldSpacePosition.y - transitionEndPosition.y;
        model.SetShadowValues(transitionEndPosition.y, height * fadePerUnit);
    } else {
        // Outside a climb, once the root is below the height where the last jump began or ended,
        // the shadow lies on the lane's floor or the roof. The second value is still measured from
        // `ground`: 2 units above it give 0.09.
        const bool belowTakeOff = transitionUpTime <= 0 && rootY < cachedJumpHeight;
        const float shadowY = belowTakeOff ? std::max(currentLanePosition.y, rooftopHeight) : ground;
        model.SetShadowValues(shadowY, (rootY - ground) * fadePerUnit);
    }
}

void CharacterPathKinematics::OnSnapToCamera(float offsetx, float offsety, float offsetz) {
    isSnappingToCamera = true;
    snapToCameraOffset = {offsetx, offsety, offsetz};
    snapToCameraBlend = 0;
}

void CharacterPathKinematics::SnapToCamera() {
    // At a speed of 10 the blend is complete after 0.1 s. From then on the model stays at the
    // camera point until `Reset` clears the flag. `worldSpacePosition` isn't changed, so movement
    // and collisions go on from the real place.
    snapToCameraBlend = std::min(snapToCameraBlend + snapToCameraSpeed * GameTime::deltaTime, 1.0f);
    const Vector3 target = cameraFollowPlayer->camera->GetTransform().PointToWorld(snapToCameraOffset);
    // The square root makes the pull strong at first and gentle at the end: a blend of 0.25 is
    // already half the way.
    characterController->characterTransform->SetPosition(
        Lerp(worldSpacePosition, target, std::sqrt(snapToCameraBlend)));
}

void CharacterPathKinematics::Register() {
    using This = CharacterPathKinematics;
    Class<This, AbstractCharacterPathKinematics>("CharacterPathKinematics")
        .Field("CollisionController", &This::collisionController)
        .Field("SmallObstacleHeight", &This::smallObstacleHeight)
        .Field("SnapToCameraSpeed", &This::snapToCameraSpeed);
}

}
