/*
 * Keeps a row or column of children scrolling without end by reusing the ones that leave the view.
 * Setup sizes and counts them; from then on changes of position reach UpdateView, which compares
 * each with the last one and may have MoveChild carry a child to the other end. Listeners can
 * empty and refill that child on the way.
 */
#include "ui_toolkit/scroll/InfiniteScrollRect.h"

#include "engine/interface/layout/LayoutElement.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void InfiniteScrollRect::SetCustomOtherAxis(float size) {
    customOtherAxis = size;
    RefreshCellCount();
}

void InfiniteScrollRect::Setup() {
    // The flag is set only once there is content and the object is active, so a call that comes
    // too early leaves the work to a later frame.
    if (!content || !GetObject().ActiveInTree() || std::exchange(isSetUp, true)) return;
    if (fullScrollView) {
        const float length = Ref(GetComponent<Rectangle>())->Size()[Axis()];
        for (const Transform* child : content->Children())
            if (auto* element = child->GetComponent<LayoutElement>())
                SetPageSize(*element, Axis(), length, customOtherAxis);
    }
    RefreshCellCount();
    averageChildSize = content->Size() / static_cast<float>(std::max(pages.count, 1));
}

void InfiniteScrollRect::EachLateFrame() {
    Setup();
    ScrollRectangle::EachLateFrame();
}

void InfiniteScrollRect::UpdateView(Vector2 position) {
    if (pages.count < 2) return;
    const float delta = (position - previousValue)[Axis()];
    const int nearest = FindNearest(position[Axis()]);
    // With five children the margin is 1: going to previous, a child moves at page 0 or 1, and
    // going to next, at page 3 or 4.
    const int margin = pages.count / 2 - 1;
    if (delta < 0 && nearest <= margin && !blockToPrevious) MoveChild(false);
    if (delta > 0 && nearest + margin >= pages.count - 1 && !blockToNext) MoveChild(true);
    // Read afresh, because MoveChild may have shifted the content, and that shift must not count
    // as scrolling in the next delta.
    previousValue = Position();
}

void InfiniteScrollRect::MoveChild(bool toNext) {
    // Children run rightwards or downwards, so the next end is the last child of a row and the first of a column.
    const bool toLast = toNext == horizontal;
    Rectangle& child = *Ref(content->Child(toLast ? 0 : content->ChildCount() - 1).GetComponent<Rectangle>());
    Vector2 shift(0);
    shift[Axis()] = (modifiedScale ? averageChildSize : child.Size())[Axis()];
    ShiftContent(toNext ? shift : -shift);

    (toNext ? onPreviousDespawned : onNextDespawned)(child);
    child.SetSiblingIndex(toLast ? content->ChildCount() - 1 : 0);
    const OnObjectEventDelegate& onSpawned = toNext ? onNextSpawned : onPreviousSpawned;
    onSpawned(child);
    // The side just left has a child to return to, so it opens again; the flag ahead stays as a
    // listener set it.
    if (!onSpawned.Empty()) (toNext ? blockToPrevious : blockToNext) = false;
}

void InfiniteScrollRect::WhenDragBegins(PointerEvent& event) {
    if (dragEnabled) ScrollRectangle::WhenDragBegins(event);
}

void InfiniteScrollRect::WhenDragged(PointerEvent& event) {
    if (dragEnabled) ScrollRectangle::WhenDragged(event);
}

void InfiniteScrollRect::Register() {
    Class<InfiniteScrollRect, ScrollRectangle>("InfiniteScrollRect")
        .Field("FullScrollView", &InfiniteScrollRect::fullScrollView)
        .Field("CustomOtherAxis", &InfiniteScrollRect::customOtherAxis)
        .Field("DragEnabled", &InfiniteScrollRect::dragEnabled)
        .Field("ModifiedScale", &InfiniteScrollRect::modifiedScale);
}

}
