#pragma once

#include <array>

#include "engine/objects/Transform.h"

namespace Engine {

class LayoutGroup;
class SizeFitter;

/// The transform of everything in the interface: placed by anchors in its parent's rectangle. Sizes and positions are
/// right whenever they are read: layout is worked out then, and only where something has changed.
class Rectangle : public Transform {
public:
    static Rectangle& Create(std::string name, Transform* parent);

    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const;
    Vector3 AnchoredPosition3D() const;
    Vector2 SizeDelta() const;
    void SetAnchorMin(Vector2 value);
    void SetAnchorMax(Vector2 value);
    void SetPivot(Vector2 value);
    void SetAnchoredPosition(Vector2 value);
    void SetAnchoredPosition3D(Vector3 value);
    void SetSizeDelta(Vector2 value);

    /// Bottom left and top right corners, measured from their anchors. What was written is read back to the last bit.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const;
    void SetOffsetMin(Vector2 value);
    void SetOffsetMax(Vector2 value);

    /// In its own space: the pivot is the origin.
    Rect GetRect() const;
    Vector2 Size() const;
    void SetSize(Vector2 value); // anchors stay
    void SetWidth(float value);
    void SetHeight(float value);

    /// Bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> WorldCorners() const;
    std::array<Vector3, 4> LocalCorners() const;

    Rectangle* ParentRectangle() const { return above; }

    // For layout, one axis at a time (0 across, 1 up), since heights depend on widths.

    float SizeAlong(int axis) const;
    void SetSizeAlong(int axis, float value);
    /// Places it at a distance from the parent's left or top edge.
    void PlaceFromEdge(int axis, float distance, float size);
    /// The preferred size of what it holds has changed: groups and fitters above work again before the next read.
    void MarkLayout();

    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Grows with every change that may concern sizes elsewhere.
    static uint64_t LayoutVersion() { return layoutVersion; }

protected:
    void BeforeRead() const override;
    void WhenPlaced() override;
    void WhenParentChanged() override;
    void WhenChildrenChanged() override;

private:
    friend void RegisterInterface();
    friend class LayoutGroup;
    friend class SizeFitter;
    void Update(int axis) const;
    void LayOutChildren(int axis) const;
    float Measure(int axis) const;
    float PivotInParent(int axis) const; // without the anchored position
    static void LayoutChanged();
    void PositionChanged();
    void SizeChanged();

    // Content and copies fill these where they stand.
    Vector2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, anchoredPosition{0}, sizeDelta{100}, offsetMin{-50},
        offsetMax{50};

    Rectangle* above = nullptr;
    LayoutGroup* group = nullptr;
    SizeFitter* fitter = nullptr;
    mutable Vector2 size{0}, laidOutFor{-1};
    mutable std::array<uint64_t, 2> checkedAt{};
    mutable std::array<bool, 2> updating{}, layingOut{}, toLayOut{true, true}, toFit{true, true};
    static uint64_t layoutVersion;
};

/// Takes a notice when the size of its rectangle has changed: once, before the next picture.
class SizeListener {
public:
    virtual ~SizeListener() = default;
    virtual void WhenSizeChanged() = 0;
};

}
