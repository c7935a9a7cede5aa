#pragma once

#include "engine/interface/RawImage.h"

namespace Brenvik {

/// A raw image that takes the shape of its texture: a wide one keeps its first width, any other its first height.
class AspectRawImage : public Engine::RawImage {
public:
    /// None changes nothing. Call it on this class: the base's operation doesn't resize.
    void SetTexture(Engine::Texture* value);

    static void Register();

private:
    float originalRectWidth = 0, originalRectHeight = 0;
};

}
