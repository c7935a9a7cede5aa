/*
 * Reads PNG and JPEG files into RGBA pixels, halves pictures and writes PNG. Both public readers
 * share one path: the first bytes of the file choose the decoder, which reads the header, checks
 * the size, and either stops there or goes on to the pixels. Rows lie in memory from the bottom up
 * while the files store them from the top down, so each decoder and the encoder turn them over.
 */
#include "engine/drawing/Picture.h"

#include <climits>
#include <memory>

#include <png.h>
#include <turbojpeg.h>

#include "engine/base/Error.h"

namespace Engine {
namespace {

// Comes before the pixels get their memory, so a header that claims a huge size costs nothing.
void CheckSize(int width, int height, int largestSide) {
    if (width < 1 || height < 1 || width > largestSide || height > largestSide)
        throw FormatError("the picture is " + std::to_string(width) + " by " + std::to_string(height) + " pixels, " +
                          std::to_string(largestSide) + " a side are allowed");
}

Picture MakePicture(int width, int height) {
    return {width, height, std::vector<uint8_t>(size_t(width) * size_t(height) * 4)};
}

enum class Reads { Size, Everything };

Picture DecodePng(const std::vector<uint8_t>& file, int largestSide, Reads reads) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    // Frees what libpng holds when a check throws or only the size is wanted, too.
    const std::unique_ptr<png_image, void (*)(png_image*)> freed(&image, png_image_free);
    auto check = [&](int success) {
        if (!success) throw FormatError(std::string("the picture is damaged: ") + image.message);
    };
    check(png_image_begin_read_from_memory(&image, file.data(), file.size()));
    // The header's sizes are unsigned; capping them at INT_MAX keeps a huge one from turning
    // negative in the cast.
    CheckSize(static_cast<int>(std::min<png_uint_32>(image.width, INT_MAX)),
              static_cast<int>(std::min<png_uint_32>(image.height, INT_MAX)), largestSide);
    if (reads == Reads::Size) return {static_cast<int>(image.width), static_cast<int>(image.height), {}};
    Picture picture = MakePicture(static_cast<int>(image.width), static_cast<int>(image.height));
    // Set after the header is read, this makes libpng convert palettes, grey and 16-bit channels
    // to four bytes a pixel.
    image.format = PNG_FORMAT_RGBA;
    // A negative row stride tells libpng to fill the buffer from its last row upwards; at width 10
    // it is -40 bytes.
    check(png_image_finish_read(&image, nullptr, picture.pixels.data(), -picture.width * 4,
                                nullptr)); // the lowest row first
    return picture;
}

Picture DecodeJpeg(const std::vector<uint8_t>& file, int largestSide, Reads reads) {
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    if (!reader) throw InvalidOperationError("no memory to read a picture");
    auto fail = [&] { throw FormatError(std::string("the picture is damaged: ") + tjGetErrorStr2(reader.get())); };
    int width = 0, height = 0, sampling = 0, colours = 0;
    if (tjDecompressHeader3(reader.get(), file.data(), file.size(), &width, &height, &sampling, &colours) != 0) fail();
    CheckSize(width, height, largestSide);
    if (reads == Reads::Size) return {width, height, {}};
    Picture picture = MakePicture(width, height);
    // A pitch of 0 means rows without gaps. TJFLAG_LIMITSCANS makes progressive files with an
    // excessive number of scans fail instead of keeping the decoder busy for very long.
    if (tjDecompress2(reader.get(), file.data(), file.size(), picture.pixels.data(), width, 0, height, TJPF_RGBA,
                      TJFLAG_BOTTOMUP | TJFLAG_LIMITSCANS) != 0) {
        // Cameras write odd files that are whole nevertheless; one that ends too early isn't.
        const std::string_view reason = tjGetErrorStr2(reader.get());
        // A mere warning lets the picture through, unless its text speaks of a premature end; real
        // errors always fail.
        if (tjGetErrorCode(reader.get()) != TJERR_WARNING || reason.find("Premature end") != reason.npos) fail();
    }
    return picture;
}

Picture ReadPicture(const std::vector<uint8_t>& file, int largestSide, Reads reads) {
    static constexpr uint8_t Png[]{137, 'P', 'N', 'G'}, Jpeg[]{255, 216, 255};
    auto startsWith = [&](const auto& mark) {
        return file.size() > std::size(mark) && std::equal(std::begin(mark), std::end(mark), file.begin());
    };
    if (startsWith(Png)) return DecodePng(file, largestSide, reads);
    if (startsWith(Jpeg)) return DecodeJpeg(file, largestSide, reads);
    throw FormatError("no PNG or JPEG picture");
}

}

Picture DecodePicture(const std::vector<uint8_t>& file, int largestSide) {
    return ReadPicture(file, largestSide, Reads::Everything);
}
Picture ReadPictureSize(const std::vector<uint8_t>& file, int largestSide) {
    return ReadPicture(file, largestSide, Reads::Size);
}

// Each new pixel is the rounded mean of a two by two block, channel by channel: 1, 2, 2, 2 gives
// (7 + 2) / 4 = 2. An odd last column or row is left out, so 5 by 3 becomes 2 by 1. Width and
// height must be at least 1, and the pixels must fill them.
Picture HalfOf(int width, int height, const std::vector<uint8_t>& pixels) {
    Picture half = MakePicture(std::max(width / 2, 1), std::max(height / 2, 1));
    const size_t row = size_t(width) * 4;
    // At a width or height of 1 there is no neighbour, so the offset is 0 and the same pixel
    // counts twice instead of reading past the end.
    const size_t right = width > 1 ? 4 : 0, above = height > 1 ? row : 0;
    uint8_t* to = half.pixels.data();
    for (int y = 0; y < half.height; ++y) {
        const uint8_t* from = pixels.data() + size_t(y) * 2 * row;
        for (int x = 0; x < half.width; ++x, from += 8)
            for (size_t channel = 0; channel < 4; ++channel) {
                const int sum =
                    from[channel] + from[channel + right] + from[channel + above] + from[channel + right + above];
                *to++ = static_cast<uint8_t>((sum + 2) / 4);
            }
    }
    return half;
}

std::vector<uint8_t> EncodePng(const Picture& picture) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(picture.width);
    image.height = static_cast<png_uint_32>(picture.height);
    image.format = PNG_FORMAT_RGBA;
    // An upper limit for the file. The write puts the true length into `size`, and the list is cut
    // to it afterwards.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    std::vector<uint8_t> file(size);
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, picture.pixels.data(), -picture.width * 4, nullptr))
        throw InvalidOperationError(std::string("the picture can't be written: ") + image.message);
    file.resize(size);
    return file;
}

}
