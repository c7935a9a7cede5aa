#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// What carries a hero, or is there to be run through: swings, cable, snow heap, bell and ramp, chimes.
std::vector<Model> Rides();

}
