#include "engine/drawing/Texture.h"

#include "engine/base/Log.h"
#include "engine/drawing/FileTexture.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Picture.h"
#include "engine/registry/ValueType.h"

namespace Engine {

/// What the driver has of a picture.
struct Texture::Buffers {
    int context = Graphics::Context(); // where it was made
    GLuint texture = 0;
    GLuint frame = 0, depth = 0;              // of a target
    GLuint manySamples = 0, sampledFrame = 0; // drawn into in place of the texture
    Wrap wrap = Wrap::Clamp;
    Filter filter = Filter::Bilinear;

    ~Buffers() {
        if (context != Graphics::Context()) return;
        glDeleteTextures(1, &texture);
        const GLuint frames[]{frame, sampledFrame}, storage[]{depth, manySamples};
        glDeleteFramebuffers(2, frames);
        glDeleteRenderbuffers(2, storage);
    }
};

Texture::Texture() = default;
Texture::~Texture() = default;

void Texture::Fill(int newWidth, int newHeight, std::vector<uint8_t> rgba) {
    width = newWidth;
    height = newHeight;
    pixels = std::move(rgba);
    hasOnlyAlpha = pixels.size() == size_t(width) * size_t(height); // letters
}

std::unique_ptr<Texture> Texture::FromPixels(int width, int height, std::vector<uint8_t> rgba, bool mipmaps) {
    if (width < 1 || height < 1 || width > LargestSide || height > LargestSide ||
        rgba.size() != size_t(width) * size_t(height) * 4)
        throw ArgumentError("a texture of " + std::to_string(width) + " by " + std::to_string(height) +
                            " pixels from " + std::to_string(rgba.size()) + " bytes");
    auto texture = std::make_unique<Texture>();
    texture->Fill(width, height, std::move(rgba));
    texture->mipmaps = mipmaps;
    return texture;
}

std::unique_ptr<Texture> Texture::Unfilled(int width, int height) {
    auto texture = std::make_unique<Texture>();
    texture->width = width;
    texture->height = height;
    return texture;
}

std::unique_ptr<Texture> Texture::Decode(std::shared_ptr<const std::vector<uint8_t>> file, std::string_view name) {
    try {
        auto texture = std::make_unique<FileTexture>(std::move(file));
        texture->SetName(std::string(name));
        return texture;
    } catch (const FormatError& error) {
        Log::Error(std::string(name) + ": " + error.what());
        return nullptr;
    }
}

std::unique_ptr<Texture> Texture::Target(int width, int height, int samples) {
    if (width < 1 || height < 1 || width > LargestSide || height > LargestSide)
        throw ArgumentError("a picture of " + std::to_string(width) + " by " + std::to_string(height) +
                            " pixels to draw into");
    auto texture = std::make_unique<Texture>();
    texture->width = width;
    texture->height = height;
    texture->samples = samples;
    texture->isTarget = true;
    return texture;
}

Texture& Texture::PlainWhite() {
    static Texture& white = *[] {
        // As odd as most pictures are: a driver without a card compiles its shaders for either kind.
        Texture* texture = FromPixels(3, 3, std::vector<uint8_t>(3 * 3 * 4, 255)).release();
        texture->keepsPixels = true; // it outlives windows
        return texture;
    }();
    return white;
}

Object* Texture::FindPart(std::string_view name, const Type& type) {
    if (!name.empty() || &type != FindType(typeid(Sprite))) return nullptr;
    if (!whole) whole = Sprite::Of(*this);
    return whole.get();
}

void Texture::SetPixels(int x, int y, int partWidth, int partHeight, const uint8_t* part) {
    const size_t bytesOfPixel = hasOnlyAlpha ? 1 : 4;
    if (x < 0 || y < 0 || partWidth < 0 || partHeight < 0 || x > width - partWidth || y > height - partHeight)
        throw ArgumentOutOfRangeError("pixels outside the texture " + Name());
    if (!pixels.empty()) {
        const size_t rowBytes = size_t(partWidth) * bytesOfPixel;
        for (int row = 0; row < partHeight; ++row)
            std::copy_n(part + size_t(row) * rowBytes, rowBytes,
                        &pixels[(size_t(y + row) * size_t(width) + size_t(x)) * bytesOfPixel]);
        return;
    }
    glBindTexture(GL_TEXTURE_2D, Handle());
    glPixelStorei(GL_UNPACK_ALIGNMENT, hasOnlyAlpha ? 1 : 4);
    glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, partWidth, partHeight, hasOnlyAlpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE,
                    part);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    if (mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

static std::vector<uint8_t> WhiteWith(const std::vector<uint8_t>& alphas) {
    std::vector<uint8_t> pixels(alphas.size() * 4, 255);
    for (size_t i = 0; i < alphas.size(); ++i) pixels[4 * i + 3] = alphas[i];
    return pixels;
}

std::vector<uint8_t> Texture::ReadPixels() const {
    if (!pixels.empty()) return hasOnlyAlpha ? WhiteWith(pixels) : pixels;
    std::vector<uint8_t> result(size_t(width) * size_t(height) * 4);
    if (!Graphics::Context() || result.empty()) return result;
    const Buffers& made = Made();
    GLuint frame = made.frame;
    if (!isTarget) {
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, made.texture, 0);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, result.data());
    if (!isTarget) glDeleteFramebuffers(1, &frame);
    if (hasOnlyAlpha) // it stands where red does
        for (size_t i = 0; i < result.size(); i += 4) result[i + 3] = std::exchange(result[i], uint8_t(255));
    return result;
}

std::vector<uint8_t> Texture::ToPng() const { return EncodePng({width, height, ReadPixels()}); }

Texture::Buffers& Texture::Made() const {
    if (buffers && buffers->context == Graphics::Context()) return *buffers;
    buffers = std::make_unique<Buffers>();
    if (pixels.empty()) pixels = Unpack();
    Upload(*buffers);
    return *buffers;
}

/// The driver would draw them, and compile for each new kind of picture, which takes several frames' time.
void Texture::UploadSmaller() const {
    Picture smaller;
    int side[2]{width, height};
    for (int level = 1; side[0] > 1 || side[1] > 1; ++level) {
        smaller = HalfOf(side[0], side[1], level == 1 ? pixels : smaller.pixels);
        side[0] = smaller.width;
        side[1] = smaller.height;
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, smaller.width, smaller.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     smaller.pixels.data());
    }
}

void Texture::Upload(Buffers& made) const {
    glGenTextures(1, &made.texture);
    glBindTexture(GL_TEXTURE_2D, made.texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, hasOnlyAlpha ? 1 : 4);
    glTexImage2D(GL_TEXTURE_2D, 0, hasOnlyAlpha ? GL_R8 : GL_RGBA8, width, height, 0, hasOnlyAlpha ? GL_RED : GL_RGBA,
                 GL_UNSIGNED_BYTE, pixels.empty() ? nullptr : pixels.data());
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    if (hasOnlyAlpha) {
        for (const GLenum colour : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B})
            glTexParameteri(GL_TEXTURE_2D, colour, GL_ONE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, GL_RED);
    }
    if (mipmaps && !pixels.empty()) UploadSmaller();
    made.wrap = static_cast<Wrap>(-1); // set on first use
    if (!keepsPixels) std::vector<uint8_t>().swap(pixels);
    if (!isTarget) return;

    auto attach = [&](GLuint& frame, GLuint& storage, GLenum format, GLenum place) {
        if (!frame) glGenFramebuffers(1, &frame);
        glGenRenderbuffers(1, &storage);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glBindRenderbuffer(GL_RENDERBUFFER, storage);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples > 1 ? samples : 0, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, storage);
    };
    glGenFramebuffers(1, &made.frame);
    glBindFramebuffer(GL_FRAMEBUFFER, made.frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, made.texture, 0);
    if (samples > 1) attach(made.sampledFrame, made.manySamples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    attach(samples > 1 ? made.sampledFrame : made.frame, made.depth, GL_DEPTH24_STENCIL8, GL_DEPTH_STENCIL_ATTACHMENT);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw InvalidOperationError("the graphics driver can't draw into a picture of " + std::to_string(width) +
                                    " by " + std::to_string(height) + " pixels");
}

uint32_t Texture::Handle() const {
    Buffers& made = Made();
    if (made.wrap != wrap || made.filter != filter) {
        made.wrap = wrap;
        made.filter = filter;
        const GLint edge = wrap == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
        const GLint near = filter == Filter::Point ? GL_NEAREST : GL_LINEAR;
        const GLint far = !mipmaps                      ? near
                          : filter == Filter::Trilinear ? GL_LINEAR_MIPMAP_LINEAR
                                                        : GL_LINEAR_MIPMAP_NEAREST;
        glBindTexture(GL_TEXTURE_2D, made.texture);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, near);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, far);
    }
    return made.texture;
}

uint32_t Texture::FrameBuffer() const {
    const Buffers& made = Made();
    return made.sampledFrame ? made.sampledFrame : made.frame;
}

void Texture::Resolve() const {
    const Buffers& made = Made();
    if (made.sampledFrame) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, made.sampledFrame);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, made.frame);
        glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, made.frame);
}

void Texture::CopyTo(const Texture& picture) const {
    const GLuint from = FrameBuffer(), to = picture.Handle();
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, to, 0);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glDeleteFramebuffers(1, &frame);
}

std::unique_ptr<Sprite> Sprite::Of(Texture& texture) {
    auto sprite = std::make_unique<Sprite>();
    sprite->texture = &texture;
    sprite->SetName(texture.Name());
    return sprite;
}

Rect Sprite::PixelRect() const {
    if ((rect.width > 0 && rect.height > 0) || !texture) return rect;
    return {0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
}

Rect Sprite::Uv() const {
    if (!texture) return {0, 0, 1, 1};
    const Rect place = PixelRect();
    const float width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
    return {place.x / width, place.y / height, place.width / width, place.height / height};
}

}
