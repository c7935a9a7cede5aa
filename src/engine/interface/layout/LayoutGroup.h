#pragma once

#include "engine/interface/Rectangle.h"
#include "engine/interface/layout/LayoutSource.h"
#include "engine/text/Alignment.h"

namespace Engine {

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    float Before(int axis) const { return axis == 0 ? left : top; }
    float Both(int axis) const { return axis == 0 ? left + right : top + bottom; }
};

/// Places its children in order. After a change of its fields call `MarkLayout`.
class LayoutGroup : public Component, public LayoutSource {
public:
    Padding padding;
    Alignment alignment = Alignment::UpperLeft;

    /// One axis after the other, 0 first. May be overridden, also to do nothing.
    virtual void LayOut(int axis) = 0;
    void MarkLayout();
    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    Rectangle& GetRectangle() const;
    /// Active children that take part, in order.
    const std::vector<Rectangle*>& Elements() const;
    /// Where the first element begins when all take so much room.
    float Start(int axis, float room) const;

private:
    mutable std::vector<Rectangle*> elements;
};

}
