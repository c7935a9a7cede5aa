#pragma once

#include "engine/interface/CanvasContent.h"
#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {

/// Cuts what is below to its rectangle, or to the shape of its own graphic.
class Mask : public Component {
public:
    ~Mask() override { CanvasContent::Changed(); }

    bool byShape = false;
    bool showOwn = true; // the graphic that gives the shape
    Vector4 padding{0};  // left, bottom, right, top; of the rectangle

    Rect GetRect() const; // in the space of its rectangle

    void WhenEnabled() override { CanvasContent::Changed(); }
    void WhenDisabled() override { CanvasContent::Changed(); }
};

}
