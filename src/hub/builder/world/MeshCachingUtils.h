#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Mesh;
}

/// The files in which the merged meshes of whole worlds are kept. Only this program on this device reads them, so they
/// hold the mesh's lists as they lie in memory, behind a stamp of what they were made from and before a check sum.
namespace Brenvik::Velmora::MeshCachingUtils {

inline constexpr const char* MeshesCacheFolder = "BuilderMeshes"; // in the data folder

struct CacheFile {
    std::string path;
    std::string content;
};

CacheFile FileOf(const Engine::Mesh& mesh, std::string path, uint64_t stamp);
/// A worker writes them in their order, each beside and then renamed. If one can't be written the whole folder goes.
void SaveMeshes(std::vector<CacheFile> files);
/// None when the file is missing or has another stamp. A damaged one is logged, and the whole folder goes.
std::unique_ptr<Engine::Mesh> CreateMesh(const std::string& path, uint64_t stamp);
void DeleteFolder();
uint64_t Digest(std::string_view bytes, uint64_t seed = 0);

}
