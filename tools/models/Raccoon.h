#pragma once

#include "Figure.h"
#include "ModelFile.h"

namespace Models {

/// The tail at rest: thick, ringed, held high, with a pointed red tip.
const std::vector<Vector3>& TailAtRest();
inline constexpr int TailJoints = 10;

// RaccoonClips.cpp
std::vector<Clip> RaccoonClips(const Figure& figure);

/// `far`: the same skeleton and half the triangles, for beyond 20 units; without clips.
Model MakeRaccoon(bool far = false);
/// The striped sail a raccoon flies under; it belongs at the joint `sail`.
Model MakeRaccoonSail();

}
