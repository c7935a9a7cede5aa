#pragma once

#include <optional>

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

/// Two colours of an event's art. Where one is missing, the content's own colour stays.
struct ColorPairData {
    std::optional<Engine::Colour> foreground, background;
};

}
