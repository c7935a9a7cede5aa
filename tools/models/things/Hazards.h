#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// The dangers that single worlds add, and the marks that announce them. They stand as those of Track.h do.
std::vector<Model> Hazards();

}
