/*
 * Shows a long list with few views by handing those that leave the visible range to the cells that
 * enter it. Reload measures all rows, sizes the content and sets the position; after that
 * EachLateFrame either steps a jump or lets ShowVisible follow the scrolling. A row is an index
 * into the data, a cell a place in the content. They are the same unless the list loops, where
 * `cell % count` gives the row.
 */
#include "engine/interface/controls/RecyclingList.h"

#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"

namespace Engine {

void RecyclingList::WhenCreated() {
    if (!scroll) scroll = GetComponent<ScrollRectangle>();
}

// A new source is not read here, so call Reload after it. Null empties the list at once.
void RecyclingList::SetSource(ListSource* newSource) {
    source = newSource;
    if (!source) Reload();
}

// Positions

float RecyclingList::ViewSize() const { return scroll->GetViewport().SizeAlong(Axis()); }
// A list shorter than its view has nothing to scroll, hence the 0.
float RecyclingList::ScrollSize() const { return scroll ? std::max(length - ViewSize(), 0.0f) : 0; }

float RecyclingList::ScrollPosition() const {
    if (!scroll || !scroll->content) return 0;
    const Vector2 position = scroll->content->AnchoredPosition();
    // Content moves left as the list scrolls right, so x is negated to make both directions grow
    // from 0.
    return vertical ? position.y : -position.x;
}

float RecyclingList::NormalisedPosition() const {
    const float size = ScrollSize();
    return size > 0 ? 1 - ScrollPosition() / size : 1;
}

void RecyclingList::MoveTo(float position) {
    const float by = position - ScrollPosition();
    scroll->ShiftContent(vertical ? Vector2(0, by) : Vector2(-by, 0));
}

void RecyclingList::SetScrollPosition(float value) {
    if (!scroll || !scroll->content) return;
    // A loop takes any value, as ShowVisible brings it back by whole rounds.
    MoveTo(loop ? value : Clamp(value, 0.0f, ScrollSize()));
    ShowVisible();
}

/// The first cell that ends behind this position.
int RecyclingList::CellAt(float position) const {
    // Binary search, which needs the ends in rising order. With sizes of 100 and a spacing of 10
    // the ends are 100, 210 and 320: position 105, in the gap, gives cell 1. Behind the last end
    // it gives CellCount(), which is no valid cell.
    int least = 0, most = CellCount();
    while (least < most) {
        const int middle = (least + most) / 2;
        if (EndOf(middle) > position)
            most = middle;
        else
            least = middle + 1;
    }
    return least;
}

// Rows

void RecyclingList::MeasureRows() {
    count = source ? std::max(source->Count(*this), 0) : 0;
    sizes.resize(static_cast<size_t>(count));
    keys.resize(static_cast<size_t>(count));
    group = 0;
    for (int i = 0; i < count; ++i) {
        keys[static_cast<size_t>(i)] = source->Key(*this, i);
        sizes[static_cast<size_t>(i)] = std::max(source->Size(*this, i), 0.0f);
        // The last row counts its spacing too, so that one round joins the next with the same gap.
        group += sizes[static_cast<size_t>(i)] + spacing;
    }
    // A loop has its rows several times and is kept in the middle of them.
    int repeats = 1;
    // A view of 500 over a group of 200 gives 3 + 2 * 2 = 7 rounds. The number is odd, which
    // leaves a middle round with as many on either side.
    if (loop && group > 0) repeats = 3 + 2 * static_cast<int>(std::min(ViewSize() / group, 100.0f));
    starts.clear();
    float at = repeats > 1 ? 0 : padding.Before(Axis());
    for (int cell = 0; cell < count * repeats; ++cell) {
        starts.push_back(at);
        at += sizes[static_cast<size_t>(cell % count)] + spacing;
    }
    // Takes off the spacing behind the last cell and adds the padding at the end. Three rows of
    // 100, spacing 10 and padding 5 on both sides: 335 - 10 + 5 = 330.
    length = (count > 0 ? at - spacing : at) + (repeats > 1 ? 0 : padding.Both(Axis()) - padding.Before(Axis()));
}

void RecyclingList::Reload(float positionFactor) {
    // A jump under way is dropped without its onArrival.
    jump.reset();
    wantsSnap = false;
    while (!shown.empty()) Recycle(shown.size() - 1);
    first = last = 0;
    if (!scroll) scroll = GetComponent<ScrollRectangle>();
    if (!scroll || !scroll->content) return;
    if (snap) scroll->wheelFactor = 0; // a desktop's wheel would stop between two rows
    MeasureRows();

    // The content hangs from the edge where the list begins.
    Rectangle& content = *scroll->content;
    const int axis = Axis();
    const float edge = vertical ? 1.0f : 0.0f;
    Vector2 least = content.AnchorMin(), most = content.AnchorMax(), pivot = content.Pivot(),
            size = content.SizeDelta();
    // Anchors that meet at one edge make the size delta the size itself; the other axis keeps its
    // values.
    least[axis] = most[axis] = pivot[axis] = edge;
    size[axis] = length;
    content.SetAnchorMin(least);
    content.SetAnchorMax(most);
    content.SetPivot(pivot);
    content.SetSizeDelta(size);
    scroll->SetVelocity(Vector2(0));
    const bool isLoop = CellCount() > count;
    // A loop starts in its middle round, and the factor is a part of one round; otherwise it is a
    // part of the scroll size.
    MoveTo(isLoop ? group * static_cast<float>(CellCount() / count / 2) + group * positionFactor
                  : ScrollSize() * Clamp01(positionFactor));
    ShowVisible();
}

void RecyclingList::ReloadInPlace() {
    // Copied first, because Reload overwrites the keys, starts, range, position and velocity.
    const std::vector<size_t> oldKeys = keys;
    const std::vector<float> oldStarts = starts;
    const int from = first, to = last;
    const float oldPosition = ScrollPosition();
    const Vector2 velocity = scroll ? scroll->Velocity() : Vector2(0);
    Reload();
    if (from == to || oldPosition < 1) return; // nothing was seen yet, or what comes on top is to be seen

    std::optional<float> shift;
    // Runs upwards, so the topmost surviving row that was seen from its start decides. A row cut
    // at the top counts only if no other was found.
    for (int cell = to - 1; cell >= from; --cell) {
        const auto old = static_cast<size_t>(cell);
        const auto row = std::ranges::find(keys, oldKeys[old]);
        const bool isCut = oldStarts[old] < oldPosition;
        if (row == keys.end() || (isCut && shift)) continue;
        // A row that began at 300 and now begins at 400 moves the position on by 100, and so stays
        // where the player saw it.
        shift = starts[static_cast<size_t>(row - keys.begin())] - oldStarts[old];
    }
    SetScrollPosition(oldPosition + shift.value_or(0));
    scroll->SetVelocity(velocity); // one that glides goes on
}

ListCell& RecyclingList::GetView(ListCell& templateCell) {
    // Backwards, so that erasing leaves the indices still to come intact. Dead references are
    // dropped on the way.
    for (size_t i = spare.size(); i-- > 0;) {
        const Ref<ListCell> candidate = spare[i];
        const bool fits = candidate && (templateCell.kind.empty() ? candidate->madeFrom.Get() == &templateCell
                                                                  : candidate->kind == templateCell.kind);
        if (candidate && !fits) continue;
        spare.erase(spare.begin() + static_cast<ptrdiff_t>(i));
        if (candidate) return *candidate;
    }
    ListCell& made = Instantiate(templateCell, static_cast<Transform*>(scroll->content.Get()));
    made.madeFrom = &templateCell;
    return made;
}

void RecyclingList::Place(ListCell& cell) {
    auto& rectangle = static_cast<Rectangle&>(cell.GetTransform());
    const int axis = Axis(), other = 1 - axis;
    Vector2 least = rectangle.AnchorMin(), most = rectangle.AnchorMax();
    // Across the list the cell stretches over the whole content, inset by the padding; far insets
    // are negative, so 8 on the right becomes -8.
    least[other] = 0;
    most[other] = 1;
    rectangle.SetAnchorMin(least);
    rectangle.SetAnchorMax(most);
    Vector2 from = rectangle.OffsetMin(), to = rectangle.OffsetMax();
    from[other] = other == 0 ? padding.left : padding.bottom;
    to[other] = other == 0 ? -padding.right : -padding.top;
    rectangle.SetOffsetMin(from);
    rectangle.SetOffsetMax(to);
    // The start belongs to the cell, the size to the row, so both indices must be set before Place
    // is called.
    rectangle.PlaceFromEdge(axis, starts[static_cast<size_t>(cell.cellIndex)],
                            sizes[static_cast<size_t>(cell.dataIndex)]);
}

void RecyclingList::Recycle(size_t index) {
    const Ref<ListCell> cell = shown[index];
    shown.erase(shown.begin() + static_cast<ptrdiff_t>(index));
    if (!cell) return;
    cell->active = false;
    spare.push_back(cell);
    cell->GetObject().SetActive(false);
    // The reference is tested again after SetActive, before listeners get the cell.
    if (cell) onRecycled(*cell);
}

void RecyclingList::ShowVisible() {
    if (!source || count == 0 || !scroll || !scroll->content) return;
    // Must come before the position is read, since it may change that, the range and the cell
    // indices of the views.
    KeepInMiddle();
    const float position = ScrollPosition();
    const int from = CellAt(position);
    int to = from;
    while (to < CellCount() && starts[static_cast<size_t>(to)] < position + ViewSize()) ++to;
    // The same range ends the work here, so changed data needs Reload or RefreshActive to show.
    if (from == first && to == last) return;
    // Stored before any view is fetched or listener called, so that a nested change of the range
    // can be noticed at the end of the loop.
    first = from;
    last = to;

    // Leaving views go to `spare` first, where GetView can find them for the entering cells.
    for (size_t i = shown.size(); i-- > 0;)
        if (!shown[i] || shown[i]->cellIndex < from || shown[i]->cellIndex >= to) Recycle(i);
    for (int cell = from; cell < to; ++cell) {
        if (std::any_of(shown.begin(), shown.end(), [&](auto& view) { return view && view->cellIndex == cell; }))
            continue;
        ListCell& view = source->View(*this, cell % count, cell);
        view.cellIndex = cell;
        view.dataIndex = cell % count;
        view.active = true;
        shown.emplace_back(&view);
        if (view.GetTransform().Parent() != scroll->content.Get())
            view.GetTransform().SetParent(scroll->content, false);
        Place(view);
        view.GetObject().SetActive(true);
        onShown(view);
        if (first != from || last != to) return; // the notice changed the list
    }
}

/// In a loop, moves by whole rounds so that there are always rows on both sides.
void RecyclingList::KeepInMiddle() {
    if (CellCount() <= count || group <= 0) return;
    const int middle = CellCount() / count / 2;
    // With a group of 200, 7 rounds and position 850, floor gives 4 and the middle is 3: one round
    // too far, so it moves to 650, where the same rows stand.
    const float rounds = std::floor(ScrollPosition() / group) - static_cast<float>(middle);
    if (rounds == 0) return;
    const int cells = static_cast<int>(rounds) * count;
    MoveTo(ScrollPosition() - rounds * group);
    // Both ends of a jump move along, or its next step would leap back.
    if (jump) {
        jump->from -= rounds * group;
        jump->to -= rounds * group;
    }
    first -= cells;
    last -= cells;
    for (auto& view : shown) {
        if (!view) continue;
        view->cellIndex -= cells;
        // An index outside has no entry in `starts`; ShowVisible recycles such a view right after.
        if (view->cellIndex >= 0 && view->cellIndex < CellCount()) Place(*view);
    }
}

void RecyclingList::RefreshActive() {
    // By index, so the loop stays valid if a Refresh changes `shown`.
    for (size_t i = 0; i < shown.size(); ++i)
        if (shown[i]) shown[i]->Refresh();
}

ListCell* RecyclingList::ViewOf(int dataIndex) const {
    for (auto& view : shown)
        if (view && view->dataIndex == dataIndex) return view;
    return nullptr;
}

// Moving by itself

bool RecyclingList::IsScrolling() const {
    return jump || (scroll && (scroll->IsDragging() || scroll->Velocity() != Vector2(0)));
}

void RecyclingList::JumpTo(int dataIndex, float offsetInList, float offsetInView, bool withSpacing, Ease ease,
                           float seconds, std::function<void()> onArrival, bool shortestWay) {
    if (!scroll || !scroll->content || dataIndex < 0 || dataIndex >= count) return;
    const float now = ScrollPosition();
    auto target = [&](int cell) {
        float start = starts[static_cast<size_t>(cell)], size = sizes[static_cast<size_t>(dataIndex)];
        // The gaps beside the row count as part of it, but only where a neighbouring cell exists.
        if (withSpacing && cell > 0) {
            start -= spacing;
            size += spacing;
        }
        if (withSpacing && cell + 1 < CellCount()) size += spacing;
        return start + size * offsetInView - ViewSize() * offsetInList;
    };
    const bool isLoop = CellCount() > count;
    float to = target(dataIndex + (isLoop ? CellCount() / count / 2 * count : 0));
    if (!isLoop) {
        to = Clamp(to, 0.0f, ScrollSize());
    } else if (shortestWay) {
        // Takes the round nearest to the present position: from 650 to 1000 with a group of 200 is
        // 1.75 rounds, rounded to 2, so the target becomes 600.
        to -= std::nearbyint((to - now) / group) * group;
    }
    scroll->SetVelocity(Vector2(0));
    // Replaces a jump under way, whose onArrival is then not called.
    jump = Jump{now, to, ease == Ease::AtOnce ? 0 : seconds, 0, ease, std::move(onArrival)};
    // Without a duration the jump ends within this call, onArrival included.
    if (jump->seconds <= 0) StepJump(0);
}

void RecyclingList::StepJump(float step) {
    jump->elapsed += step;
    const float t = jump->seconds > 0 ? Clamp01(jump->elapsed / jump->seconds) : 1;
    // InSine starts slowly: half the time covers about 0.29 of the way. At the end t itself is
    // used, so the target is hit without a rounding error from the cosine.
    const float part = jump->ease == Ease::InSine && t < 1 ? 1 - std::cos(t * Pi / 2) : t;
    MoveTo(LerpUnclamped(jump->from, jump->to, part));
    scroll->SetVelocity(Vector2(0));
    std::function<void()> onArrival;
    if (t >= 1) {
        // Taken out and the jump cleared before the call, so that onArrival can start another
        // jump. ShowVisible runs in between, so the views at the target are there for it.
        onArrival = std::move(jump->onArrival);
        jump.reset();
    }
    ShowVisible();
    if (onArrival) onArrival();
}

int RecyclingList::WatchedRow() const {
    if (count == 0 || !scroll || !scroll->content) return -1;
    // CellAt may answer one past the last cell, which the clamp brings back before the row is
    // taken.
    return Clamp(CellAt(ScrollPosition() + ViewSize() * snapWatchOffset), 0, CellCount() - 1) % count;
}

void RecyclingList::SnapNow() {
    const int row = WatchedRow();
    if (row < 0) return;
    wantsSnap = false;
    JumpTo(row, snapWatchOffset, snapCellOffset, false, snapEase, snapSeconds, [this, row] {
        // Looked up on arrival, since the view may not exist when the snap begins; without one,
        // the row stands in for the cell index.
        ListCell* view = ViewOf(row);
        onSnapped(Snapped{this, view ? view->cellIndex : row, row, view});
    });
}

void RecyclingList::EachLateFrame() {
    if (!scroll || !scroll->content) return;
    // A jump sets the position itself, so following the scrolling and snapping wait until it is
    // over.
    if (jump) return StepJump(Clock::FrameStep());
    ShowVisible();
    if (!snap) return;
    // Only a drag arms the snap; it fires once after release, when the speed along the list falls
    // below snapSpeed.
    if (scroll->IsDragging())
        wantsSnap = true;
    else if (wantsSnap && std::abs(scroll->Velocity()[Axis()]) < snapSpeed)
        SnapNow();
}

// The jump ends where it is, without onArrival.
void RecyclingList::WhenDisabled() { jump.reset(); }

}
