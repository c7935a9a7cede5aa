#pragma once

#include "engine/interface/RawImage.h"
#include "ui_toolkit/web/WebAssetLoader.h"

namespace Brenvik {

/// Shows the picture of an address on a raw image.
class WebImageLoader : public WebAssetLoader {
public:
    Engine::Ref<Engine::RawImage> image;
    Engine::Ref<Engine::Texture> defaultTexture; // optional

    void Show(const CachedObject& entry) override;

    static void Register();

protected:
    WebCache& Cache() const override;
    bool ShowLocal(const std::string& path) override;
    void ShowDefault() override;
};

}
