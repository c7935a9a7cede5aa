#pragma once

#include "ModelFile.h"

namespace Models {

/// The road and what stands beside it or hangs in the sky, in the colours of a world.
std::vector<Model> Scenery(const WorldPalette& world);

}
