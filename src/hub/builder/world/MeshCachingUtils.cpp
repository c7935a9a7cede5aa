/*
 * Keeps meshes as binary files with a stamp in front and a check sum at the end. FileOf lays out
 * the bytes, SaveMeshes writes them on the pool, and CreateMesh reads them in the same order, so
 * the two sequences must change together. A failed write or a damaged file removes the whole
 * folder, while a missing file or another stamp just gives null.
 */
#include "hub/builder/world/MeshCachingUtils.h"

#include <cstring>
#include <mutex>

#include <xxhash.h>

#include "core/logging/KvLog.h"
#include "engine/drawing/Mesh.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"

namespace Brenvik::Velmora::MeshCachingUtils {

using namespace Engine;

// Recursive, because SaveMeshes calls DeleteFolder with the lock already held.
static std::recursive_mutex cacheFolderMutex; // the folder must not go while a worker writes into it

static void AppendNumber(std::string& file, uint64_t number) {
    file.append(reinterpret_cast<const char*>(&number), sizeof(number));
}

template <class T> static void AppendList(std::string& file, const std::vector<T>& list) {
    // The count goes first, in 8 bytes, so that TakeList knows how much to read.
    AppendNumber(file, list.size());
    if (!list.empty()) file.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(T));
}

static uint64_t TakeNumber(std::string_view& rest) {
    uint64_t number = 0;
    if (rest.size() < sizeof(number)) throw FormatError("The file is cut short");
    std::memcpy(&number, rest.data(), sizeof(number));
    rest.remove_prefix(sizeof(number));
    return number;
}

template <class T> static void TakeList(std::string_view& rest, std::vector<T>& list) {
    const uint64_t count = TakeNumber(rest);
    // Dividing can't overflow as count times size could, and the test comes before resize so that
    // a damaged count reserves no memory.
    if (count > rest.size() / sizeof(T)) throw FormatError("The file is cut short");
    list.resize(count);
    if (count > 0) std::memcpy(static_cast<void*>(list.data()), rest.data(), count * sizeof(T));
    rest.remove_prefix(count * sizeof(T));
}

uint64_t Digest(std::string_view bytes, uint64_t seed) { return XXH64(bytes.data(), bytes.size(), seed); }

CacheFile FileOf(const Mesh& mesh, std::string path, uint64_t stamp) {
    std::string file;
    AppendNumber(file, stamp);
    AppendList(file, mesh.positions);
    AppendList(file, mesh.normals);
    AppendList(file, mesh.colours);
    AppendList(file, mesh.uv);
    AppendList(file, mesh.uv2);
    AppendList(file, mesh.subMeshes.at(0));
    // The digest is worked out before the number is appended, so it covers what stands before it,
    // stamp included.
    AppendNumber(file, Digest(file));
    return {std::move(path), std::move(file)};
}

void SaveMeshes(std::vector<CacheFile> files) {
    Frame::RunOnPool([files = std::move(files)] {
        const std::lock_guard lock(cacheFolderMutex);
        for (const CacheFile& file : files)
            if (!Files::Write(file.path, file.content)) return DeleteFolder();
    });
}

void DeleteFolder() {
    const std::lock_guard lock(cacheFolderMutex);
    if (Files::FolderExists(MeshesCacheFolder)) Files::DeleteFolder(MeshesCacheFolder);
}

std::unique_ptr<Mesh> CreateMesh(const std::string& path, uint64_t stamp) {
    const std::optional<Bytes> bytes = Files::ReadBytes(path);
    if (!bytes) return nullptr;
    const std::string_view file(reinterpret_cast<const char*>(bytes->data()), bytes->size());
    try {
        std::string_view rest = file;
        if (TakeNumber(rest) != stamp) return nullptr;
        auto mesh = std::make_unique<Mesh>();
        TakeList(rest, mesh->positions);
        TakeList(rest, mesh->normals);
        TakeList(rest, mesh->colours);
        TakeList(rest, mesh->uv);
        TakeList(rest, mesh->uv2);
        TakeList(rest, mesh->subMeshes[0]);
        // What is left now starts with the sum. In a file of 100 bytes with 8 left, the first 92
        // are digested.
        const uint64_t sum = Digest(file.substr(0, file.size() - rest.size()));
        if (TakeNumber(rest) != sum) throw FormatError("The check sum is wrong");
        mesh->Changed();
        return mesh;
    } catch (const Error& error) {
        KvLog::ErrorT("MeshCachingUtils", "Error reading mesh from cache: path={0} exception={1}", path, error.what());
        DeleteFolder();
        return nullptr;
    }
}

}
