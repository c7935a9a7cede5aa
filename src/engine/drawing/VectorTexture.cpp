#include "engine/drawing/VectorTexture.h"

#include "engine/drawing/VectorPicture.h"
#include "engine/drawing/Window.h"
#include "engine/maths/Maths.h"

namespace Engine {

VectorTexture::VectorTexture(std::string text)
    : file(std::move(text)),
      scale(std::min(static_cast<float>(Window::Width()) / 540, static_cast<float>(Window::Height()) / 960)) {
    Picture picture = PaintVectorFile(file, scale, LargestSide);
    Fill(picture.width, picture.height, std::move(picture.pixels));
}

Object* VectorTexture::FindPart(std::string_view name, const Type& type) {
    Object* part = Texture::FindPart(name, type);
    if (auto* sprite = dynamic_cast<Sprite*>(part)) sprite->pixelsPerUnit = 100 * scale;
    return part;
}

Texture& VectorTexture::SharpAt(float pixelsWide) {
    // Sizes come in steps, so that an image that grows isn't painted in every frame.
    constexpr float StepsToDouble = 3, LeastSide = 4;
    // What is larger than the screen is a glow or rays, which nobody sees sharp.
    const auto mostSide = static_cast<float>(std::max(Window::Width(), Window::Height()));
    const auto width = static_cast<float>(Width());
    const float least = LeastSide / static_cast<float>(std::min(Width(), Height()));
    const float most = mostSide / static_cast<float>(std::max(Width(), Height()));
    if (!(pixelsWide > 0) || least > most) return *this;
    const int step = CeilToInt(std::log2(Clamp(pixelsWide / width, least, most)) * StepsToDouble - 0.1f);
    if (step == 0) return *this;

    std::unique_ptr<Texture>& other = others[step];
    if (!other) {
        const float factor = std::round(width * std::exp2(static_cast<float>(step) / StepsToDouble)) / width;
        Picture picture =
            PaintVectorFile(file, scale * factor * 0.9999f, LargestSide); // never a pixel more by rounding
        other = FromPixels(picture.width, picture.height, std::move(picture.pixels));
    }
    return *other;
}

}
