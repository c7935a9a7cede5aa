#pragma once

namespace Brenvik {

/// Not built yet: downloads meshes and keeps them on disk.
class WebMeshManager {
public:
    static void Init([[maybe_unused]] int maxDownloads) {}
    static void LateUpdate() {}
    static void SaveCachedMeshes() {}
};

}
