#pragma once

#include "ModelFile.h"

namespace Models {

/// Ten units of the three lanes for all worlds. It is white, so that each world's materials can colour it.
Model Lanes();

/// What carries the lanes in a world's colours: the viaduct, the upper viaduct, and the gap in that.
std::vector<Model> Viaducts(const WorldPalette& world);

}
