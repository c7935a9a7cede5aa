#pragma once

namespace Brenvik {

/// Not built yet: downloads images and keeps them on disk.
class WebImageManager {
public:
    static void Init([[maybe_unused]] int maxDownloads) {}
    static void LateUpdate() {}
    static void SaveCachedImages() {}
};

}
