#pragma once

#include "figures/Figure.h"
#include "shapes/ModelFile.h"

namespace Models {

/// The three vehicles with their clips, the thief's rocket pot, the pod, and what stands in the gadgets' worlds.
std::vector<Model> Gadgets();
/// How a hero chooses and rides a gadget. The vehicle hangs at the joint `root`, so that carries both.
std::vector<Clip> RidingClips(const Figure& figure);

}
