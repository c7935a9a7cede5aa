/*
 * Reads only the size when made and decodes the pixels on demand. For small display it makes
 * halved copies and keeps them by their number of halvings.
 */
#include "engine/drawing/FileTexture.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/drawing/Picture.h"

namespace Engine {

FileTexture::FileTexture(File picture) : file(std::move(picture)) {
    const Picture size = ReadPictureSize(*file, LargestSide);
    Fill(size.width, size.height, {});
}

std::vector<uint8_t> FileTexture::Unpack() const {
    try {
        return DecodePicture(*file, LargestSide).pixels;
    } catch (const FormatError& error) {
        Log::Error(Name() + ": " + error.what());
        // Zeros for every pixel, 4 bytes each, keep the promised size for a damaged file.
        return std::vector<uint8_t>(size_t(Width()) * size_t(Height()) * 4);
    }
}

Texture& FileTexture::SharpAt(float pixelsWide) {
    int halvings = 0;
    // 1024 wide and shown at 200: 512 and 256 still suffice, 128 doesn't, so 2 halvings. A width
    // of 0 or less asks for no halving.
    for (int width = Width() / 2; pixelsWide > 0 && static_cast<float>(width) >= pixelsWide; width /= 2) ++halvings;
    if (halvings == 0) return *this;

    std::unique_ptr<Texture>& texture = smaller[halvings];
    if (!texture) {
        Picture picture{Width(), Height(), Unpack()};
        for (int i = 0; i < halvings; ++i) picture = HalfOf(picture.width, picture.height, picture.pixels);
        texture = FromPixels(picture.width, picture.height, std::move(picture.pixels));
    }
    // Set at each call, since they may have changed after the copy was made.
    texture->wrap = wrap;
    texture->filter = filter;
    return *texture;
}

}
