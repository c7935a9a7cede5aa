#include "run/movement/input/RunnerInputController.h"

#include <algorithm>
#include <cmath>

#include "core/util/BuildConfig.h"
#include "engine/device/Device.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "screens/touch/MainTouchController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerInputController::InputStatistics::AddTouch(Vector3 start, Vector3 end, bool valid,
                                                      InputDirection direction) {
    if (touchHistory.size() == Capacity) touchHistory.erase(touchHistory.begin());
    touchHistory.push_back({start, end, valid, direction});
}

void RunnerInputController::Init() {
    UpdateMinMoveDistance();
    SetSwipeSwipeSettings(false);
    if (BuildConfig::IsProdOrDevel()) inputStats.emplace().touchHistory.reserve(InputStatistics::Capacity);
}

void RunnerInputController::Reset() {
    strokeStart.reset();
    canQueue = false;
    moveHandled = false;
    previousDistanceFromSaved = 0;
    acumulationCounter = 0;
    early.reset();
    SetSwipeSwipeSettings(false);
}

void RunnerInputController::UpdateMinMoveDistance() {
    dpi = std::max(50.0f, DeviceFacts::Get().dotsPerInch);
    minMoveDistance = minDistance;
}

void RunnerInputController::SetSwipeSwipeSettings(bool special) {
    usableVerticalAxisAngle = special ? 180 : VerticalAxisAngle;
    usableHorizontalAxisAngle = special ? 0 : HorizontalAxisAngle;
}

void RunnerInputController::EnableInput(bool enable) {
    if (inputEnabled == enable) return;
    inputEnabled = enable;
    if (enable) characterPathKinematics->ClearInputQueue();
}

void RunnerInputController::RegisterTouchController(bool enable) {
    if (enable)
        mainTouchController->Register(this);
    else
        mainTouchController->Unregister(this);
}

void RunnerInputController::OnUpdate() {
    if (!inputEnabled) return;
    CarryOutEarlySwipe();
    bool hasMoved = false;
    const auto press = [&](Key arrow, Key letter, MoveActions move) {
        if (!Input::Pressed(arrow) && !Input::Pressed(letter)) return;
        if (!std::exchange(hasMoved, true))
            Swipe(move, true);
        else
            early = {.move = move, .time = Clock::SinceStart()}; // of two at once the second follows in the next frame
    };
    press(Key::Up, Key::W, MoveActions::Up);
    press(Key::Down, Key::S, MoveActions::Down);
    press(Key::Left, Key::A, MoveActions::Left);
    press(Key::Right, Key::D, MoveActions::Right);
}

bool RunnerInputController::HandleTouch(const TouchWrapper& touch) {
    if (touch.phase == Touch::Phase::Began) {
        strokeStart = touch;
        previousTouch = touch;
        canQueue = true;
        moveHandled = false;
        previousDistanceFromSaved = 0;
        acumulationCounter = 0;
        return true;
    }
    if (!strokeStart || strokeStart->fingerId != touch.fingerId) return true;

    if (touch.phase == Touch::Phase::Moved) {
        TrackMove(touch);
    } else if (touch.phase != Touch::Phase::Stationary) {
        if (touch.phase == Touch::Phase::Ended && !moveHandled) TouchedToMove(touch, false);
        strokeStart.reset();
    }
    return true;
}

void RunnerInputController::TrackMove(const TouchWrapper& touch) {
    const Vector3 strokeBefore = previousTouch.position - strokeStart->position;
    const Vector3 stroke = touch.position - strokeStart->position;
    const float turn = strokeBefore == Zero ? 0 : Angle(strokeBefore, stroke);
    const bool turned = turn > 45 || Inches(stroke) < previousDistanceFromSaved;
    // A step counts for its time, or a calm swipe would be too slow for a display of 120 frames a second.
    const float steps = std::min(Clock::FrameStep() * 60, 1.0f);
    const bool slow = Inches(touch.position - previousTouch.position) < minMoveDistance * maxStatDist * steps;
    previousDistanceFromSaved = Inches(stroke);

    if (turned || (slow && (moveHandled || acumulationCounter >= std::round(maxAcumulations)))) {
        strokeStart = turned ? previousTouch : touch;
        moveHandled = false;
        acumulationCounter = 0;
    } else if (slow) {
        acumulationCounter += steps;
    }
    previousTouch = touch;

    if (!moveHandled && TouchedToMove(touch, true)) {
        canQueue = false;
        moveHandled = true;
    }
}

bool RunnerInputController::TouchedToMove(const TouchWrapper& touch, bool fromMove) {
    if (!inputEnabled && fromMove) return false; // the finger may still be down when swipes count again
    const Vector3 stroke = touch.position - strokeStart->position;
    InputDirection direction = DirectionOf(stroke);
    float shortest = minMoveDistance;
    if (fromMove) shortest *= direction == InputDirection::Up ? minDragDistVertical : minDragDistHorizontal;
    const bool valid = Inches(stroke) >= shortest;
    if (!valid) direction = InputDirection::Last;
    if (inputStats) inputStats->AddTouch(strokeStart->position, touch.position, valid, direction);

    switch (direction) {
    case InputDirection::Up:
        SwipeUp(canQueue);
        break;
    case InputDirection::Down:
        SwipeDown(canQueue);
        break;
    case InputDirection::Left:
        SwipeLeft(canQueue);
        break;
    case InputDirection::Right:
        SwipeRight(canQueue);
        break;
    case InputDirection::Last:
        break;
    }
    return valid;
}

RunnerInputController::InputDirection RunnerInputController::DirectionOf(Vector3 stroke) const {
    // Clockwise from straight up, to a hundredth of a degree so that rounding doesn't decide at a sector's edge.
    float angle = std::round(std::atan2(stroke.x, stroke.y) * ToDegrees * 100) / 100;
    if (angle < 0) angle += 360;

    const float leftEnds = 360 - usableVerticalAxisAngle / 2;
    const float downEnds = leftEnds - usableHorizontalAxisAngle;
    const float rightEnds = downEnds - usableVerticalAxisAngle;
    if (angle <= usableVerticalAxisAngle / 2 || angle >= leftEnds) return InputDirection::Up;
    if (angle > downEnds) return InputDirection::Left;
    return angle <= rightEnds ? InputDirection::Right : InputDirection::Down;
}

float RunnerInputController::Inches(Vector3 pixels) const { return Length(pixels) / dpi; }

void RunnerInputController::Swipe(MoveActions move, bool mayQueue) {
    early.reset();
    if (!inputEnabled || !characterPathKinematics->CanQueueMoveAction())
        early = {.move = move, .time = Clock::SinceStart()};
    if (inputEnabled) characterPathKinematics->QueueMoveAction(move, mayQueue);
}

void RunnerInputController::CarryOutEarlySwipe() {
    constexpr double LastMoment = 0.2; // seconds
    if (!early || !characterPathKinematics->CanQueueMoveAction()) return;
    const EarlySwipe swipe = *early;
    early.reset();
    if (Clock::SinceStart() - swipe.time <= LastMoment) Swipe(swipe.move, true);
}

void RunnerInputController::SwipeUp(bool mayQueue) { Swipe(MoveActions::Up, mayQueue); }

void RunnerInputController::SwipeDown(bool mayQueue) { Swipe(MoveActions::Down, mayQueue); }

void RunnerInputController::SwipeLeft(bool mayQueue) { Swipe(MoveActions::Left, mayQueue); }

void RunnerInputController::SwipeRight(bool mayQueue) { Swipe(MoveActions::Right, mayQueue); }

void RunnerInputController::Register() {
    using This = RunnerInputController;
    Class<This, TouchController>("RunnerInputController")
        .Field("CharacterPathKinematics", &This::characterPathKinematics)
        .Field("MinDistance", &This::minDistance)
        .Field("MinDragDistVertical", &This::minDragDistVertical)
        .Field("MinDragDistHorizontal", &This::minDragDistHorizontal)
        .Field("MaxStatDist", &This::maxStatDist)
        .Field("MaxAcumulations", &This::maxAcumulations);
}

}
