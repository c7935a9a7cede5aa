#pragma once

#include "ModelFile.h"

namespace Models {

/// The hub's ship, seen from the side from +z, with the middle of its deck at the origin; and a plain white disc.
std::vector<Model> HubThings();

}
