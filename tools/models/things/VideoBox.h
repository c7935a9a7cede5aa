#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// The box that offers a video, the small wheel that turns in its lid, and the rock beside the large wheel.
std::vector<Model> VideoThings();

}
