#include "engine/drawing/Picture.h"

#include <climits>
#include <cstdlib>
#include <memory>

#include "engine/base/Error.h"

// A small file can claim to unpack to gigabytes: no single block may be larger than a picture can need.
static void* PictureMemory(void* old, size_t size) {
    constexpr size_t Largest = size_t(4096 + 1) * 4096 * 8 + 4096;
    return size > Largest ? nullptr : std::realloc(old, size);
}

#define STBI_MALLOC(size) PictureMemory(nullptr, size)
#define STBI_REALLOC(old, size) PictureMemory(old, size)
#define STBI_FREE(memory) std::free(memory)
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STBI_WRITE_NO_STDIO
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace Engine {
namespace {

/// The decoder fills what is missing of a JPEG with grey; so its end mark is looked for first.
bool JpegIsWhole(const std::vector<uint8_t>& file) {
    size_t at = 2;
    bool inPicture = false;
    while (at + 1 < file.size()) {
        if (file[at] != 0xFF) {
            if (!inPicture) return false;
            ++at;
            continue;
        }
        const uint8_t mark = file[at + 1];
        if (mark == 0xD9) return true;
        if (mark == 0xFF) {
            ++at;
        } else if (mark == 0 || mark == 1 || (mark >= 0xD0 && mark <= 0xD7)) {
            at += 2;
        } else {
            if (at + 3 >= file.size()) return false;
            at += 2 + size_t(file[at + 2] << 8 | file[at + 3]);
            inPicture = mark == 0xDA;
        }
    }
    return false;
}

void TurnUpsideDown(Picture& picture) {
    const size_t row = size_t(picture.width) * 4;
    for (int low = 0, high = picture.height - 1; low < high; ++low, --high)
        std::swap_ranges(&picture.pixels[size_t(low) * row], &picture.pixels[size_t(low) * row] + row,
                         &picture.pixels[size_t(high) * row]);
}

}

Picture DecodePicture(const std::vector<uint8_t>& file, int largestSide) {
    if (file.size() > INT_MAX) throw FormatError("the picture's file is too large");
    const int size = static_cast<int>(file.size());
    Picture picture;
    int channels = 0;
    if (!stbi_info_from_memory(file.data(), size, &picture.width, &picture.height, &channels))
        throw FormatError("no PNG or JPEG picture");
    if (picture.width > largestSide || picture.height > largestSide)
        throw FormatError("the picture is " + std::to_string(picture.width) + " by " + std::to_string(picture.height) +
                          " pixels, " + std::to_string(largestSide) + " a side are allowed");
    if (file[0] == 0xFF && !JpegIsWhole(file)) throw FormatError("the picture ends too early");

    std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
        stbi_load_from_memory(file.data(), size, &picture.width, &picture.height, &channels, 4), std::free);
    if (!pixels) throw FormatError(std::string("the picture is damaged: ") + stbi_failure_reason());
    picture.pixels.assign(pixels.get(), pixels.get() + size_t(picture.width) * size_t(picture.height) * 4);
    TurnUpsideDown(picture);
    return picture;
}

std::vector<uint8_t> EncodePng(const Picture& picture) {
    std::vector<uint8_t> file;
    Picture upright = picture;
    TurnUpsideDown(upright);
    stbi_write_png_to_func(
        [](void* to, void* data, int size) {
            auto* bytes = static_cast<uint8_t*>(data);
            static_cast<std::vector<uint8_t>*>(to)->insert(static_cast<std::vector<uint8_t>*>(to)->end(), bytes, bytes + size);
        },
        &file, upright.width, upright.height, 4, upright.pixels.data(), upright.width * 4);
    return file;
}

}
