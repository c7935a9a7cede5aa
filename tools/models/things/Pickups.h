#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// What the runner collects, but for the coin. Each has its middle at the origin; only the spring stands on it.
std::vector<Model> Pickups();
/// The token of the Leaf Festival, as the stand-in phone serves it.
Shape FestivalLeaf();

}
