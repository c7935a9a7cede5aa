#include "ui_toolkit/scroll/ScrollViewController.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

// Items

void ScrollViewController::Add(Item item) { Insert(Count(), std::move(item)); }

void ScrollViewController::Insert(int index, Item item) {
    const Rectangle& prefab = GetCellRectTransformPrefab(item->CellControllerType());
    Rectangle& parent = GetContent();
    AbstractScrollViewController::Insert(index, std::move(item));
    LayoutElement& container = GetFirstInactiveReusableContainer();
    SetupContainer(container, prefab);
    containerList.insert(containerList.begin() + index, &container);
    container.GetTransform().SetParent(&parent, false);
    container.GetTransform().SetSiblingIndex(index);
    countChanged = true;
    RefreshSnapParameters();
}

void ScrollViewController::RemoveAt(int index) {
    const Item item = At(index);
    RemoveContainer(index);
    AbstractScrollViewController::RemoveAt(index);
    countChanged = true;
    Despawn(item);
    RefreshView();
}

void ScrollViewController::Clear() {
    for (int index = Count() - 1; index >= 0; --index) RemoveContainer(index);
    const List<Item> items = std::exchange(cellDataList, {});
    countChanged = true;
    for (auto item = items.rbegin(); item != items.rend(); ++item) Despawn(*item);
    RefreshView();
}

void ScrollViewController::Set(int index, Item item) {
    const Item old = At(index);
    if (typeid(*old) == typeid(*item)) {
        cellDataList[static_cast<size_t>(index)] = item;
        // The old item lets go of the cell, or it could never be shown again.
        if (AbstractCellController* cell = std::exchange(old->cellControllerRef, nullptr)) cell->UpdateCell(item);
        return;
    }
    SetupContainer(*containerList[static_cast<size_t>(index)], GetCellRectTransformPrefab(item->CellControllerType()));
    cellDataList[static_cast<size_t>(index)] = item;
    Despawn(old);
    if (Rectangle* container = GetContainer(IndexOf(item))) Spawn(*container, item);
    shouldUpdateView = true; // the old cell is still to be deactivated, and other items may have come into view
    RefreshSnapParameters();
}

// Containers

Rectangle* ScrollViewController::GetContainer(int index) const {
    if (index < 0 || index >= containerList.Count()) return nullptr;
    return containerList[static_cast<size_t>(index)]->GetComponent<Rectangle>();
}

LayoutElement& ScrollViewController::GetFirstInactiveReusableContainer() {
    if (containerPool.empty()) {
        if (!customContainerPrefab)
            return Rectangle::Create("Container", &GetContent()).GetObject().AddComponent<LayoutElement>();
        containerPool.push_back(&Instantiate(*customContainerPrefab, &GetContent()));
    }
    LayoutElement& container = *containerPool[0];
    containerPool.RemoveAt(0);
    container.GetObject().SetActive(true);
    return container;
}

void ScrollViewController::SetupContainer(LayoutElement& container, const Rectangle& cellPrefab) {
    Rectangle& place = *Ref(container.GetComponent<Rectangle>());
    place.SetAnchorMin(cellPrefab.AnchorMin());
    place.SetAnchorMax(cellPrefab.AnchorMax());
    place.SetPivot(cellPrefab.Pivot());
    const LayoutElement* wish = cellPrefab.GetComponent<LayoutElement>();
    container.least = wish ? wish->least : cellPrefab.SizeDelta();
    container.preferred = wish ? wish->preferred : cellPrefab.SizeDelta();
    container.MarkLayout();
}

void ScrollViewController::RemoveContainer(int index) {
    const Ref<LayoutElement> container = containerList[static_cast<size_t>(index)];
    containerList.RemoveAt(static_cast<size_t>(index));
    containerPool.push_back(container);
    // At once, since it would keep its room in the layout while the visible range is measured.
    container->GetTransform().SetParent(&GetTransform(), false);
    container->GetTransform().SetAsFirstSibling();
    containersToDeactivate.push_back(container);
}

// Recycling

void ScrollViewController::RefreshView() {
    if (fullScreen) {
        const float length = Ref(GetScrollRect().GetComponent<Rectangle>())->Size()[Axis()];
        for (const auto& container : containerList) SetPageSize(*container, Axis(), length, customOtherAxis);
    }
    UpdateView();
    shouldUpdateView = true;
    RefreshSnapParameters();
}

void ScrollViewController::ForceUpdateCells() {
    for (const auto& cell : CellList(spawnedCellControllers))
        if (cell) cell->UpdateCell();
}

void ScrollViewController::OnScrollValueChanged(Vector2) { UpdateView(); }

void ScrollViewController::UpdateView() {
    // Nothing is laid out in an inactive tree; enabling the view brings it here again.
    if (GetObject().ActiveInTree()) {
        constexpr size_t BottomLeft = 0, TopRight = 2;
        const auto corners = GetScrollViewRectTransform().WorldCorners();
        lastViewSize = GetScrollViewRectTransform().Size();
        if (Axis() == 0)
            ProcessViewCells(BinarySearch(corners[BottomLeft].x, TopRight),
                             BinarySearch(corners[TopRight].x, BottomLeft));
        else
            ProcessViewCells(BinarySearch(corners[TopRight].y, BottomLeft),
                             BinarySearch(corners[BottomLeft].y, TopRight));
    }
    DeactivateIdle();
}

/// The first container whose corner has reached the edge, in the direction of the list.
int ScrollViewController::BinarySearch(float edge, size_t corner) const {
    const int axis = Axis();
    const auto found = std::partition_point(containerList.begin(), containerList.end(), [&](const auto& container) {
        const float at = static_cast<const Rectangle&>(container->GetTransform()).WorldCorners()[corner][axis];
        return axis == 0 ? at < edge : at > edge;
    });
    return static_cast<int>(found - containerList.begin());
}

void ScrollViewController::ProcessViewCells(int first, int end) {
    int oldFirst = std::exchange(lastVisibleMinIndex, first);
    int oldEnd = std::exchange(lastVisibleMaxIndex, end);
    if (std::exchange(countChanged, false)) {
        // Items have other indices now, so any of them may hold a cell.
        oldFirst = 0;
        oldEnd = Count();
    } else if (first == oldFirst && end == oldEnd) {
        return;
    }
    // Cells may change the list while they come and go.
    for (int index = std::max(oldFirst, 0); index < std::min(oldEnd, Count()); ++index)
        if (index < first || index >= end) Despawn(Item(At(index)));
    for (int index = first; index < std::min(end, Count()); ++index) Spawn(*GetContainer(index), Item(At(index)));
}

void ScrollViewController::Spawn(Rectangle& container, const Item& item) {
    if (!Attach(container, item) || !item->cellControllerRef) return;
    cellsToDeactivate.Remove(item->cellControllerRef);
    spawnedCellControllers.push_back(item->cellControllerRef);
}

void ScrollViewController::Despawn(const Item& item) {
    const Ref<AbstractCellController> cell = item->cellControllerRef;
    if (!cell || !cell->Enabled()) return; // a disabled cell is on its way out, and its listener has changed the list
    spawnedCellControllers.Remove(cell);
    if (!noDeactivations) cellsToDeactivate.push_back(cell);
    Detach(item);
}

/// Comes last, so that what was used again within one update is never deactivated.
void ScrollViewController::DeactivateIdle() {
    while (!cellsToDeactivate.empty()) {
        const Ref<AbstractCellController> cell = cellsToDeactivate.back();
        cellsToDeactivate.pop_back();
        if (cell) cell->GetObject().SetActive(false);
    }
    for (const auto& container : std::exchange(containersToDeactivate, {}))
        if (container && container->GetTransform().Parent() == &GetTransform()) container->GetObject().SetActive(false);
}

// Life

void ScrollViewController::WhenEnabled() {
    AbstractScrollViewController::WhenEnabled();
    if (!scrollbar) return;
    GetScrollRect().onChanged.AddOnce(this, &ScrollViewController::OnScrollBarValueChanged);
    if (scrollbarHandleImage && scrollbarFadeAway) scrollbarHandleImage->SetEnabled(false);
}

void ScrollViewController::WhenDisabled() {
    AbstractScrollViewController::WhenDisabled();
    StopAnimating();
}

void ScrollViewController::OnWillRenderCanvas() {
    const bool isResized = GetScrollViewRectTransform().Size() != lastViewSize;
    if (isResized) RefreshView();
    const bool isOutdated = shouldUpdateView || countChanged;
    const float before = Position();
    AbstractScrollViewController::OnWillRenderCanvas();
    CenterAtOnce();
    CenterAnimated();
    // The scroll rectangle would report these moves a frame too late.
    if (isOutdated || Position() != before) UpdateView();
}

void ScrollViewController::Register() {
    Class<ScrollViewController, AbstractScrollViewController>("ScrollViewController")
        .Field("CustomContainerPrefab", &ScrollViewController::customContainerPrefab)
        .Field("FullScreen", &ScrollViewController::fullScreen)
        .Field("CustomOtherAxis", &ScrollViewController::customOtherAxis)
        .Field("Scrollbar", &ScrollViewController::scrollbar)
        .Field("ScrollbarHandleImage", &ScrollViewController::scrollbarHandleImage)
        .Field("ScrollbarCanvasGroup", &ScrollViewController::scrollbarCanvasGroup)
        .Field("ScrollbarFadeAway", &ScrollViewController::scrollbarFadeAway);
}

}
