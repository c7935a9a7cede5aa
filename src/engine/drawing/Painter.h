#pragma once

#include <functional>

#include "engine/drawing/FlatShape.h"
#include "engine/drawing/Picture.h"

namespace Engine {

/// Fills flat shapes with smooth edges, one over another: for pictures that are painted once. It works in memory and
/// needs no window.
class Painter {
public:
    /// Transparent to begin with. `scale`: pixels for one unit of the shapes; `origin`: where their 0, 0 lies, in units
    /// from the upper left.
    Painter(int width, int height, float scale = 1, Vector2 origin = Vector2(0));

    void Fill(const FlatShape& shape, Colour colour);
    /// A colour for each height.
    void Fill(const FlatShape& shape, const std::function<Colour(float y)>& colourAt);

    /// The picture; the painter is empty then.
    Picture Finish();

private:
    struct Row;
    Picture picture;
    float scale;
    Vector2 origin;
};

}
