#pragma once

#include "engine/interface/RawImage.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik {

/// Shows a downloaded picture, or one of the content pack, on a raw image.
class WebImageLoader : public WebAssetLoader<CachedImage> {
public:
    Engine::Ref<Engine::RawImage> image;
    Engine::Ref<Engine::Texture> defaultTexture; // optional

    void Load(const std::string& address, Downloaded onDownloaded = {}, Failed onError = {}) override;
    bool LoadObject(Downloaded onDownloaded, Failed onError) override;
    void Receive(const CachedImage& entry) override { SetTexture(entry.texture); }

    Engine::RawImage* GetImage() const { return image; }
    void SetTexture(Engine::Texture* texture);
    void SetDefaultTexture();

    static void Register();
};

}
