#pragma once

#include "engine/interface/Rectangle.h"

namespace Engine {

/// What asks for a size of its own: texts, images, groups, and elements by hand.
class LayoutSource {
public:
    virtual ~LayoutSource() = default;
    virtual Vector2 LeastSize() const { return {0, 0}; }
    virtual Vector2 PreferredSize() const { return {-1, -1}; } // below 0: no opinion
    virtual Vector2 FlexibleSize() const { return {-1, -1}; }
    virtual int LayoutPriority() const { return 0; }
};

class LayoutElement : public Component, public LayoutSource {
public:
    bool ignoreLayout = false;
    Vector2 least{-1}, preferred{-1}, flexible{-1}; // below 0: as the others say
    Vector2 LeastSize() const override { return least; }
    Vector2 PreferredSize() const override { return preferred; }
    Vector2 FlexibleSize() const override { return flexible; }
    int LayoutPriority() const override { return 1; }
    void SetIgnoreLayout(bool value);
};

struct Padding { int left = 0, right = 0, top = 0, bottom = 0; };

/// Places its children in order. `LayOut` may be overridden, also to do nothing.
class LayoutGroup : public Component, public LayoutSource {
public:
    Padding padding;
    int alignment = 0; // as TextAlignment
    virtual void LayOut() = 0;
    void MarkLayout();
    void WhenEnabled() override { MarkLayout(); }
    void WhenDisabled() override { MarkLayout(); }

protected:
    std::vector<Rectangle*> Elements() const; // active children that take part
};

class LinearGroup : public LayoutGroup {
public:
    float spacing = 0;
    bool controlWidth = true, controlHeight = true, expandWidth = true, expandHeight = true, reverse = false;
    void LayOut() override { LayOutAlong(vertical); }
    Vector2 LeastSize() const override;
    Vector2 PreferredSize() const override;

protected:
    explicit LinearGroup(bool vertical) : vertical(vertical) {}
    void LayOutAlong(bool vertical);
    bool vertical;
};
class HorizontalGroup : public LinearGroup {
public:
    HorizontalGroup() : LinearGroup(false) {}
};
class VerticalGroup : public LinearGroup {
public:
    VerticalGroup() : LinearGroup(true) {}
};
class GridGroup : public LayoutGroup {
public:
    Vector2 cellSize{100, 100}, spacing{0};
    int columns = 0, rows = 0; // 0: as many as fit
    void LayOut() override;
    Vector2 PreferredSize() const override;
};

/// Gives its rectangle the preferred size of what it holds.
class SizeFitter : public Component {
public:
    bool fitWidth = false, fitHeight = false;
    Vector2 most{0}; // 0: no limit
};

namespace Layout {
/// This rectangle and what depends on it is laid out before the next read.
void Mark(Rectangle& rectangle);
void Now(Rectangle& rectangle);
Vector2 PreferredSize(const Rectangle& rectangle);
}

}
