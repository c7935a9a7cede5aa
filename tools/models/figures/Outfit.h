#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// Each outfit has the meshes `gear`, which bends with its hero's skeleton, and `cap` and perhaps `goggles`, which have
/// their origin at the head's joint.
std::vector<Model> Outfits();

/// What all heroes use: kite, snowball, crystal.
Model MakeHeroThings();

}
