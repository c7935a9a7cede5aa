#include "engine/time/Clock.h"
#include "ui_toolkit/scroll/ScrollViewController.h"

namespace Brenvik {

using namespace Engine;

// Pages

void ScrollViewController::RefreshSnapParameters() {
    pages.count = Count();
    if (!snap || pages.count == 0) return;
    targetIndexInternal = FindNearest(Position());
    Clamp();
}

int ScrollViewController::TargetIndex() {
    if (!snap) return std::numeric_limits<int>::min();
    targetIndexInternal = FindNearest(Position());
    return targetIndexInternal;
}

void ScrollViewController::SetLimits(int first, int last) {
    clampMinPos = pages.PositionOf(first);
    clampMaxPos = pages.PositionOf(last);
    Clamp();
}

void ScrollViewController::Clamp() {
    if (clampMinPos && Position() < *clampMinPos) SetPosition(*clampMinPos);
    if (clampMaxPos && Position() > *clampMaxPos) SetPosition(*clampMaxPos);
}

void ScrollViewController::SnapTo(int page) {
    StopAnimating();
    targetSnap = Engine::Clamp(pages.PositionOf(page), clampMinPos.value_or(0), clampMaxPos.value_or(1));
    targetIndexInternal = pages.Nearest(targetSnap);
    lerping = true;
}

void ScrollViewController::StopLerping() {
    lerping = false;
    moving = false;
}

// Fingers and buttons

void ScrollViewController::WhenPointerDown(PointerEvent&) {
    StopLerping();
    StopAnimating();
}

void ScrollViewController::WhenPointerUp(PointerEvent&) {
    if (!dragged && snap) SnapTo(targetIndexInternal);
    dragged = false;
}

void ScrollViewController::WhenDragBegins(PointerEvent&) { StopLerping(); }

void ScrollViewController::WhenDragged(PointerEvent&) {
    dragged = true;
    StopLerping();
    Clamp();
    if (snap && std::exchange(dragInit, false)) dragStartNearest = FindNearest(Position());
}

void ScrollViewController::WhenDragEnds(PointerEvent&) {
    dragged = false; // a drag that began on a button ends without a release
    dragInit = true;
    Clamp();
    if (!snap) return;
    const float position = Position();
    targetIndexInternal = FindNearest(position);
    if (targetIndexInternal == dragStartNearest && std::abs(Velocity()) > inertiaCutoffMagnitude)
        targetIndexInternal = pages.Clamp(dragStartNearest + (Velocity() < 0 ? 1 : -1));
    if (position > 0 && position < 1) SnapTo(targetIndexInternal);
}

void ScrollViewController::OnContinuousPressApplied() {
    StopLerping();
    StopAnimating();
}

void ScrollViewController::OnContinuousPressEnded(int direction, bool wasTap) {
    SnapTo(wasTap ? pages.Nearest(Position()) + direction : pages.Ahead(Position(), direction));
}

// Centring

void ScrollViewController::CenterOnCell(int index) {
    if (Rectangle* container = GetContainer(index))
        CenterOnCellRectTransform(container);
    else
        CenterOnNormalizedPosition({0, 1});
}

void ScrollViewController::CenterAtOnce() {
    if (!centerOnCellTransform && !centerOnNonCellTransform && !centerOnNormalizedPositionVector) return;
    StopLerping();
    ScrollRectangle& scroll = GetScrollRect();
    if (const Rectangle* cell = std::exchange(centerOnCellTransform, nullptr))
        scroll.SetPosition(GetCenterOnCellTargetPosition(*cell));
    if (const Rectangle* any = std::exchange(centerOnNonCellTransform, nullptr)) {
        const Vector3 topLeft = GetContent().LocalCorners()[1];
        scroll.SetPosition(PositionCentring(GetContent().PointToLocal(any->Position()) - topLeft));
    }
    if (const auto position = std::exchange(centerOnNormalizedPositionVector, std::nullopt))
        SetPosition(Clamp01((*position)[Axis()]));
    targetIndexInternal = pages.Nearest(Position()); // or a tap would lead back to the page before
}

void ScrollViewController::CenterOnCellAnimated(int index, bool modal) {
    const Rectangle* container = GetContainer(index);
    if (!container) return;
    EnableTouchRectTransform(!modal);
    GetScrollRect().StopMovement();
    StopLerping();
    centeringNormalizedPosition = GetCenterOnCellTargetPosition(*container)[Axis()];
}

void ScrollViewController::CenterAnimated() {
    if (!centeringNormalizedPosition || !UpdateNormalizedPosition(*centeringNormalizedPosition)) return;
    StopAnimating();
    targetIndexInternal = pages.Nearest(Position());
    onCenteringEnded();
}

void ScrollViewController::StopAnimating() {
    if (!std::exchange(centeringNormalizedPosition, std::nullopt)) return;
    moving = false;
    EnableTouchRectTransform(true); // a modal move that is cut short would lock the view for good
}

// Scrollbar

void ScrollViewController::OnScrollBarValueChanged(Vector2) {
    if (!ActiveAndEnabled() || Count() == 0) return;
    if (GetContent().Size()[Axis()] <= Ref(GetScrollRect().GetComponent<Rectangle>())->Size()[Axis()]) return;
    StopRoutines();
    if (scrollbarFadeAway && scrollbarCanvasGroup) StartRoutine(FadeScrollbar());
}

Routine ScrollViewController::FadeScrollbar() {
    constexpr float FadeSpeed = 3.33333f, StaySeconds = 0.3f;
    if (scrollbarHandleImage) scrollbarHandleImage->SetEnabled(true);
    while (scrollbarCanvasGroup->GetAlpha() < 1) {
        scrollbarCanvasGroup->SetAlpha(
            MoveTowards(scrollbarCanvasGroup->GetAlpha(), 1, Clock::FrameStep() * FadeSpeed));
        co_await NextFrame();
    }
    co_await Seconds(StaySeconds);
    while (scrollbarCanvasGroup->GetAlpha() > 0) {
        scrollbarCanvasGroup->SetAlpha(
            MoveTowards(scrollbarCanvasGroup->GetAlpha(), 0, Clock::FrameStep() * FadeSpeed));
        co_await NextFrame();
    }
    if (scrollbarHandleImage) scrollbarHandleImage->SetEnabled(false);
}

}
