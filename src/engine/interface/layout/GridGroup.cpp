#include "engine/interface/layout/GridGroup.h"

#include "engine/maths/Maths.h"

namespace Engine {

int GridGroup::CountAlong(int axis, int elements) const {
    auto behind = [&](int others) { return std::max(1, (elements + others - 1) / others); };
    if (columns > 0) return axis == 0 ? columns : behind(columns);
    if (rows > 0) return axis == 1 ? rows : behind(rows);
    const float room = GetRectangle().SizeAlong(0) - padding.Both(0) + spacing.x + 0.01f, step = cellSize.x + spacing.x;
    const int fit = step > 0 ? Clamp(static_cast<int>(std::min(room / step, 1e6f)), 1, std::max(elements, 1)) : 1;
    return axis == 0 ? fit : behind(fit);
}

float GridGroup::PreferredSize(int axis) const {
    const int elements = static_cast<int>(Elements().size());
    // Across, a free grid would like to be one row.
    const int count = axis == 0 && columns <= 0 && rows <= 0 ? std::max(elements, 1) : CountAlong(axis, elements);
    return padding.Both(axis) + static_cast<float>(count) * (cellSize[axis] + spacing[axis]) - spacing[axis];
}

void GridGroup::LayOut(int axis) {
    const auto& elements = Elements();
    const int count = static_cast<int>(elements.size());
    if (count == 0) return;
    const int across = CountAlong(0, count), down = CountAlong(1, count),
              along = axis == 0 ? std::min(across, count) : down;
    const float step = cellSize[axis] + spacing[axis];
    const float start = Start(axis, static_cast<float>(along) * step - spacing[axis]);
    for (int i = 0; i < count; ++i) {
        const int column = rows > 0 && columns <= 0 ? i / down : i % across,
                  row = rows > 0 && columns <= 0 ? i % down : i / across;
        elements[size_t(i)]->PlaceFromEdge(axis, start + step * static_cast<float>(axis == 0 ? column : row),
                                           cellSize[axis]);
    }
}

}
