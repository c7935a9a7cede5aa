#pragma once

#include "engine/interface/layout/LayoutGroup.h"

namespace Engine {

/// Elements one behind the other. It gives those their sizes that say how large they want to be; others keep theirs.
class LinearGroup : public LayoutGroup {
public:
    float spacing = 0;
    bool controlWidth = true, controlHeight = true; // off: all keep their sizes
    bool expandWidth = false, expandHeight = false; // all share the room that is left
    bool reverse = false;

    void LayOut(int axis) override;
    float LeastSize(int axis) const override { return Sum(axis, &Layout::LeastSize); }
    float PreferredSize(int axis) const override { return Sum(axis, &Layout::PreferredSize); }

protected:
    explicit LinearGroup(bool vertical) : vertical(vertical) {}

private:
    struct Wish {
        float least, preferred, flexible;
    };
    Wish WishOf(const Rectangle& element, int axis) const;
    float Sum(int axis, float (*size)(const Rectangle&, int)) const;
    const bool vertical;
};

class HorizontalGroup : public LinearGroup {
public:
    HorizontalGroup() : LinearGroup(false) {}
};
class VerticalGroup : public LinearGroup {
public:
    VerticalGroup() : LinearGroup(true) {}
};

}
