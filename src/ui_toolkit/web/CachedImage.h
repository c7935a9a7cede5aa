#pragma once

#include "engine/drawing/Texture.h"
#include "ui_toolkit/web/CachedAsset.h"

namespace Brenvik {

/// A picture from the network, PNG or JPEG.
class CachedImage : public CachedAsset<CachedImage> {
public:
    using CachedAsset::CachedAsset;

    Engine::Ref<Engine::Texture> texture; // none until it is ready

    /// Looks at the running request, and tells the listeners if it has ended.
    DownloadStatus IsTextureDownloaded();
    /// Makes the texture from `bytes`. Returns false if they are no picture.
    bool LoadTextureFromBytes();
    bool HasAsset() const { return static_cast<bool>(texture); }
    static bool IsGif(const Engine::Bytes& file);
};

}
