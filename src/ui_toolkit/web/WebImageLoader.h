#pragma once

#include "engine/interface/RawImage.h"

namespace Brenvik {

class CachedImage;

/// Shows the picture of an address on a raw image: one of the content pack, or a downloaded one as soon as it is there.
class WebImageLoader : public Engine::Component {
public:
    Engine::Ref<Engine::RawImage> image;
    Engine::Ref<Engine::Texture> defaultTexture; // shown until then; optional

    void Load(const std::string& address);

    void EachFrame() override;

    static void Register();

private:
    std::shared_ptr<CachedImage> awaited;
};

}
