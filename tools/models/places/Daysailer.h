#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// The hub's ship, seen from the side from +z, with the middle of its deck at the origin.
std::vector<Model> HubThings();

}
