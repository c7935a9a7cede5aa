#pragma once

#include <string_view>

#include "engine/drawing/Picture.h"

namespace Engine {

/// Paints a vector file (SVG): `path`, `circle` and `rect` with a plain `fill` each. `scale` is pixels for one of its
/// units. Throws FormatError for anything that would look different here.
Picture PaintVectorFile(std::string_view text, float scale, int largestSide);

}
