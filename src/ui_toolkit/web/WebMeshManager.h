#pragma once

#include "ui_toolkit/web/CachedMesh.h"

/// The meshes that come from the network. See `CachedObject` for how.
namespace Brenvik::WebMeshManager {

inline constexpr const char* Folder = "MeshCache";

/// Sets how many download at a time.
void Init(int actionLimit);
void LateUpdate();
/// Deletes the files that are old and that nobody has asked for since the start.
void DeleteUnused();

/// The mesh of an address, which is the same for all who hold it. It starts to download if it isn't stored yet.
std::shared_ptr<CachedMesh> Preload(const std::string& address, const std::string& folder = Folder);

}
