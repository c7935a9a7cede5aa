#include "ui_toolkit/scroll/InfiniteScrollViewController.h"

namespace Brenvik {

using namespace Engine;

// Going to an item

void InfiniteScrollViewController::CenterOnCell(int target) {
    index = target;
    if (!refreshCalled) return;
    const bool wasCentering = IsCenterLerping(), wasMoving = wasCentering || lerping;
    StopLerping();
    GetScrollRect().StopMovement();
    UpdateView();
    if (!finiteLogic) SetPosition(0.5f); // a finite list has been placed by filling it
    // What was under way has arrived.
    if (wasMoving) SnapEnded();
    if (wasCentering) onCenteringEnded();
}

int InfiniteScrollViewController::Step(int direction, bool stopFirst) {
    if (stopFirst) StopLerping();
    if (!IsTouchRectTransformNullOrEnabled() || Count() == 0) return index;
    const int target = GetCellDataIndex(index, direction);
    CenterOnCellAnimated(finiteLogic ? index + direction : target, direction, false);
    return target;
}

int InfiniteScrollViewController::GetNormalizedLengthToScrollTo(int target) const {
    const int steps = target - index;
    if (finiteLogic || std::abs(steps) <= Count() / 2) return steps;
    return steps > 0 ? steps - Count() : steps + Count();
}

void InfiniteScrollViewController::CenterOnCellAnimated(int target, int priority, bool modal) {
    StopLerping();
    GetScrollRect().StopMovement();
    EnableTouchRectTransform(!modal);
    int steps = GetNormalizedLengthToScrollTo(target);
    // A long way passes each container just once. A finite list goes all the way, or it would miss its end.
    if (!finiteLogic && std::abs(steps) > ContainerCount()) {
        steps = steps > 0 ? ContainerCount() : -ContainerCount();
        index = GetCellDataIndex(target, -steps);
    }
    if (priority != 0) steps = priority * std::abs(steps);
    const ScrollPages pages = Pages();
    // The index is that of the middle container, which needn't be the one on show: at the ends of a finite list, or in
    // the frame after a step.
    const int from = priority == 0 ? ContainerCount() / 2 : FindNearest(Position());
    stepsNotNormalized = pages.Size() * static_cast<float>(from + steps);
}

void InfiniteScrollViewController::EachLateFrame() {
    if (!stepsNotNormalized || !UpdateNormalizedPosition(*stepsNotNormalized)) return;
    StopLerping();
    SnapEnded();
    onCenteringEnded();
}

void InfiniteScrollViewController::StopLerping() {
    lerping = false;
    moving = false;
    StopCentering();
    swipeNextCell = true;
}

void InfiniteScrollViewController::StopCentering() {
    // A modal move that is cut short would lock the view for good.
    if (std::exchange(stepsNotNormalized, std::nullopt)) EnableTouchRectTransform(true);
}

void InfiniteScrollViewController::SnapEnded() {
    UpdateSwipeEnabled();
    swipeNextCell = true;
    onCellDragged = false;
    onSnappingEnded();
}

/// The spare containers of a short finite list are no pages.
ScrollPages InfiniteScrollViewController::Pages() const {
    return {finiteLogic ? std::min(ContainerCount(), Count()) : ContainerCount()};
}

int InfiniteScrollViewController::FindNearest(float position) const {
    return AbstractScrollViewController::FindNearest(Pages(), position);
}

// Fingers and buttons

void InfiniteScrollViewController::WhenPointerDown(PointerEvent&) {
    if (!(oneCellPerSwipe && onCellDragged)) StopLerping();
}

void InfiniteScrollViewController::WhenPointerUp(PointerEvent&) {
    const int shown = finiteLogic ? index - ContainerCount() / 2 + FindNearest(Position()) : index;
    if ((oneCellPerSwipe && onCellDragged) || (!dragged && snap)) CenterOnCellAnimated(shown, false);
    dragged = false;
}

void InfiniteScrollViewController::WhenDragBegins(PointerEvent&) {
    if (!dragEnabled) return;
    if (oneCellPerSwipe && onCellDragged && blockTouchesAfterOnCellPerSwipe)
        return GetScrollRect().SetDragEnabled(false);
    StopLerping();
    onCellDragged = true;
    dragStartNearest = FindNearest(Position());
}

void InfiniteScrollViewController::WhenDragged(PointerEvent&) {
    if (!GetScrollRect().IsDragEnabled()) return;
    lerping = false;
    StopCentering();
    dragged = true;
}

void InfiniteScrollViewController::WhenDragEnds(PointerEvent&) {
    dragged = false;
    if (snap && GetScrollRect().IsDragEnabled()) OnTouchEnd(0);
}

void InfiniteScrollViewController::OnContinuousPressEnded(int direction, bool wasTap) {
    if (wasTap)
        Step(direction, true);
    else
        OnTouchEnd(direction);
}

int InfiniteScrollViewController::PageAfterDrag(float position, float velocity) const {
    const int nearest = FindNearest(position);
    // Within an endless carousel the nearest page is always the middle one; at the ends of a finite one it isn't.
    const int resting = finiteLogic ? nearest : dragStartNearest;
    if (std::abs(velocity) <= inertiaCutoffMagnitude || (oneCellPerSwipe && nearest != dragStartNearest))
        return resting;
    const int steps = std::min(RoundToInt(std::abs(velocity) / inertiaCutoffMagnitude), ContainerCount());
    if (velocity < 0 && (position > 0.5f || !oneCellPerSwipe)) return nearest + steps;
    if (velocity > 0 && (position < 0.5f || !oneCellPerSwipe)) return nearest - steps;
    return resting;
}

/// `direction` is that of a held button, or 0 after a drag.
void InfiniteScrollViewController::OnTouchEnd(int direction) {
    const float position = Position();
    const float velocity = Velocity();
    if (clampVelocityValue > 0)
        GetScrollRect().SetVelocity(glm::clamp(GetScrollRect().Velocity(), -clampVelocityValue, clampVelocityValue));
    if (position <= 0 || position >= 1) {
        onCellDragged = false; // no snap follows that would end the swipe
        return;
    }
    const int page = direction != 0 ? Pages().Ahead(position, direction) : PageAfterDrag(position, velocity);
    targetSnap = oneCellPerSwipe && !swipeNextCell ? 0.5f : Pages().PositionOf(page);
    lerping = true;
    StopCentering();
}

}
