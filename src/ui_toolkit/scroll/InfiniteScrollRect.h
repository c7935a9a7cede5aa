#pragma once

#include "engine/interface/controls/ScrollRectangle.h"
#include "ui_toolkit/scroll/ScrollPages.h"

namespace Brenvik {

/// A scroll rectangle without ends. Once it is a page away from the middle, the child at the far end moves to the near
/// one and the content shifts back by as much, so that nothing is seen to change. "Next" is right, or up.
class InfiniteScrollRect : public Engine::ScrollRectangle {
public:
    using OnObjectEventDelegate = Engine::CallbackList<Engine::Rectangle&>;

    OnObjectEventDelegate onNextSpawned, onPreviousSpawned, onNextDespawned, onPreviousDespawned;
    bool blockToNext = false, blockToPrevious = false;

    /// Children become as long as the view.
    void SetFullScrollView(bool value) { fullScrollView = value; }
    /// Shifts take the average length of the children instead of that of the one that moves.
    void SetModifiedScale(bool value) { modifiedScale = value; }
    void SetCustomOtherAxis(float size);
    void SetDragEnabled(bool value) { dragEnabled = value; }
    bool IsDragEnabled() const { return dragEnabled; }

    /// Sizes the children. It happens once, in the first frame at the latest.
    void Setup();
    void RefreshCellCount() { pages.count = content->ChildCount(); }
    const ScrollPages& Pages() const { return pages; }
    int FindNearest(float position) const { return pages.Nearest(position); }
    /// Moves one child at most.
    void UpdateView(Engine::Vector2 position);

    void WhenDragBegins(Engine::PointerEvent& event) override;
    void WhenDragged(Engine::PointerEvent& event) override;
    void WhenCreated() override { onChanged.Add(this, &InfiniteScrollRect::UpdateView); }
    void EachLateFrame() override;

    static void Register();

private:
    int Axis() const { return horizontal ? 0 : 1; }
    void MoveChild(bool toNext);

    ScrollPages pages;
    bool fullScrollView = true, modifiedScale = false, dragEnabled = true, isSetUp = false;
    std::optional<float> customOtherAxis;
    Engine::Vector2 averageChildSize{0}, previousValue{0};
};

}
