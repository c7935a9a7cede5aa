/*
 * Keeps an element's place as anchors, pivot and offsets, and works out its real size and local
 * position only when they are read. Setters store values, then either raise the layout version
 * shared by all rectangles or clear this one's own check. The next read brings the parent up to
 * date, lets the parent's group place its children and the own fitter choose a size, and then
 * stores the result. Width is finished before height. Groups and fitters read and write rectangles
 * while this runs, so flags keep a step from entering itself.
 */
#include "engine/interface/Rectangle.h"

#include "engine/interface/CanvasContent.h"
#include "engine/interface/layout/LayoutGroup.h"
#include "engine/interface/layout/SizeFitter.h"
#include "engine/interface/layout/SizeNotices.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Registry.h"

namespace Engine {
namespace {

/// Set while a step runs that may ask for itself.
class Busy {
public:
    // The end clears the flag instead of restoring it, so both users test it before they create a
    // Busy.
    explicit Busy(bool& flag) : flag(flag) { flag = true; }
    ~Busy() { flag = false; }

private:
    bool& flag;
};

}

// Starts at 1, so that the 0 in a new or cleared `checkedAt` never counts as up to date.
uint64_t Rectangle::layoutVersion = 1;

// Rectangle must be registered before the first call, since the result of FindType is dereferenced
// at once.
Rectangle& Rectangle::Create(std::string name, Transform* parent) {
    return static_cast<Rectangle&>(
        SceneObject::Create(std::move(name), parent, *FindType(typeid(Rectangle))).GetTransform());
}

// Reading

Vector2 Rectangle::AnchoredPosition() const {
    BeforeRead();
    return anchoredPosition;
}
Vector3 Rectangle::AnchoredPosition3D() const {
    BeforeRead();
    return Vector3(anchoredPosition, localPosition.z);
}
Vector2 Rectangle::SizeDelta() const {
    BeforeRead();
    return sizeDelta;
}
Vector2 Rectangle::OffsetMin() const {
    BeforeRead();
    return offsetMin;
}
Vector2 Rectangle::OffsetMax() const {
    BeforeRead();
    return offsetMax;
}
Vector2 Rectangle::Size() const {
    BeforeRead();
    return size;
}

/// Also right for an element whose group is just placing it.
float Rectangle::SizeAlong(int axis) const {
    Update(axis);
    // If this rectangle set its parent's layout off, its own update is still waiting and hasn't fitted it yet.
    if (fitter && std::exchange(toFit[size_t(axis)], false)) fitter->LayOut(axis);
    // Measured afresh, not taken from `size`: while this rectangle's own update is running, Update
    // returns at once and `size` may still be the old one.
    return Measure(axis);
}

Rect Rectangle::GetRect() const {
    BeforeRead();
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

std::array<Vector3, 4> Rectangle::LocalCorners() const {
    const Rect rect = GetRect();
    const float right = rect.x + rect.width, top = rect.y + rect.height;
    return {Vector3(rect.x, rect.y, 0), Vector3(rect.x, top, 0), Vector3(right, top, 0), Vector3(right, rect.y, 0)};
}

std::array<Vector3, 4> Rectangle::WorldCorners() const {
    auto corners = LocalCorners();
    for (Vector3& corner : corners) corner = PointToWorld(corner);
    return corners;
}

// Writing. A position concerns this rectangle alone, a size also what is inside and the groups above.

void Rectangle::LayoutChanged() {
    ++layoutVersion;
    LookAgain();
}

// Leaves the shared version alone: a move changes no size, so only this rectangle has to be
// checked again.
void Rectangle::PositionChanged() {
    offsetMin = anchoredPosition - sizeDelta * pivot;
    offsetMax = anchoredPosition + sizeDelta * (1.0f - pivot);
    checkedAt = {};
    LookAgain();
}

void Rectangle::SizeChanged() {
    LayoutChanged();
    if (above && (above->group || above->fitter)) above->MarkLayout();
}

void Rectangle::SetAnchorMin(Vector2 value) {
    if (value == anchorMin) return;
    anchorMin = value;
    SizeChanged();
}

void Rectangle::SetAnchorMax(Vector2 value) {
    if (value == anchorMax) return;
    anchorMax = value;
    SizeChanged();
}

void Rectangle::SetPivot(Vector2 value) {
    if (value == pivot) return;
    pivot = value;
    PositionChanged();
    SizeChanged(); // children are placed from the pivot
}

void Rectangle::SetAnchoredPosition(Vector2 value) {
    if (value == anchoredPosition) return;
    anchoredPosition = value;
    PositionChanged();
}

void Rectangle::SetAnchoredPosition3D(Vector3 value) {
    SetAnchoredPosition(value);
    if (localPosition.z == value.z) return;
    localPosition.z = value.z;
    MarkChanged();
}

void Rectangle::SetSizeDelta(Vector2 value) {
    if (value == sizeDelta) return;
    sizeDelta = value;
    PositionChanged();
    SizeChanged();
}

// The opposite corner stays: from offsets -50 and 50 with pivot 0.5, a new minimum of -30 gives
// size 80 and position 10. PositionChanged is not called, as it would work the offsets out again
// and could round away the written value.
void Rectangle::SetOffsetMin(Vector2 value) {
    if (value == offsetMin) return;
    offsetMin = value;
    sizeDelta = offsetMax - offsetMin;
    anchoredPosition = offsetMin + sizeDelta * pivot;
    SizeChanged();
}

void Rectangle::SetOffsetMax(Vector2 value) {
    if (value == offsetMax) return;
    offsetMax = value;
    sizeDelta = offsetMax - offsetMin;
    anchoredPosition = offsetMin + sizeDelta * pivot;
    SizeChanged();
}

void Rectangle::SetSize(Vector2 value) {
    BeforeRead();
    const Vector2 outer = above ? above->size : Vector2(0);
    SetSizeDelta(value - outer * (anchorMax - anchorMin));
}
void Rectangle::SetWidth(float value) { SetSize({value, Size().y}); }
void Rectangle::SetHeight(float value) { SetSize({Size().x, value}); }

// Unlike SetSizeDelta this does not mark the group above, so a size set during layout does not ask
// for that same layout again.
void Rectangle::SetSizeAlong(int axis, float value) {
    const float outer = above ? above->size[axis] : 0, delta = value - outer * (anchorMax[axis] - anchorMin[axis]);
    if (delta == sizeDelta[axis]) return;
    sizeDelta[axis] = delta;
    PositionChanged();
    LayoutChanged();
}

// Up is positive but distance counts down from the top, hence the signs: distance 10, size 40 and
// pivot 0.5 give position 30 across and -30 up.
void Rectangle::PlaceFromEdge(int axis, float distance, float newSize) {
    const float anchor = axis == 0 ? 0.0f : 1.0f;
    const float position = axis == 0 ? distance + newSize * pivot.x : -distance - newSize * (1 - pivot.y);
    const bool sizeStays = anchorMin[axis] == anchor && anchorMax[axis] == anchor && sizeDelta[axis] == newSize;
    if (sizeStays && anchoredPosition[axis] == position) return;
    anchorMin[axis] = anchorMax[axis] = anchor;
    sizeDelta[axis] = newSize;
    anchoredPosition[axis] = position;
    PositionChanged();
    if (!sizeStays) LayoutChanged();
}

// Working it out

float Rectangle::PivotInParent(int axis) const {
    if (!above) return 0;
    return above->size[axis] * (LerpUnclamped(anchorMin[axis], anchorMax[axis], pivot[axis]) - above->pivot[axis]);
}

float Rectangle::Measure(int axis) const {
    return (above ? above->size[axis] * (anchorMax[axis] - anchorMin[axis]) : 0) + sizeDelta[axis];
}

void Rectangle::BeforeRead() const { Update(1); }

void Rectangle::Update(int axis) const {
    if (axis == 1) Update(0);
    // Taken before the work, because groups and fitters may raise the version on the way.
    // `checkedAt` then gets the older number, and the next read looks again.
    const uint64_t version = layoutVersion;
    if (checkedAt[size_t(axis)] == version || updating[size_t(axis)]) return;
    Busy busy(updating[size_t(axis)]);
    if (above) {
        above->Update(axis);
        above->LayOutChildren(axis);
    }
    if (fitter && std::exchange(toFit[size_t(axis)], false)) fitter->LayOut(axis);

    const float newSize = Measure(axis);
    if (newSize != size[axis]) {
        size[axis] = newSize;
        if (axis == 0) toFit[1] = toLayOut[1] = true; // texts break at other places
        SizeNotices::Add(*this);
    }
    const float position = PivotInParent(axis) + anchoredPosition[axis];
    if (position != localPosition[axis]) {
        localPosition[axis] = position;
        MarkChanged();
    }
    checkedAt[size_t(axis)] = version;
}

void Rectangle::LayOutChildren(int axis) const {
    const auto i = static_cast<size_t>(axis);
    if (!group || layingOut[i] || updating[i]) return;
    if (!toLayOut[i] && laidOutFor[axis] == size[axis]) return;
    Busy busy(layingOut[i]);
    // Noted before the group runs, so that a mark made during its work survives and leads to
    // another pass.
    toLayOut[i] = false;
    laidOutFor[axis] = size[axis];
    group->LayOut(axis);
    if (axis == 0) toLayOut[1] = true;
}

// Climbs through parents that have a group or fitter and stops after marking the first one without
// either. This rectangle never ends the climb, as it may have neither and still sit in a group.
void Rectangle::MarkLayout() {
    LayoutChanged();
    for (Rectangle* at = this; at; at = at->above) {
        at->toLayOut = at->toFit = {true, true};
        if (at != this && !at->group && !at->fitter) break;
    }
}

// The local position was set directly, so the anchored one is worked back from it: local 30 with
// the anchor point at -100 gives 130.
void Rectangle::WhenPlaced() {
    for (int axis : {0, 1}) anchoredPosition[axis] = localPosition[axis] - PivotInParent(axis);
    PositionChanged();
}

void Rectangle::WhenParentChanged() {
    above = dynamic_cast<Rectangle*>(Parent());
    LayoutChanged();
}

void Rectangle::WhenChildrenChanged() {
    CanvasContent::Changed();
    if (group || fitter) MarkLayout();
}

void Rectangle::WhenEnabled() {
    CanvasContent::Changed();
    if (above && (above->group || above->fitter)) above->MarkLayout();
}
void Rectangle::WhenDisabled() { Rectangle::WhenEnabled(); }

}
