/*
 * Shows a list of items through a few containers that circulate, filling them as they enter and
 * emptying them as they leave. RefreshView restores the layout order, pools the old cells and
 * refills the containers around the index. After that the scroll rectangle drives it: its despawn
 * events give cells back, and its spawn events move the index on, shift pending targets and attach
 * the entering item. `containerCellData` records which container holds which item.
 */
#include "ui_toolkit/scroll/InfiniteScrollViewController.h"

#include "core/util/Assert.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

static constexpr const char* OddContainersMessage = "The amount of cell containers should be odd";

InfiniteScrollRect& InfiniteScrollViewController::GetScrollRect() const {
    return *Ref(dynamic_cast<InfiniteScrollRect*>(&AbstractScrollViewController::GetScrollRect()));
}

AbstractCellController* InfiniteScrollViewController::CurrentController() const {
    const Item item = CurrentData();
    return item ? item->cellControllerRef.Get() : nullptr;
}

void InfiniteScrollViewController::WhenCreated() {
    Assert::IsTrue(GetContent().ChildCount() % 2 == 1, OddContainersMessage);
    FindContainers();
}

void InfiniteScrollViewController::FindContainers() {
    if (!containerList.empty()) return;
    for (const Transform* child : GetContent().Children())
        containerList.push_back(child->GetComponent<LayoutElement>());
}

void InfiniteScrollViewController::WhenEnabled() {
    AbstractScrollViewController::WhenEnabled();
    InfiniteScrollRect& scroll = GetScrollRect();
    scroll.onNextSpawned.Add(this, &InfiniteScrollViewController::OnNextSpawned);
    scroll.onPreviousSpawned.Add(this, &InfiniteScrollViewController::OnPreviousSpawned);
    scroll.onNextDespawned.Add(this, &InfiniteScrollViewController::Despawn);
    scroll.onPreviousDespawned.Add(this, &InfiniteScrollViewController::Despawn);
}

void InfiniteScrollViewController::WhenStarted() {
    // FillEnd leaves the index at the middle container: with ten items and five containers, a
    // refresh at 0 ends at 2. Filling again from 2 would centre another item, so the index asked
    // for comes back first.
    if (refreshCalled) index = filledFor;
    RefreshView();
}

void InfiniteScrollViewController::WhenDisabled() {
    AbstractScrollViewController::WhenDisabled();
    // GetScrollRect throws if the rectangle is of another kind, so it is looked up by hand here
    // and nothing is removed without one.
    auto* scroll =
        scrollRect ? dynamic_cast<InfiniteScrollRect*>(scrollRect.Get()) : GetComponent<InfiniteScrollRect>();
    if (!scroll) return;
    scroll->onNextSpawned.Remove(this, &InfiniteScrollViewController::OnNextSpawned);
    scroll->onPreviousSpawned.Remove(this, &InfiniteScrollViewController::OnPreviousSpawned);
    scroll->onNextDespawned.Remove(this, &InfiniteScrollViewController::Despawn);
    scroll->onPreviousDespawned.Remove(this, &InfiniteScrollViewController::Despawn);
}

// Items

void InfiniteScrollViewController::Insert(int, Item) { throw NotImplementedError("A carousel can't insert an item"); }
void InfiniteScrollViewController::RemoveAt(int) { throw NotImplementedError("A carousel can't remove an item"); }
void InfiniteScrollViewController::Set(int, Item) { throw NotImplementedError("A carousel can't replace an item"); }

int InfiniteScrollViewController::GetCellDataIndex(int from, int offset) const {
    // The remainder keeps the sign of its left side, so the count is added before the second one:
    // from 0 by -1 among five gives -1, then 4. An empty list gives 0.
    return Count() > 0 ? ((from + offset) % Count() + Count()) % Count() : 0;
}

void InfiniteScrollViewController::ForceUpdateCells() {
    // The loop runs over a copy, so cells may be spawned or despawned during an update without
    // invalidating it.
    for (const auto& [container, item] : std::map(containerCellData)) item->UpdateCellController();
}

// Filling the containers

void InfiniteScrollViewController::RefreshView() {
    UpdateView();
    refreshCalled = true;
    shouldUpdateView = true;
    UpdateSwipeEnabled();
}

void InfiniteScrollViewController::SetDragEnabled(bool value) {
    dragEnabled = value;
    UpdateSwipeEnabled();
}

void InfiniteScrollViewController::UpdateSwipeEnabled() {
    // An endless list needs one item more than there are containers, so five need six. With hidden
    // containers at both sides four will do, as 5 < 4 + 2.
    const bool hasEnough = finiteLogic || ContainerCount() < Count() + (twoSideHiddenContainers ? 2 : 0);
    GetScrollRect().SetDragEnabled(dragEnabled && Count() > 1 && hasEnough);
}

Rectangle& InfiniteScrollViewController::ContainerAt(int slot) const {
    // A column runs downwards while slots count upwards, so slot 0 of five is child 4.
    const int inLayout = Axis() == 0 ? slot : ContainerCount() - 1 - slot;
    return *Ref(GetContent().Child(inLayout).GetComponent<Rectangle>());
}

void InfiniteScrollViewController::UpdateView() {
    InfiniteScrollRect& scroll = GetScrollRect();
    scroll.Setup();
    FindContainers();
    if (index == -1) index = 0;
    filledFor = index;
    for (const auto& container : containerList) {
        // Scrolling may have rotated the children; moving each to the end in list order restores
        // the layout. FillEnd may also have switched some off.
        container->GetTransform().SetAsLastSibling();
        container->GetObject().SetActive(true);
    }
    // All containers are emptied before one is filled, because Attach gives no second controller
    // to an item that still has one.
    for (int slot = 0; slot < ContainerCount(); ++slot) Despawn(ContainerAt(slot));
    if (Count() == 0 || ContainerCount() == 0) return;

    const int half = ContainerCount() / 2;
    scroll.blockToNext = scroll.blockToPrevious = false;
    // With ten items and five containers, indices 0 and 1 fill from the start, 8 and 9 from the
    // end, and 2 to 7 have enough neighbours on both sides.
    if (finiteLogic && index < half)
        FillEnd(true);
    else if (finiteLogic && index + half >= Count())
        FillEnd(false);
    else
        FillAround();
}

void InfiniteScrollViewController::FillAround() {
    const int half = ContainerCount() / 2;
    index = GetCellDataIndex(index, 0);
    // An item shows only once, so a short list fills the next side first.
    for (int offset = 0; offset <= half; ++offset) Spawn(ContainerAt(half + offset), GetCellDataIndex(index, offset));
    // With three items in five containers at index 0, the loop above places 0, 1 and 2. This one
    // asks for 2 and 1 again, so both of its containers stay empty.
    for (int offset = -1; offset >= -half; --offset) Spawn(ContainerAt(half + offset), GetCellDataIndex(index, offset));
    if (!finiteLogic) return;
    // At index 2 of ten with five containers, item 0 already fills the previous end, so nothing
    // more may come in there.
    GetScrollRect().blockToPrevious = index == half;
    GetScrollRect().blockToNext = index + half == Count() - 1;
    SetPosition(0.5f);
}

/// Shows the first or the last items of a finite list. The index is that of the middle container afterwards.
void InfiniteScrollViewController::FillEnd(bool atStart) {
    const int shown = std::min(ContainerCount(), Count());
    const int firstItem = atStart ? 0 : Count() - shown;
    for (int slot = 0; slot < ContainerCount(); ++slot) {
        ContainerAt(slot).GetObject().SetActive(slot < shown);
        if (slot < shown) Spawn(ContainerAt(slot), firstItem + slot);
    }
    // Item 9 of ten is in slot 4 of the last five. Clamping brings an index outside the list to
    // the nearest item shown.
    const int wantedSlot = std::clamp(index - firstItem, 0, shown - 1);
    SetPosition(GetCenterOnCellTargetPosition(ContainerAt(wantedSlot))[Axis()]);

    const bool showsAll = shown == Count();
    GetScrollRect().blockToPrevious = atStart || showsAll;
    GetScrollRect().blockToNext = !atStart || showsAll;
    index = firstItem + ContainerCount() / 2;
}

void InfiniteScrollViewController::Spawn(Rectangle& container, int itemIndex) {
    if (itemIndex >= Count()) return; // a listener has shortened the list
    const Item item = At(itemIndex);
    // Only a successful attach is recorded, so a container whose item already shows elsewhere has
    // no entry and Despawn skips it.
    if (Attach(container, item)) containerCellData[&container] = item;
}

void InfiniteScrollViewController::Despawn(Rectangle& container) {
    const auto entry = containerCellData.extract(&container);
    if (!entry || !entry.mapped()->cellControllerRef) return;
    if (!noDeactivations) entry.mapped()->cellControllerRef->GetObject().SetActive(false);
    Detach(entry.mapped());
}

void InfiniteScrollViewController::OnSpawned(Rectangle& container, int direction) {
    InfiniteScrollRect& scroll = GetScrollRect();
    // The content has shifted by a page, and so have the places that moves are heading for.
    const float shift = -static_cast<float>(direction) * scroll.Pages().Size();
    // If a page is 0.25, a step to next turns a target of 0.75 into 0.5, the same place in the
    // shifted content. Without this a running move would go a page too far.
    targetSnap += shift;
    if (stepsNotNormalized) *stepsNotNormalized += shift;
    if (oneCellPerSwipe) swipeNextCell = false;
    if (Count() == 0) return;

    index = GetCellDataIndex(index, direction);
    // The container that has just moved is half the containers away from the middle: going next to
    // index 5 with five of them, it gets item 7.
    const int entering = GetCellDataIndex(index, direction * (ContainerCount() / 2));
    if (finiteLogic && direction > 0 && entering == Count() - 1) scroll.blockToNext = true;
    if (finiteLogic && direction < 0 && entering == 0) scroll.blockToPrevious = true;
    (direction > 0 ? onNextCell : onPreviousCell).RaiseGuarded("carousel", index);
    if (!finiteLogic && Count() < ContainerCount())
        RefillShortList(direction);
    else
        Spawn(container, entering);
}

/// An item shows only once, so a list with fewer items than containers gathers round the middle after each step.
void InfiniteScrollViewController::RefillShortList(int direction) {
    const int half = ContainerCount() / 2;
    const int ahead = Count() / 2, behind = Count() - 1 - ahead;
    // Four items in five containers keep two ahead and one behind. Going next to index 1, offset
    // -2 still holds item 3, which must be freed here before the second loop can show it at offset
    // 2.
    for (int offset = -half; offset <= half; ++offset)
        if (offset < -behind || offset > ahead) Despawn(ContainerAt(half + direction * offset));
    for (int offset = -behind; offset <= ahead; ++offset)
        Spawn(ContainerAt(half + direction * offset), GetCellDataIndex(index, direction * offset));
}

/// With two items in three containers, the one beside the current item changes to the side that comes into view.
void InfiniteScrollViewController::OnScrollValueChanged(Vector2) {
    if (ContainerCount() != 3 || Count() != 2 || finiteLogic || Position() == 0.5f) return;
    Transform& first = GetContent().Child(0);
    Transform& last = GetContent().Child(2);
    const bool showsLast = (Position() > 0.5f) == (Axis() == 0);
    // If the container on the far side is empty, the second item is already where it is needed.
    // Otherwise the two ends trade places, cells included, and the middle one stays.
    if (!containerCellData.contains(showsLast ? &first : &last)) return;
    first.SetAsLastSibling();
    last.SetAsFirstSibling();
}

void InfiniteScrollViewController::Register() {
    using Carousel = InfiniteScrollViewController;
    Class<Carousel, AbstractScrollViewController>("InfiniteScrollViewController")
        .Field("FiniteLogic", &Carousel::finiteLogic)
        .Field("TwoSideHiddenContainers", &Carousel::twoSideHiddenContainers)
        .Field("ContainerList", &Carousel::containerList)
        .Field("DragEnabled", &Carousel::dragEnabled)
        .Field("OneCellPerSwipe", &Carousel::oneCellPerSwipe)
        .Field("BlockTouchesAfterOnCellPerSwipe", &Carousel::blockTouchesAfterOnCellPerSwipe)
        .Field("ClampVelocityValue", &Carousel::clampVelocityValue)
        .Call("Next", &Carousel::Next)
        .Call("Previous", &Carousel::Previous);
    ContentCheck::Add(typeid(Carousel), [](Object& object, ContentCheck& check) {
        // The rectangle is looked up without GetScrollRect, so that a missing one is reported as a
        // mistake instead of throwing.
        const auto& carousel = static_cast<Carousel&>(object);
        const auto* scroll = carousel.scrollRect ? dynamic_cast<InfiniteScrollRect*>(carousel.scrollRect.Get())
                                                 : carousel.GetComponent<InfiniteScrollRect>();
        if (!scroll || !scroll->content) return check.Mistake("a carousel needs an InfiniteScrollRect with content");
        if (scroll->content->ChildCount() % 2 == 0) check.Mistake(OddContainersMessage);
        for (const Transform* child : scroll->content->Children())
            if (!child->GetComponent<LayoutElement>()) check.Mistake("each container needs a LayoutElement");
    });
}

}
