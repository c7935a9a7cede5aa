#include "ui_toolkit/graphics/AspectRawImage.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void AspectRawImage::SetTexture(Texture* value) {
    if (!value) return;
    if (originalRectHeight <= 0) {
        originalRectWidth = GetRectangle().Size().x;
        originalRectHeight = GetRectangle().Size().y;
    }
    const float aspect = static_cast<float>(value->Width()) / static_cast<float>(value->Height());
    GetRectangle().SetSize(aspect > 1 ? Vector2(originalRectWidth, originalRectWidth / aspect)
                                      : Vector2(aspect * originalRectHeight, originalRectHeight));
    RawImage::SetTexture(value);
}

void AspectRawImage::Register() {
    Class<AspectRawImage, RawImage>("AspectRawImage").Call("SetTexture", &AspectRawImage::SetTexture);
}

}
