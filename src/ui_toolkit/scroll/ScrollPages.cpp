#include "ui_toolkit/scroll/ScrollPages.h"

#include "engine/interface/layout/LayoutElement.h"
#include "engine/maths/Maths.h"

namespace Brenvik {

int ScrollPages::Clamp(int page) const { return std::clamp(page, 0, std::max(count - 1, 0)); }

float ScrollPages::PositionOf(int page) const {
    return count > 1 ? static_cast<float>(Clamp(page)) / static_cast<float>(count - 1) : 0;
}

int ScrollPages::Nearest(float position) const {
    return Clamp(Engine::CeilToInt(position * static_cast<float>(count - 1) - 0.5f));
}

int ScrollPages::Ahead(float position, int direction) const {
    const int nearest = Nearest(position);
    const bool isBehind = (PositionOf(nearest) - position) * static_cast<float>(direction) < 0;
    return Clamp(isBehind ? nearest + direction : nearest);
}

void SetPageSize(Engine::LayoutElement& element, int axis, float length, std::optional<float> across) {
    element.least[axis] = element.preferred[axis] = length;
    if (across) element.least[1 - axis] = element.preferred[1 - axis] = *across;
    element.MarkLayout();
}

}
