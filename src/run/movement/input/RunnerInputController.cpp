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
    strokes.fill({});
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
    if (!enable) return;
    characterPathKinematics->ClearInputQueue();
    for (auto& stroke : strokes)
        if (stroke && !IsFresh(stroke->movedAt))
            stroke = {.start = stroke->previous, .previous = stroke->previous, .canQueue = stroke->canQueue};
}

void RunnerInputController::RegisterTouchController(bool enable) {
    if (enable)
        mainTouchController->Register(this);
    else
        mainTouchController->Unregister(this);
}

bool RunnerInputController::IsFresh(double time) {
    constexpr double Seconds = 0.2;
    return Clock::SinceStart() - time <= Seconds;
}

void RunnerInputController::OnUpdate() {
    if (!inputEnabled) return;
    if (early && characterPathKinematics->CanQueueMoveAction()) {
        const EarlySwipe swipe = *early;
        early.reset();
        if (IsFresh(swipe.time)) Swipe(swipe.move, true);
    }
    if (Input::Pressed(Key::Up) || Input::Pressed(Key::W))
        SwipeUp(true);
    else if (Input::Pressed(Key::Down) || Input::Pressed(Key::S))
        SwipeDown(true);
    else if (Input::Pressed(Key::Left) || Input::Pressed(Key::A))
        SwipeLeft(true);
    else if (Input::Pressed(Key::Right) || Input::Pressed(Key::D))
        SwipeRight(true);
}

bool RunnerInputController::HandleTouch(const TouchWrapper& touch) {
    std::optional<Stroke>& stroke = strokes.at(touch.fingerId);
    if (touch.phase == Touch::Phase::Began) {
        stroke = {.start = touch, .previous = touch, .movedAt = Clock::SinceStart()};
    } else if (stroke && touch.phase == Touch::Phase::Stationary) {
        if (stroke->handled) TrackMove(*stroke, touch); // once it has rested, it may swipe again
    } else if (stroke && touch.phase == Touch::Phase::Moved) {
        TrackMove(*stroke, touch);
    } else if (stroke) {
        if (touch.phase == Touch::Phase::Ended && !stroke->handled) TouchedToMove(*stroke, touch, false);
        stroke.reset();
    }
    return true;
}

void RunnerInputController::TrackMove(Stroke& stroke, const TouchWrapper& touch) {
    const Vector3 before = stroke.previous.position - stroke.start.position;
    const Vector3 now = touch.position - stroke.start.position;
    const float turn = before == Zero ? 0 : Angle(before, now);
    const bool turned = turn > 45 || Inches(now) < stroke.previousLength;
    // A step counts for its time, or a calm swipe would be too slow for a display of 120 frames a second.
    const float steps = Clock::FrameStep() * 60;
    const float shortStep = minMoveDistance * maxStatDist * std::min(steps, 1.0f);
    const bool slow = Inches(touch.position - stroke.previous.position) < shortStep;
    stroke.slowSteps = slow ? stroke.slowSteps + steps : 0;
    const bool rested = stroke.slowSteps > maxAcumulations + 0.5f;
    stroke.movedAt = Clock::SinceStart();

    if (turned || rested) {
        stroke.start = turned ? stroke.previous : touch;
        stroke.handled = false;
        stroke.slowSteps = 0;
    }
    stroke.previousLength = Inches(touch.position - stroke.start.position);
    stroke.previous = touch;
    if (stroke.handled) TurnCorner(stroke, touch);

    if (!stroke.handled && TouchedToMove(stroke, touch, true)) {
        stroke.canQueue = false;
        stroke.handled = true;
        stroke.swipe = touch.position - stroke.start.position;
        stroke.corner = touch;
    }
}

void RunnerInputController::TurnCorner(Stroke& stroke, const TouchWrapper& touch) const {
    constexpr float LeastWay = 0.1f; // inches that show where the finger is going
    constexpr float LeastTurn = 60;  // degrees; a thumb draws slight arcs
    const Vector3 way = touch.position - stroke.corner.position;
    if (Inches(way) < LeastWay) return;
    if (Angle(stroke.swipe, way) > LeastTurn && DirectionOf(way) != DirectionOf(stroke.swipe)) {
        stroke.start = stroke.corner;
        stroke.previousLength = Inches(way);
        stroke.handled = false;
        stroke.slowSteps = 0;
    }
    stroke.corner = touch;
}

bool RunnerInputController::TouchedToMove(const Stroke& stroke, const TouchWrapper& touch, bool fromMove) {
    // One that is still being drawn may count in full a moment later.
    if (!inputEnabled && (fromMove || !IsFresh(stroke.movedAt))) return false;
    const Vector3 drawn = touch.position - stroke.start.position;
    InputDirection direction = DirectionOf(drawn);
    float shortest = minMoveDistance;
    const bool mayBeCurl = !stroke.canQueue; // a thumb that has swiped curls as it lifts
    if (fromMove || mayBeCurl)
        shortest *= direction == InputDirection::Up ? minDragDistVertical : minDragDistHorizontal;
    const bool valid = Inches(drawn) >= shortest;
    if (!valid) direction = InputDirection::Last;
    if (inputStats) inputStats->AddTouch(stroke.start.position, touch.position, valid, direction);

    switch (direction) {
    case InputDirection::Up:
        SwipeUp(stroke.canQueue);
        break;
    case InputDirection::Down:
        SwipeDown(stroke.canQueue);
        break;
    case InputDirection::Left:
        SwipeLeft(stroke.canQueue);
        break;
    case InputDirection::Right:
        SwipeRight(stroke.canQueue);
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
    if (inputEnabled && characterPathKinematics->CanQueueMoveAction())
        characterPathKinematics->QueueMoveAction(move, mayQueue);
    else
        early = {.move = move, .time = Clock::SinceStart()};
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
