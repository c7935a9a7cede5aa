#pragma once

#include "ui_toolkit/web/CachedObject.h"

namespace Engine {
class Sprite;
class Texture;
}

namespace Brenvik {

/// A picture from the network, PNG or JPEG, no larger than screens are. A single pixel is what servers send for nothing
/// and counts as no picture.
class CachedImage : public CachedObject {
public:
    static constexpr int LargestSide = 2048;

    CachedImage(std::string address, const std::string& folder);
    ~CachedImage() override;

    /// The picture, which is unpacked on first use; none while it isn't ready.
    std::shared_ptr<Engine::Texture> GetTexture();
    /// The whole of it, alive as long as this object; none while it isn't ready.
    Engine::Sprite* GetSprite();

private:
    std::shared_ptr<Engine::Texture> texture;
    std::unique_ptr<Engine::Sprite> sprite;
};

}
