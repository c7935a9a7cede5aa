#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"

namespace Engine {

class Texture : public Asset {
public:
    enum class Wrap : int { Clamp, Repeat };
    enum class Filter : int { Point, Bilinear, Trilinear };

    ~Texture() override;

    /// Four bytes a pixel, the lowest row first.
    static std::unique_ptr<Texture> FromPixels(int width, int height, std::vector<uint8_t> rgba, bool mipmaps = false);
    /// PNG or JPEG: edges clamped, bilinear, no mipmaps. None for anything else, and for more than 4096 pixels a side,
    /// which is refused before it is unpacked; the log says why.
    static std::unique_ptr<Texture> Decode(const std::vector<uint8_t>& file, std::string_view name);
    /// Something to draw into, with a 24-bit depth buffer.
    static std::unique_ptr<Texture> Target(int width, int height, int samples = 1);

    int Width() const { return width; }
    int Height() const { return height; }
    Wrap wrap = Wrap::Clamp;
    Filter filter = Filter::Bilinear;

    std::vector<uint8_t> ReadPixels() const; // four bytes a pixel, the lowest row first
    std::vector<uint8_t> ToPng() const;

    static Texture& PlainWhite();

    uint32_t Handle() const; // uploads on first use; drawing only

private:
    int width = 0, height = 0, samples = 1;
    bool mipmaps = false;
    mutable std::vector<uint8_t> pixels;
    mutable uint32_t handle = 0, frameBuffer = 0, depthBuffer = 0;
    friend class GraphicsDevice;
};

/// A part of a texture, with a border that keeps its size when the picture is stretched.
class Sprite : public Asset {
public:
    Ref<Texture> texture;
    Rect rect;                    // in pixels from the lower left; empty: the whole texture
    Vector2 pivot{0.5f, 0.5f};    // 0 to 1
    Vector4 border{0};            // left, bottom, right, top, in pixels
    float pixelsPerUnit = 100;

    static std::unique_ptr<Sprite> Of(Texture& texture);
    Rect PixelRect() const;
};

}
