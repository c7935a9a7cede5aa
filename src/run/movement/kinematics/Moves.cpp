#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "animation/GameTime.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardGadgetController.h"

// A move that can't be carried out yet goes back into the queue, where it waits unless a newer one replaces it.

namespace Brenvik::Velmora {

// What is accepted.

void AbstractCharacterPathKinematics::QueueMoveAction(MoveActions moveAction, bool canQueue) {
    const MoveActions previous = std::exchange(previousMoveAction, moveAction);
    if (!CanQueueMoveAction()) return;

    const bool isSideways = moveAction == MoveActions::Left || moveAction == MoveActions::Right;
    const bool fitsNow = IsInTheAir() ? moveAction == MoveActions::Down || (isSideways && moveAction != previous)
                                      : !changingLane && DuckTimeoutPassed();
    if (!canQueue && !fitsNow) return;
    if (moveQueue.Count() == moveQueue.Capacity()) moveQueue.RemoveAt(0);
    moveQueue.Add(moveAction);
}

void CharacterPathKinematics::SetAllowedInputFilter(MoveActions filter) {
    currentInputFilter = filter;
    pausedInputFilter = filter;
}

void CharacterPathKinematics::ResetInput() {
    inputPaused = false;
    ClearAllowedInputFilter();
}

bool CharacterPathKinematics::TryPauseInput() {
    if (inputPaused) return false;
    inputPaused = true;
    pausedInputFilter = std::exchange(currentInputFilter, MoveActions::None);
    ClearInputQueue();
    return true;
}

bool CharacterPathKinematics::TryResumeInput() {
    if (!inputPaused) return false;
    inputPaused = false;
    currentInputFilter = pausedInputFilter;
    ClearInputQueue();
    return true;
}

void CharacterPathKinematics::WorkOffMoveQueue() {
    if (moveQueue.empty()) return;
    const MoveActions move = moveQueue[moveQueue.size() - 1];
    ClearInputQueue();
    switch (move) {
    case MoveActions::Left:
        HandleLeftAction();
        break;
    case MoveActions::Right:
        HandleRightAction();
        break;
    case MoveActions::Up:
        HandleUpAction();
        break;
    case MoveActions::Down:
        HandleDownAction();
        break;
    default:
        break;
    }
}

// Up.

void CharacterPathKinematics::HandleUpAction() {
    if (!Allows(currentInputFilter, MoveActions::Up) || !canJump) return;
    switch (currentRunnerState) {
    case Runner::RunnerState::Running:
    case Runner::RunnerState::Jetbiking:
    case Runner::RunnerState::SupersonicBoarding:
        HandleUp();
        break;
    case Runner::RunnerState::Snowballing:
        runnerController->interludes->snowball.SpeedUp();
        break;
    case Runner::RunnerState::LaserShiping:
        LaserShipUpAction();
        break;
    case Runner::RunnerState::Kiting:
        break;
    }
}

void CharacterPathKinematics::HandleUp() {
    if (isNearGround && (!IsInTheAir() || changingLane)) {
        Jump();
        onActionUp();
    } else {
        moveQueue.Add(MoveActions::Up);
    }
}

// Down.

void CharacterPathKinematics::HandleDownAction() {
    if (!Allows(currentInputFilter, MoveActions::Down) || runnerController->interludes->snowball.IsOn()) return;
    if (IsInTheAir())
        HandleDownInAir();
    else
        HandleDown();
}

bool CharacterPathKinematics::CanSlam() const {
    return !animateSuperJump && !animateCraneJump && !runnerController->interludes->kite.IsOn() && !isSwinging;
}

void CharacterPathKinematics::HandleDownInAir() {
    onActionDown();
    if (isLaserShiping) {
        LaserShipDownAction();
    } else if (CanSlam()) {
        SlamDown();
        mainCharacterAnimationController->SetAnimationAction(Animation::Action::Duck);
    }
}

void CharacterPathKinematics::HandleDown() {
    if (!DuckTimeoutPassed()) {
        moveQueue.Add(MoveActions::Down);
        return;
    }
    onActionDown();
    if (!isOnGround && !runnerController->interludes->rope.IsOn() && CanSlam()) SlamDown();
    duckStartTime = GameTime::time;
    mainCharacterAnimationController->SetAnimationAction(Animation::Action::Duck);
}

// Left and right.

void CharacterPathKinematics::HandleSideAction(MoveActions side) {
    if (!Allows(currentInputFilter, side)) return;
    if (!changingLane) {
        previousJumpedLeft = false;
        previousJumpedRight = false;
    }
    if (currentRunnerState != Runner::RunnerState::SupersonicBoarding)
        NormalJump(side);
    else
        SupersonicBoardLoopToDirection(side == MoveActions::Left ? LoopingDirection::Left : LoopingDirection::Right);
}

void CharacterPathKinematics::NormalJump(MoveActions side) {
    const bool left = side == MoveActions::Left;
    bool& alreadyWentThatWay = left ? previousJumpedLeft : previousJumpedRight;
    if (alreadyWentThatWay) {
        moveQueue.Add(side);
        return;
    }
    if (changingLane) {
        ReverseChangeLane();
        ++changeLaneIndex;
    } else {
        if (currentLane == (left ? 0 : 2)) return;
        ChangeLane(left);
    }
    alreadyWentThatWay = true;

    if (!animateSuperJump && !animateCraneJump && !isSwinging && kiteState != KitingState::Descending &&
        !runnerController->interludes->snowball.IsOn())
        mainCharacterAnimationController->SetAnimationAction(left ? Animation::Action::Left : Animation::Action::Right);
    if (left)
        onActionLeft();
    else
        onActionRight();
}

void CharacterPathKinematics::SupersonicBoardLoopToDirection(LoopingDirection direction) {
    const bool left = direction == LoopingDirection::Left;
    if (!isLoopingAllowed || !isOnGround) {
        if (!isInsideLoopingTunnel) NormalJump(left ? MoveActions::Left : MoveActions::Right);
        return;
    }
    if (isInLoopingAnimation) return;
    Engine::Component* gadget =
        runnerController->runnerGadgetsController->GetGadgetControllerByType(GadgetType::SupersonicBoard);
    if (auto* board = dynamic_cast<SupersonicBoardGadgetController*>(gadget))
        board->SetSupersonicBoardAction(left ? SupersonicBoardAction::TunnelLoopLeft
                                             : SupersonicBoardAction::TunnelLoopRight);
}

void CharacterPathKinematics::AnimateCharacterToMiddleLane() {
    if (currentLane == 1) return;
    // Unlike a swipe it never waits for the change that is running.
    previousJumpedLeft = false;
    previousJumpedRight = false;
    NormalJump(currentLane == 0 ? MoveActions::Right : MoveActions::Left);
}

}
