/*
 * Boils the wishes of a rectangle's enabled components down to one number per axis. The public
 * functions share one loop and hand it the question as a member pointer; -1 means that no
 * component has an opinion.
 */
#include "engine/interface/layout/LayoutSource.h"

#include "engine/interface/Rectangle.h"

namespace Engine {

static float Ask(const Rectangle& rectangle, int axis, float (LayoutSource::*wish)(int) const) {
    float result = -1;
    int priority = std::numeric_limits<int>::min();
    for (auto& component : rectangle.GetObject().Components()) {
        auto* source = component->Enabled() ? dynamic_cast<const LayoutSource*>(component.get()) : nullptr;
        if (!source || source->LayoutPriority() < priority) continue;
        const float value = (source->*wish)(axis);
        // No opinion leaves the priority untouched, so a lower source still counts: -1 at priority
        // 5 and 30 at priority 0 give 30.
        if (value < 0) continue;
        result = source->LayoutPriority() > priority ? value : std::max(result, value);
        priority = source->LayoutPriority();
    }
    return result;
}

float Layout::LeastSize(const Rectangle& rectangle, int axis) { return Ask(rectangle, axis, &LayoutSource::LeastSize); }
float Layout::PreferredSize(const Rectangle& rectangle, int axis) {
    return std::max(Ask(rectangle, axis, &LayoutSource::PreferredSize), LeastSize(rectangle, axis));
}
float Layout::FlexibleSize(const Rectangle& rectangle, int axis) {
    return Ask(rectangle, axis, &LayoutSource::FlexibleSize);
}

}
