#pragma once

#include "engine/objects/Transform.h"

namespace Engine {

/// The transform of everything in the interface: placed by anchors in its parent's rectangle. Sizes are right whenever they
/// are read, since layout is worked out then.
class Rectangle : public Transform {
public:
    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    Vector2 Pivot() const { return pivot; }
    Vector2 AnchoredPosition() const { return anchoredPosition; }
    Vector3 AnchoredPosition3D() const;
    Vector2 SizeDelta() const { return sizeDelta; }
    void SetAnchorMin(Vector2 value);
    void SetAnchorMax(Vector2 value);
    void SetPivot(Vector2 value);
    void SetAnchoredPosition(Vector2 value);
    void SetAnchoredPosition3D(Vector3 value);
    void SetSizeDelta(Vector2 value);

    /// Bottom left and top right corners, measured from their anchors.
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

protected:
    void BeforeRead() const override;
    void WhenParentChanged() override;

private:
    friend class LayoutPass;
    friend void RegisterInterface();
    Vector2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, anchoredPosition{0}, sizeDelta{100};
    mutable Vector2 size{0};
    mutable uint64_t placedAt = 0;
};

/// Takes a notice when the size of its rectangle changed.
class SizeListener {
public:
    virtual ~SizeListener() = default;
    virtual void WhenSizeChanged() = 0;
};

}
