/*
 * Sets a rectangle's size to its preferred one on the axes that are switched on, and registers
 * itself as the rectangle's fitter while enabled.
 */
#include "engine/interface/layout/SizeFitter.h"

#include "engine/interface/layout/LayoutSource.h"

namespace Engine {

void SizeFitter::LayOut(int axis) {
    auto& rectangle = static_cast<Rectangle&>(GetTransform());
    if (axis == 0 ? !fitWidth : !fitHeight) return;
    const float preferred = Layout::PreferredSize(rectangle, axis);
    // Below 0 nobody has an opinion, and the present size stays.
    if (preferred >= 0) rectangle.SetSizeAlong(axis, most[axis] > 0 ? std::min(preferred, most[axis]) : preferred);
}

void SizeFitter::MarkLayout() {
    if (auto* rectangle = dynamic_cast<Rectangle*>(&GetTransform())) rectangle->MarkLayout();
}

void SizeFitter::WhenEnabled() {
    if (auto* rectangle = dynamic_cast<Rectangle*>(&GetTransform())) rectangle->fitter = this;
    MarkLayout();
}

void SizeFitter::WhenDisabled() {
    auto* rectangle = dynamic_cast<Rectangle*>(&GetTransform());
    // Another fitter may have registered since; its entry must survive.
    if (rectangle && rectangle->fitter == this) rectangle->fitter = nullptr;
}

}
