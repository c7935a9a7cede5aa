#pragma once

#include "ui_toolkit/web/CachedMesh.h"
#include "ui_toolkit/web/WebCache.h"

/// The meshes that come from the network. See `WebCache` for how.
namespace Brenvik::WebMeshManager {

inline constexpr const char* CacheFolder = "MeshCache"; // in the data folder

WebCache& Cache();

void Init(int actionLimit);
void LateUpdate();
void SaveCachedMeshes();

std::shared_ptr<CachedMesh> Preload(const std::string& address, const WebCache::Downloaded& onDownloaded = {});

}
