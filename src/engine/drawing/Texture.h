#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"

namespace Engine {

class Sprite;

class Texture : public Asset {
public:
    enum class Wrap : int { Clamp, Repeat };
    enum class Filter : int { Point, Bilinear, Trilinear };
    static constexpr int LargestSide = 4096;

    Texture();
    ~Texture() override;

    /// Four bytes a pixel, the lowest row first. Throws ArgumentError when the sizes don't fit.
    static std::unique_ptr<Texture> FromPixels(int width, int height, std::vector<uint8_t> rgba, bool mipmaps = false);
    /// Something to copy into: until then its pixels are anything.
    static std::unique_ptr<Texture> Unfilled(int width, int height);
    /// PNG or JPEG: edges clamped, bilinear, no mipmaps. None for anything else, and for more than `LargestSide` pixels
    /// a side; the log says why. See `FileTexture`.
    static std::unique_ptr<Texture> Decode(std::shared_ptr<const std::vector<uint8_t>> file, std::string_view name);
    /// Something to draw into, with a 24-bit depth buffer and 8 bits of stencil.
    static std::unique_ptr<Texture> Target(int width, int height, int samples = 1);

    int Width() const { return width; }
    int Height() const { return height; }
    Wrap wrap = Wrap::Clamp;
    Filter filter = Filter::Bilinear;

    void UseMipmaps() { mipmaps = true; } // before its first use

    /// Replaces a part, the lowest row first: glyphs are added one by one.
    void SetPixels(int x, int y, int partWidth, int partHeight, const uint8_t* rgba);
    std::vector<uint8_t> ReadPixels() const; // four bytes a pixel, the lowest row first
    std::vector<uint8_t> ToPng() const;

    static Texture& PlainWhite();

    /// The same picture for showing it so many pixels wide; this one, unless it can be painted anew. It keeps what it
    /// gives.
    virtual Texture& SharpAt(float pixelsWide) { return (void)pixelsWide, *this; }

    /// Content that wants a sprite may name a picture: the whole of it is one.
    Object* FindPart(std::string_view name, const Type& type) override;

    // For drawing only.
    uint32_t Handle() const;                   // uploads on first use
    uint32_t FrameBuffer() const;              // of a target
    void Resolve() const;                      // after something was drawn into a target; copies then read from it
    void CopyTo(const Texture& picture) const; // the same without a change to this one; for one of the same size

protected:
    void Fill(int newWidth, int newHeight, std::vector<uint8_t> rgba); // before its first use
    /// The pixels of one that was filled without any, as it is drawn.
    virtual std::vector<uint8_t> Unpack() const { return {}; }

private:
    struct Buffers;
    Buffers& Made() const;
    void Upload(Buffers& made) const;
    void UploadSmaller() const;

    int width = 0, height = 0, samples = 1;
    bool mipmaps = false, isTarget = false, keepsPixels = false;
    bool hasOnlyAlpha = false;           // one byte a pixel, which is white
    mutable std::vector<uint8_t> pixels; // until they are uploaded
    mutable std::unique_ptr<Buffers> buffers;
    std::unique_ptr<Sprite> whole;
};

/// A part of a texture, with a border that keeps its size when the picture is stretched.
class Sprite : public Asset {
public:
    Ref<Texture> texture;
    Rect rect;                 // in pixels from the lower left; empty: the whole texture
    Vector2 pivot{0.5f, 0.5f}; // 0 to 1
    Vector4 border{0};         // left, bottom, right, top, in pixels
    float pixelsPerUnit = 100;

    static std::unique_ptr<Sprite> Of(Texture& texture);
    Rect PixelRect() const;
    Rect Uv() const; // the same, 0 to 1
};

}
