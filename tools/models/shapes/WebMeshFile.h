#pragma once

#include <filesystem>

#include "shapes/Shape.h"

namespace Models {

/// Writes a rigid shape as the game downloads meshes; `MeshSerializer.h` describes the file.
void WriteWebMesh(const Shape& shape, const std::filesystem::path& path);

}
