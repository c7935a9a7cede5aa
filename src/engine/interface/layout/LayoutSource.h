#pragma once

namespace Engine {

class Rectangle;

/// What asks for a size of its own: texts, groups, and elements by hand. Axis 0 is across, 1 up. Below 0: no opinion.
class LayoutSource {
public:
    virtual ~LayoutSource() = default;
    virtual float LeastSize(int axis) const {
        (void)axis;
        return -1.0f;
    }
    virtual float PreferredSize(int axis) const {
        (void)axis;
        return -1.0f;
    }
    virtual float FlexibleSize(int axis) const {
        (void)axis;
        return -1.0f;
    } // its share of what is left
    virtual int LayoutPriority() const { return 0; }
};

/// What all sources of a rectangle say together: the largest wish of those with the highest priority.
namespace Layout {
float LeastSize(const Rectangle& rectangle, int axis);
float PreferredSize(const Rectangle& rectangle, int axis);
float FlexibleSize(const Rectangle& rectangle, int axis);
}

}
