#pragma once

#include "engine/interface/FadeGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/layout/LayoutElement.h"
#include "ui_toolkit/scroll/AbstractScrollViewController.h"

namespace Brenvik {

/// A list of any length that keeps cells only for the items on the screen. Fill it with `Clear`, `Add` for each item,
/// and `RefreshView`.
///
/// Every item has an empty container in the content, which needs a layout group and a size fitter. A container is as
/// large as the `LayoutElement` of the item's cell template says, or as the template itself if that has none.
class ScrollViewController : public AbstractScrollViewController {
public:
    Engine::Ref<Engine::LayoutElement> customContainerPrefab; // optional
    bool fullScreen = false;                                  // each container is as long as the view
    std::optional<float> customOtherAxis;                     // and then this wide
    Engine::Ref<Engine::Scrollbar> scrollbar;                 // optional
    Engine::Ref<Engine::Graphic> scrollbarHandleImage;        // optional
    Engine::Ref<Engine::FadeGroup> scrollbarCanvasGroup;
    bool scrollbarFadeAway = true;

    void Add(Item item) override;
    void Clear() override;
    void Insert(int index, Item item) override;
    void RemoveAt(int index) override;
    /// An item of the same class takes over the cell of the old one; any other gets a cell at once.
    void Set(int index, Item item) override;
    void RefreshView() override;
    void ForceUpdateCells() override;
    /// Returns none for an index outside the list.
    Engine::Rectangle* GetContainer(int index) const;
    Engine::LayoutElement* GetContainerPrefab() const { return customContainerPrefab; }
    Engine::Scrollbar* GetScrollBar() const { return scrollbar; }

    // Pages: there is one for each item.
    void RefreshSnapParameters();
    /// The nearest page, or the lowest int if the view doesn't snap.
    int TargetIndex();
    int FindNearest(float position) const { return AbstractScrollViewController::FindNearest(pages, position); }
    /// Keeps drags between the positions of two items.
    void SetLimits(int first, int last);
    void Clamp();
    void StopLerping();

    // These take effect just before the next frame is drawn. An index outside the list goes to its start.
    using AbstractScrollViewController::CenterOnCell;
    void CenterOnCell(int index) override;
    void CenterOnCellRectTransform(Engine::Rectangle* cell) { centerOnCellTransform = cell; }
    void CenterOnNonCellRectTransform(Engine::Rectangle* any) { centerOnNonCellTransform = any; }
    void CenterOnNormalizedPosition(Engine::Vector2 position) { centerOnNormalizedPositionVector = position; }

    using AbstractScrollViewController::CenterOnCellAnimated;
    /// Does nothing for an index outside the list.
    void CenterOnCellAnimated(int index, bool modal) override;
    void StopAnimating();

    void WhenPointerDown(Engine::PointerEvent& event) override;
    void WhenPointerUp(Engine::PointerEvent& event) override;
    void WhenDragBegins(Engine::PointerEvent& event) override;
    void WhenDragged(Engine::PointerEvent& event) override;
    void WhenDragEnds(Engine::PointerEvent& event) override;
    void WhenEnabled() override;
    void WhenDisabled() override;

    static void Register();

protected:
    void OnWillRenderCanvas() override;
    void OnScrollValueChanged(Engine::Vector2 position) override;
    void OnContinuousPressApplied() override;
    void OnContinuousPressEnded(int direction, bool wasTap) override;
    virtual void Spawn(Engine::Rectangle& container, const Item& item);
    virtual void Despawn(const Item& item);

private:
    void UpdateView();
    int BinarySearch(float edge, size_t corner) const;
    void ProcessViewCells(int first, int end);
    void DeactivateIdle();

    Engine::LayoutElement& GetFirstInactiveReusableContainer();
    void SetupContainer(Engine::LayoutElement& container, const Engine::Rectangle& cellPrefab);
    void RemoveContainer(int index);

    void SnapTo(int page);
    void CenterAtOnce();
    void CenterAnimated();
    void OnScrollBarValueChanged(Engine::Vector2 position);
    Engine::Routine FadeScrollbar();

    Engine::List<Engine::Ref<Engine::LayoutElement>> containerList, containerPool, containersToDeactivate;
    CellList spawnedCellControllers, cellsToDeactivate;
    int lastVisibleMinIndex = -1, lastVisibleMaxIndex = -1; // the latter is the first that isn't seen
    bool countChanged = false;
    Engine::Vector2 lastViewSize{0};

    ScrollPages pages;
    bool dragInit = true; // the next step of a drag is its first
    int dragStartNearest = 0, targetIndexInternal = 0;
    std::optional<float> clampMinPos, clampMaxPos;

    Engine::Ref<Engine::Rectangle> centerOnCellTransform, centerOnNonCellTransform;
    std::optional<Engine::Vector2> centerOnNormalizedPositionVector;
    std::optional<float> centeringNormalizedPosition;
};

}
