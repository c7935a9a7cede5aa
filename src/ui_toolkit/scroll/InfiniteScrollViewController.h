#pragma once

#include "engine/interface/layout/LayoutElement.h"
#include "ui_toolkit/scroll/AbstractScrollViewController.h"
#include "ui_toolkit/scroll/InfiniteScrollRect.h"

namespace Brenvik {

/// A carousel: any number of items go round through an odd number of containers, the current one in the middle.
/// Fill it with `Clear`, `Add` and `RefreshView`; the other changes of its list throw NotImplementedError.
class InfiniteScrollViewController : public AbstractScrollViewController {
public:
    bool finiteLogic = false;             // the list has a first and a last item
    bool twoSideHiddenContainers = false; // it can also be swiped with as many items as containers, or one less
    /// In layout order; the content's children unless set.
    Engine::List<Engine::Ref<Engine::LayoutElement>> containerList;
    bool oneCellPerSwipe = false;
    bool blockTouchesAfterOnCellPerSwipe = true;          // until the snap has ended
    float clampVelocityValue = 0;                         // units a second at release; 0 is no limit
    Engine::CallbackList<int> onNextCell, onPreviousCell; // they get the new current index

    void Insert(int at, Item item) override;
    void RemoveAt(int at) override;
    void Set(int at, Item item) override;
    void RefreshView() override;
    void ForceUpdateCells() override;

    int CurrentIndex() const { return index; } // -1 before the first refresh
    Item CurrentData() const { return index >= 0 && index < Count() ? At(index) : nullptr; }
    AbstractCellController* CurrentController() const;
    int ContainerCount() const { return containerList.Count(); }
    /// Throws if the scroll rectangle is of another kind.
    InfiniteScrollRect& GetScrollRect() const;
    void SetDragEnabled(bool value);

    /// These move by one item and return the index they go to.
    int Next(bool stopFirst = false) { return Step(1, stopFirst); }
    int Previous(bool stopFirst = false) { return Step(-1, stopFirst); }
    using AbstractScrollViewController::CenterOnCell;
    void CenterOnCell(int target) override;
    using AbstractScrollViewController::CenterOnCellAnimated;
    void CenterOnCellAnimated(int target, bool modal) override { CenterOnCellAnimated(target, 0, modal); }
    /// Goes the shorter way round, or in the direction of a `priority` of -1 or 1.
    void CenterOnCellAnimated(int target, int priority, bool modal);
    void StopLerping();
    void ToggleLerp(bool on) { lerping = on; }
    bool IsCenterLerping() const { return stepsNotNormalized.has_value(); }
    bool IsBusy() const override { return IsCenterLerping() || AbstractScrollViewController::IsBusy(); }

    void WhenPointerDown(Engine::PointerEvent& event) override;
    void WhenPointerUp(Engine::PointerEvent& event) override;
    void WhenDragBegins(Engine::PointerEvent& event) override;
    void WhenDragged(Engine::PointerEvent& event) override;
    void WhenDragEnds(Engine::PointerEvent& event) override;
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenStarted() override;
    void WhenDisabled() override;
    void EachLateFrame() override;

    static void Register();

protected:
    void OnScrollValueChanged(Engine::Vector2 position) override;
    void SnapEnded() override;
    void OnContinuousPressApplied() override { StopLerping(); }
    void OnContinuousPressEnded(int direction, bool wasTap) override;
    virtual void UpdateView();
    virtual void Despawn(Engine::Rectangle& container);

private:
    int GetCellDataIndex(int from, int offset) const;
    /// Containers are counted from the previous end to the next one here, whichever way the layout runs.
    Engine::Rectangle& ContainerAt(int slot) const;
    void Spawn(Engine::Rectangle& container, int itemIndex);
    void FindContainers();
    void FillAround();
    void FillEnd(bool atStart);
    void RefillShortList(int direction);
    void UpdateSwipeEnabled();
    void OnNextSpawned(Engine::Rectangle& container) { OnSpawned(container, 1); }
    void OnPreviousSpawned(Engine::Rectangle& container) { OnSpawned(container, -1); }
    void OnSpawned(Engine::Rectangle& container, int direction);

    int Step(int direction, bool stopFirst);
    void StopCentering();
    int GetNormalizedLengthToScrollTo(int target) const;
    int FindNearest(float position) const;
    ScrollPages Pages() const;
    int PageAfterDrag(float position, float velocity) const;
    void OnTouchEnd(int direction);

    std::map<const Engine::Transform*, Item> containerCellData;
    int index = -1;
    int filledFor = -1; // the index that the last fill was asked for; at the ends of a finite list `index` is another
    bool refreshCalled = false;
    bool dragEnabled = true;                 // as the screen wishes
    std::optional<float> stepsNotNormalized; // the position that a move to an item heads for; it may lie beyond 0 to 1
    int dragStartNearest = 0;
    bool swipeNextCell = true;  // this swipe hasn't reached another item yet
    bool onCellDragged = false; // from the start of a drag to the end of its snap
};

}
