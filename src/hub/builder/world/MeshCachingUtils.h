#pragma once

#include <memory>
#include <string>

namespace Engine {
class Mesh;
}

/// The files in which the merged meshes of whole worlds are kept. Only this program on this device reads them, so they
/// hold the mesh's lists as they lie in memory, behind a stamp of what they were made from and before a check sum.
namespace Brenvik::Velmora::MeshCachingUtils {

inline constexpr const char* MeshesCacheFolder = "BuilderMeshes"; // in the data folder

/// False when the file can't be written. It is never left half.
bool SaveMesh(const Engine::Mesh& mesh, const std::string& path, uint64_t stamp);
/// None when the file is missing, damaged or has another stamp.
std::unique_ptr<Engine::Mesh> CreateMesh(const std::string& path, uint64_t stamp);
uint64_t Digest(std::string_view bytes, uint64_t seed = 0);

}
