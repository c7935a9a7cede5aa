#include "engine/interface/controls/ScrollRectangle.h"

#include "engine/interface/EventSystem.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"

namespace Engine {
namespace {

constexpr float WheelStep = 90;        // units
constexpr float SlowEnoughToTap = 150; // units a second

/// The farther it is pulled over its end, the harder it goes.
float Rubber(float over, float viewSize) {
    if (viewSize <= 0 || over == 0) return 0;
    return (1 - 1 / (std::abs(over) * 0.55f / viewSize + 1)) * viewSize * (over < 0 ? -1.0f : 1.0f);
}

}

Rectangle& ScrollRectangle::GetViewport() const {
    return viewport ? *viewport : const_cast<Rectangle&>(static_cast<const Rectangle&>(GetTransform()));
}

ScrollRectangle::Extent ScrollRectangle::GetExtent() const {
    const Rectangle& view = GetViewport();
    const Rect seen = view.GetRect();
    Extent extent{{seen.x, seen.y}, {seen.x + seen.width, seen.y + seen.height}, Vector2(1e9f), Vector2(-1e9f)};
    const bool isChild = content->Parent() == &view; // the usual case, which needs no way through the world
    for (Vector3 corner : content->LocalCorners()) {
        const Vector3 at =
            isChild ? content->LocalPosition() + Rotate(content->LocalRotation(), corner * content->LocalScale())
                    : view.PointToLocal(content->PointToWorld(corner));
        extent.least = glm::min(extent.least, Vector2(at));
        extent.most = glm::max(extent.most, Vector2(at));
    }
    return extent;
}

Vector2 ScrollRectangle::Position() const { return content ? PositionIn(GetExtent()) : Vector2(0); }

Vector2 ScrollRectangle::PositionIn(const Extent& extent) {
    Vector2 position;
    for (int axis : {0, 1}) {
        const float hidden = (extent.most - extent.least - extent.viewMost + extent.viewLeast)[axis];
        const float before = extent.viewLeast[axis] - extent.least[axis];
        position[axis] = hidden > 0.01f ? before / hidden : before > 0 ? 1.0f : 0.0f;
    }
    return position;
}

void ScrollRectangle::SetPositionAlong(int axis, float value) {
    if (!content) return;
    const Extent extent = GetExtent();
    const float hidden = (extent.most - extent.least - extent.viewMost + extent.viewLeast)[axis];
    const bool hangsFromTop = axis == 1 && hidden <= 0; // short content would only glide back there
    const float by = hangsFromTop ? extent.viewMost[axis] - extent.most[axis]
                                  : extent.viewLeast[axis] - value * std::max(hidden, 0.0f) - extent.least[axis];
    if (std::abs(by) < 0.01f) return;
    Vector2 position = content->AnchoredPosition();
    position[axis] += by;
    content->SetAnchoredPosition(position);
    velocity[axis] = 0;
}

void ScrollRectangle::SetPosition(Vector2 value) {
    SetPositionAlong(0, value.x);
    SetPositionAlong(1, value.y);
}

void ScrollRectangle::SetContentPosition(Vector2 position) {
    const Vector2 now = content->AnchoredPosition();
    for (int axis : {0, 1})
        if (!Moves(axis)) position[axis] = now[axis];
    content->SetAnchoredPosition(position);
}

Vector2 ScrollRectangle::Overshoot(Vector2 delta) const {
    if (movement == Movement::Free || !content) return Vector2(0);
    const Extent extent = GetExtent();
    Vector2 back(0);
    for (int axis : {0, 1}) {
        if (!Moves(axis)) continue;
        const float before = extent.viewLeast[axis] - extent.least[axis] - delta[axis],
                    behind = extent.viewMost[axis] - extent.most[axis] - delta[axis];
        const bool fits = behind >= before;
        const float toStart = axis == 0 ? before : behind; // at the left, or at the top
        const float by = fits ? toStart : std::max(behind, 0.0f) + std::min(before, 0.0f);
        if (std::abs(by) > 0.001f) back[axis] = by;
    }
    return back;
}

void ScrollRectangle::ShiftContent(Vector2 by) {
    if (!content || by == Vector2(0)) return;
    content->SetAnchoredPosition(content->AnchoredPosition() + by);
    contentStart += by;
    lastContent += by;
    lastExtent = {}; // who moves it back to where it was in the same frame has moved it all the same
}

// Fingers and wheel

/// Who touches a list that glides wants to stop it, not what happens to come by.
void ScrollRectangle::WhenDragMayBegin(PointerEvent& event) {
    if (glm::length(velocity) > SlowEnoughToTap) event.canClick = false;
    velocity = Vector2(0);
}

void ScrollRectangle::WhenDragBegins(PointerEvent& event) {
    if (!content || !ActiveAndEnabled()) return;
    const auto point = EventSystem::PixelToRectangle(GetViewport(), event.position, event.pressCamera);
    if (!point) return;
    dragStart = *point;
    contentStart = content->AnchoredPosition();
    dragging = true;
}

void ScrollRectangle::WhenDragged(PointerEvent& event) {
    if (!dragging || !content || !ActiveAndEnabled()) return;
    const auto point = EventSystem::PixelToRectangle(GetViewport(), event.position, event.pressCamera);
    if (!point) return;
    Vector2 target = contentStart + *point - dragStart;
    const Vector2 back = Overshoot(target - content->AnchoredPosition()), view = GetViewport().Size();
    target += back;
    if (movement == Movement::Elastic) target -= Vector2(Rubber(back.x, view.x), Rubber(back.y, view.y));
    SetContentPosition(target);
}

void ScrollRectangle::WhenDragEnds(PointerEvent& event) {
    (void)event;
    dragging = false;
}

void ScrollRectangle::WhenWheelTurns(PointerEvent& event) {
    if (!content) return;
    // One wheel serves both directions.
    Vector2 by(-event.wheel.x, -event.wheel.y);
    if (!vertical && by.x == 0) by = {by.y, 0};
    const Vector2 position = content->AnchoredPosition() + by * (WheelStep * wheelFactor);
    velocity = Vector2(0);
    SetContentPosition(position + Overshoot(position - content->AnchoredPosition()));
}

// Each frame

void ScrollRectangle::Glide(float step) {
    const Vector2 back = Overshoot();
    if (back == Vector2(0) && velocity == Vector2(0)) return;
    Vector2 position = content->AnchoredPosition();
    for (int axis : {0, 1}) {
        if (movement == Movement::Elastic && back[axis] != 0) {
            position[axis] =
                SmoothDamp(position[axis], position[axis] + back[axis], velocity[axis], elasticity, 1e9f, step);
            if (std::abs(velocity[axis]) < 1) velocity[axis] = 0;
        } else if (inertia && Moves(axis)) {
            velocity[axis] *= std::pow(deceleration, step);
            if (std::abs(velocity[axis]) < 1) velocity[axis] = 0;
            position[axis] += velocity[axis] * step;
        } else {
            velocity[axis] = 0;
        }
    }
    if (movement == Movement::Clamped) {
        const Vector2 over = Overshoot(position - content->AnchoredPosition());
        position += over;
        for (int axis : {0, 1})
            if (over[axis] != 0) velocity[axis] = 0; // it has come to its end
    }
    SetContentPosition(position);
}

void ScrollRectangle::EachLateFrame() {
    if (!content) return;
    const float step = Clock::FrameStep();
    if (!dragging) {
        Glide(step);
    } else if (inertia && step > 0) {
        velocity = Lerp(velocity, (content->AnchoredPosition() - lastContent) / step, step * 10);
    }
    lastContent = content->AnchoredPosition();
    Notify();
}

void ScrollRectangle::Notify() {
    const Extent extent = GetExtent();
    if (extent == lastExtent) return; // the position won't do: content that fits the view has one wherever it glides
    lastExtent = extent;
    const Vector2 position = PositionIn(extent);
    const Vector2 part = (extent.viewMost - extent.viewLeast) / glm::max(extent.most - extent.least, Vector2(0.01f));
    if (horizontalBar) horizontalBar->Follow(position.x, part.x);
    if (verticalBar) verticalBar->Follow(position.y, part.y);
    onChanged(position);
}

void ScrollRectangle::MoveByBar(int axis, float value) {
    velocity = Vector2(0);
    SetPositionAlong(axis, value);
}

void ScrollRectangle::WhenEnabled() {
    if (horizontalBar) horizontalBar->onChanged.Add(this, &ScrollRectangle::MoveAcross);
    if (verticalBar) verticalBar->onChanged.Add(this, &ScrollRectangle::MoveUp);
    if (content) lastContent = content->AnchoredPosition();
}

void ScrollRectangle::WhenDisabled() {
    if (horizontalBar) horizontalBar->onChanged.Remove(this, &ScrollRectangle::MoveAcross);
    if (verticalBar) verticalBar->onChanged.Remove(this, &ScrollRectangle::MoveUp);
    dragging = false;
    velocity = Vector2(0);
}

}
