#pragma once

#include <optional>

#include "engine/maths/Vectors.h"

namespace Engine {
class LayoutElement;
}

namespace Brenvik {

/// Evenly spaced stops between the scroll positions 0 and 1. A single page is at 0.
struct ScrollPages {
    int count = 0;

    float Size() const { return count > 1 ? 1.0f / static_cast<float>(count - 1) : 0; }
    int Clamp(int page) const;
    float PositionOf(int page) const;  // of the first or last one for a page that isn't there
    int Nearest(float position) const; // the earlier of two that are equally near
    /// The first page at or beyond the position, in the direction -1 or 1.
    int Ahead(float position, int direction) const;
};

/// Makes an element a page: `length` along the axis and, if it is given, `across` on the other.
void SetPageSize(Engine::LayoutElement& element, int axis, float length, std::optional<float> across);

}
