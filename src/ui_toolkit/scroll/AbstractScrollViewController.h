#pragma once

#include <map>

#include "engine/interface/controls/ScrollRectangle.h"
#include "engine/objects/List.h"
#include "ui_toolkit/TouchRectTransform.h"
#include "ui_toolkit/scroll/AbstractCellController.h"
#include "ui_toolkit/scroll/ScrollPages.h"

namespace Brenvik {

/// What the recycling list and the carousel share: items, cell templates and their pools, snapping and held buttons.
/// It stands beside its scroll rectangle. Positions run from 0, left or bottom, to 1, right or top; "next" is
/// towards 1.
class AbstractScrollViewController : public Engine::Component,
                                     public Engine::TakesPointerDown,
                                     public Engine::TakesPointerUp,
                                     public Engine::TakesDrag {
public:
    using Item = std::shared_ptr<AbstractCellData>;
    using CellList = Engine::List<Engine::Ref<AbstractCellController>>;

    bool noDeactivations = false;                           // idle cells leave the canvas and stay active
    Engine::Ref<Engine::ScrollRectangle> scrollRect;        // the one beside it unless set
    Engine::Ref<Engine::Rectangle> content;                 // the scroll rectangle's unless set
    Engine::Ref<Engine::Rectangle> scrollViewRectTransform; // what is seen; its own rectangle unless set
    Engine::Ref<TouchRectTransform> touchRectTransform;     // optional
    CellList cellControllerPrefabList;                      // one template for each class of controller
    bool snap = false;
    bool scrollSpeedLinear = false;
    float snapSpeedLinear = 0.75f;            // positions a second
    float continuousPressTimeTreshold = 0.3f; // seconds; a shorter press of a snapping view's button turns one page
    float continuousPressSpeed = 2.5f;        // positions a second
    float snapSpeed = 4;                      // rate of easing
    float inertiaCutoffMagnitude = 800;       // units a second; a faster fling turns the page
    int pagesInOneSwipeDamp = 4000;           // units a second that are worth one more page
    int maxSteps = 0;                         // the most pages that a fling adds; 0 is no limit
    Engine::CallbackList<> onCenteringEnded, onSnappingEnded;

    // The items. An index outside the list throws.
    virtual void Add(Item item);
    virtual void Clear();
    virtual void Insert(int index, Item item);
    virtual void RemoveAt(int index);
    virtual void Set(int index, Item item) = 0;
    bool Remove(const Item& item);
    const Item& At(int index) const { return cellDataList[static_cast<size_t>(index)]; }
    int IndexOf(const Item& item) const { return cellDataList.IndexOf(item); }
    bool Contains(const Item& item) const { return cellDataList.Contains(item); }
    int Count() const { return cellDataList.Count(); }
    auto begin() const { return cellDataList.begin(); }
    auto end() const { return cellDataList.end(); }

    /// Shows the items; call it after filling the list. Throws if there is no template for one of them.
    virtual void RefreshView() = 0;
    /// Every cell on the screen shows its item again.
    virtual void ForceUpdateCells() = 0;

    void SetCellControllerPrefabList(const CellList& prefabs) { cellControllerPrefabList = prefabs; }
    void AddCellControllerPrefabList(AbstractCellController* prefab) { cellControllerPrefabList.push_back(prefab); }
    void RemoveCellControllerPrefabList(AbstractCellController* prefab) { cellControllerPrefabList.Remove(prefab); }

    virtual void CenterOnCell(int index) = 0;
    void CenterOnCell(const Item& item) { CenterOnCell(IndexOf(item)); }
    /// A modal move refuses touches until it has arrived.
    virtual void CenterOnCellAnimated(int index, bool modal) = 0;
    void CenterOnCellAnimated(const Item& item, bool modal) { CenterOnCellAnimated(IndexOf(item), modal); }
    /// The position at which a child of the content is in the middle of the view.
    virtual Engine::Vector2 GetCenterOnCellTargetPosition(const Engine::Rectangle& cell) const;

    // For the press and release of previous and next buttons.
    void PreviousContinuousStart() { StartPress(previousPress); }
    void NextContinuousStart() { StartPress(nextPress); }
    void PreviousContinuousEnd() { EndPress(previousPress); }
    void NextContinuousEnd() { EndPress(nextPress); }

    Engine::ScrollRectangle& GetScrollRect() const;
    Engine::Rectangle& GetContent() const;
    Engine::Rectangle& GetScrollViewRectTransform() const;
    void EnableTouchRectTransform(bool enable);
    bool IsTouchRectTransformNullOrEnabled() const { return !touchRectTransform || touchRectTransform->Enabled(); }
    void ToggleSnap(bool on) { snap = on; }
    bool IsDragged() const { return dragged; }
    bool IsMoving() const { return moving; }
    bool IsLerping() const { return lerping; }
    virtual bool IsBusy() const { return dragged || moving || lerping; }

    void WhenEnabled() override;
    void WhenStarted() override { RefreshView(); }
    void WhenDisabled() override;
    void WhenDestroyed() override;

    static void Register();

protected:
    int Axis() const { return GetScrollRect().horizontal ? 0 : 1; }
    float Position() const { return GetScrollRect().Position()[Axis()]; }
    float Velocity() const { return GetScrollRect().Velocity()[Axis()]; }
    void SetPosition(float position);
    /// Takes one frame's step towards the target. Returns true once it is there, or can get no nearer.
    bool UpdateNormalizedPosition(float target);
    /// The nearest page, moved on by as many as the present speed is worth.
    int FindNearest(const ScrollPages& pages, float position) const;
    /// The position that centres a point which is measured from the content's top left corner.
    Engine::Vector2 PositionCentring(Engine::Vector2 point) const;

    /// Gives the item a controller in the container. Returns false if it already had one.
    bool Attach(Engine::Rectangle& container, Item item);
    /// Takes the item's controller out of its container and into the pool; deactivating it is up to the caller.
    void Detach(Item item);
    const Engine::Rectangle& GetCellRectTransformPrefab(const Engine::Type& type) const;

    /// Runs just before each frame is drawn, while it is enabled.
    virtual void OnWillRenderCanvas();
    virtual void OnScrollValueChanged(Engine::Vector2 position) = 0;
    virtual void SnapEnded() { onSnappingEnded(); }
    /// A held button is about to move a snapping view.
    virtual void OnContinuousPressApplied() = 0;
    /// A button of a snapping view was released; `direction` is -1 or 1.
    virtual void OnContinuousPressEnded(int direction, bool wasTap) = 0;

    Engine::List<Item> cellDataList;
    bool dragged = false; // since the last press
    bool moving = false;
    bool lerping = false; // towards `targetSnap`
    float targetSnap = 0;
    bool shouldUpdateView = false;

private:
    struct Press {
        int direction;
        bool isHeld = false;
        double since = 0;
    };
    void StartPress(Press& press);
    void UpdatePress(const Press& press);
    void EndPress(Press& press);
    bool IsTap(const Press& press) const;

    const AbstractCellController* FindPrefab(const Engine::Type& type) const;
    AbstractCellController* GetFirstInactiveReusableCell(const Engine::Type& type);
    AbstractCellController& GetReusableCell(const Engine::Type& type);

    std::map<const Engine::Type*, CellList> reusableCellPool; // the one that was used last is at the end
    Press previousPress{-1}, nextPress{1};
};

}
