#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// The four bounty boxes on one skeleton, with their clips; the rock that they stand on; and a few coins.
std::vector<Model> Boxes();

}
