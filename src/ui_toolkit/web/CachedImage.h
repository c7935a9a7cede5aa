#pragma once

#include "ui_toolkit/web/CachedObject.h"

namespace Engine {
class Texture;
}

namespace Brenvik {

/// A picture from the network, PNG or JPEG.
class CachedImage : public CachedObject {
public:
    CachedImage(const std::string& cacheFolder, std::string address) : CachedObject(cacheFolder, std::move(address)) {}

    /// None while it isn't ready.
    const std::shared_ptr<Engine::Texture>& GetTexture() const { return texture; }

protected:
    DownloadStatus Check() override;
    bool LoadFromBytes() override;

private:
    struct Trial;

    std::shared_ptr<Trial> trial; // with a worker
    std::shared_ptr<Engine::Texture> texture;
};

}
