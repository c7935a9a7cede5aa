#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// The clips of the teamwork checkpoint, without meshes: one file for each hero as the friend, one for the Jailer.
std::vector<Model> TeamworkClips();

}
