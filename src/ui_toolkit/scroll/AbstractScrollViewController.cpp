#include "ui_toolkit/scroll/AbstractScrollViewController.h"

#include "engine/content/ContentCheck.h"
#include "engine/frame/Frame.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

ScrollRectangle& AbstractScrollViewController::GetScrollRect() const {
    return scrollRect ? *scrollRect : *Ref(GetComponent<ScrollRectangle>());
}

Rectangle& AbstractScrollViewController::GetContent() const { return content ? *content : *GetScrollRect().content; }

Rectangle& AbstractScrollViewController::GetScrollViewRectTransform() const {
    return scrollViewRectTransform ? *scrollViewRectTransform : *Ref(GetComponent<Rectangle>());
}

void AbstractScrollViewController::EnableTouchRectTransform(bool enable) {
    if (touchRectTransform) touchRectTransform->SetEnabled(enable);
}

void AbstractScrollViewController::WhenEnabled() {
    Frame::OnCanvasesAboutToDraw().Add(this, &AbstractScrollViewController::OnWillRenderCanvas);
    GetScrollRect().onChanged.Add(this, &AbstractScrollViewController::OnScrollValueChanged);
    GetScrollRect().wheelFactor = 0;
    shouldUpdateView = true;
}

void AbstractScrollViewController::WhenDisabled() {
    Frame::OnCanvasesAboutToDraw().Remove(this, &AbstractScrollViewController::OnWillRenderCanvas);
    if (ScrollRectangle* scroll = scrollRect ? scrollRect.Get() : GetComponent<ScrollRectangle>())
        scroll->onChanged.Remove(this, &AbstractScrollViewController::OnScrollValueChanged);
    previousPress.isHeld = nextPress.isHeld = false;
    dragged = false; // the end of the drag won't reach it
}

void AbstractScrollViewController::WhenDestroyed() {
    if (!noDeactivations) return;
    // Idle cells stand outside the view and wouldn't go with it.
    for (const auto& [type, cells] : reusableCellPool)
        for (const auto& cell : cells)
            if (cell) Destroy(&cell->GetObject());
}

void AbstractScrollViewController::OnWillRenderCanvas() {
    if (std::exchange(shouldUpdateView, false))
        GetScrollRect().SetPosition(glm::clamp(GetScrollRect().Position(), 0.0f, 1.0f));
    UpdatePress(previousPress);
    UpdatePress(nextPress);
    if (snap && lerping && UpdateNormalizedPosition(targetSnap)) {
        lerping = false;
        SnapEnded();
    }
}

// Items

void AbstractScrollViewController::Add(Item item) { cellDataList.push_back(std::move(item)); }

void AbstractScrollViewController::Clear() { cellDataList.clear(); }

void AbstractScrollViewController::Insert(int index, Item item) {
    if (index < 0 || index > Count()) ThrowIndex(static_cast<size_t>(index), cellDataList.size());
    cellDataList.insert(cellDataList.begin() + index, std::move(item));
}

void AbstractScrollViewController::RemoveAt(int index) { cellDataList.RemoveAt(static_cast<size_t>(index)); }

bool AbstractScrollViewController::Remove(const Item& item) {
    const int index = IndexOf(item);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
}

// Cells

const AbstractCellController* AbstractScrollViewController::FindPrefab(const Type& type) const {
    for (const auto& prefab : cellControllerPrefabList)
        if (prefab && &prefab->GetType() == &type) return prefab;
    return nullptr;
}

const Rectangle& AbstractScrollViewController::GetCellRectTransformPrefab(const Type& type) const {
    const AbstractCellController* prefab = FindPrefab(type);
    if (!prefab) throw InvalidOperationError("CellRectTransform of type " + type.GetName() + " not found");
    return *Ref(prefab->GetComponent<Rectangle>());
}

AbstractCellController* AbstractScrollViewController::GetFirstInactiveReusableCell(const Type& type) {
    CellList& idle = reusableCellPool[&type];
    while (!idle.empty()) {
        AbstractCellController* cell = idle.back();
        idle.pop_back();
        if (cell) return cell;
    }
    return nullptr;
}

AbstractCellController& AbstractScrollViewController::GetReusableCell(const Type& type) {
    if (AbstractCellController* idle = GetFirstInactiveReusableCell(type)) return *idle;
    const AbstractCellController* prefab = FindPrefab(type);
    if (!prefab)
        throw InvalidOperationError(
            "Did not find CellController - check if the cells are linked in CellControllerList");
    return Instantiate(*prefab, &GetTransform());
}

bool AbstractScrollViewController::Attach(Rectangle& container, Item item) {
    if (item->cellControllerRef) return false;
    AbstractCellController& cell = GetReusableCell(item->CellControllerType());
    cell.GetTransform().SetParent(&container, false);
    cell.SetEnabled(true);
    cell.GetObject().SetActive(true);
    // A cell that fails is still in place, and the other cells still come.
    item->cellControllerRef = &cell;
    Guarded("cell of a scroll view", [&] {
        cell.UpdateCell(item);
        item->onSpawn(*item);
    });
    return true;
}

void AbstractScrollViewController::Detach(Item item) {
    AbstractCellController& cell = *item->cellControllerRef;
    cell.GetTransform().SetParent(noDeactivations ? nullptr : &GetTransform(), false);
    if (!noDeactivations) cell.GetTransform().SetAsFirstSibling();
    cell.SetEnabled(false);
    Guarded("cell of a scroll view", [&] { item->onDespawn(*item); });
    // Only now, so that a listener that refills the view doesn't get the cell it is still being told about.
    if (AbstractCellController* idle = std::exchange(item->cellControllerRef, nullptr))
        reusableCellPool[&idle->GetType()].push_back(idle);
}

// Moving

void AbstractScrollViewController::SetPosition(float position) {
    if (Axis() == 0)
        GetScrollRect().SetHorizontalPosition(position);
    else
        GetScrollRect().SetVerticalPosition(position);
}

bool AbstractScrollViewController::UpdateNormalizedPosition(float target) {
    constexpr float Near = 0.001f;
    const float from = Position();
    const float step = scrollSpeedLinear ? snapSpeedLinear * Clock::FrameStep() : snapSpeed * Clock::SmoothFrameStep();
    const float to = Clamp01(scrollSpeedLinear ? MoveTowards(from, target, step) : Lerp(from, target, step));
    SetPosition(to);
    // Content that fits the view, or has reached its end, doesn't follow.
    const bool isStuck = step > 0 && Position() == from;
    moving = std::abs(target - to) >= Near && !isStuck;
    if (!moving) SetPosition(Clamp01(target));
    return !moving;
}

int AbstractScrollViewController::FindNearest(const ScrollPages& pages, float position) const {
    const float velocity = Velocity();
    int steps = pagesInOneSwipeDamp > 0 ? ToInt(std::abs(velocity)) / pagesInOneSwipeDamp : 0;
    steps = std::min(steps, maxSteps > 0 ? maxSteps : pages.count);
    return pages.Clamp(pages.Nearest(position) + (velocity > 0 ? -steps : steps));
}

Vector2 AbstractScrollViewController::GetCenterOnCellTargetPosition(const Rectangle& cell) const {
    return PositionCentring(cell.AnchoredPosition());
}

Vector2 AbstractScrollViewController::PositionCentring(Vector2 point) const {
    const Vector2 view = Ref(GetComponent<Rectangle>())->Size();
    const Vector2 hidden = GetContent().Size() - view;
    Vector2 position = GetScrollRect().Position();
    if (GetScrollRect().horizontal && hidden.x > 0) position.x = Clamp01((point.x - view.x / 2) / hidden.x);
    if (GetScrollRect().vertical && hidden.y > 0) position.y = Clamp01(1 - (-view.y / 2 - point.y) / hidden.y);
    return position;
}

// Held buttons

void AbstractScrollViewController::StartPress(Press& press) {
    if (!IsTouchRectTransformNullOrEnabled() || !ActiveAndEnabled()) return;
    press.isHeld = true;
    press.since = Clock::SinceStart();
}

bool AbstractScrollViewController::IsTap(const Press& press) const {
    return Clock::SinceStart() - press.since <= continuousPressTimeTreshold;
}

void AbstractScrollViewController::UpdatePress(const Press& press) {
    if (!press.isHeld || (snap && IsTap(press))) return;
    if (snap) OnContinuousPressApplied();
    const float step = Clock::SmoothFrameStep() * continuousPressSpeed;
    SetPosition(Clamp01(Position() + static_cast<float>(press.direction) * step));
}

void AbstractScrollViewController::EndPress(Press& press) {
    if (std::exchange(press.isHeld, false) && snap) OnContinuousPressEnded(press.direction, IsTap(press));
}

void AbstractScrollViewController::Register() {
    using View = AbstractScrollViewController;
    Class<View, Component>("AbstractScrollViewController")
        .StandsOn<Rectangle>()
        .Field("NoDeactivations", &View::noDeactivations)
        .Field("ScrollRect", &View::scrollRect)
        .Field("Content", &View::content)
        .Field("ScrollViewRectTransform", &View::scrollViewRectTransform)
        .Field("TouchRectTransform", &View::touchRectTransform)
        .Field("CellControllerPrefabList", &View::cellControllerPrefabList)
        .Field("Snap", &View::snap)
        .Field("ScrollSpeedLinear", &View::scrollSpeedLinear)
        .Field("SnapSpeedLinear", &View::snapSpeedLinear)
        .Field("ContinuousPressTimeTreshold", &View::continuousPressTimeTreshold)
        .Field("ContinuousPressSpeed", &View::continuousPressSpeed)
        .Field("SnapSpeed", &View::snapSpeed)
        .Field("InertiaCutoffMagnitude", &View::inertiaCutoffMagnitude)
        .Field("PagesInOneSwipeDamp", &View::pagesInOneSwipeDamp)
        .Field("MaxSteps", &View::maxSteps)
        .Call("PreviousContinuousStart", &View::PreviousContinuousStart)
        .Call("PreviousContinuousEnd", &View::PreviousContinuousEnd)
        .Call("NextContinuousStart", &View::NextContinuousStart)
        .Call("NextContinuousEnd", &View::NextContinuousEnd);
    ContentCheck::Add(typeid(View), [](Object& object, ContentCheck& check) {
        const auto& view = static_cast<View&>(object);
        const ScrollRectangle* scroll = view.scrollRect ? view.scrollRect.Get() : view.GetComponent<ScrollRectangle>();
        if (!scroll || !scroll->content) return check.Mistake("a scroll view needs a scroll rectangle with content");
        if (scroll->horizontal == scroll->vertical) check.Mistake("a scroll view is either horizontal or vertical");
    });
}

}
