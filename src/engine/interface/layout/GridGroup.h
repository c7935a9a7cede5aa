#pragma once

#include "engine/interface/layout/LayoutGroup.h"

namespace Engine {

/// Elements in rows of equal cells.
class GridGroup : public LayoutGroup {
public:
    Vector2 cellSize{100}, spacing{0};
    int columns = 0; // 0: as many as fit
    int rows = 0;    // 0: as many as it takes; otherwise it fills column by column

    void LayOut(int axis) override;
    float PreferredSize(int axis) const override;

private:
    int CountAlong(int axis, int elements) const;
};

}
