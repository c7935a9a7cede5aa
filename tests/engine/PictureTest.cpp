#include <thread>

#include <gtest/gtest.h>
#include <turbojpeg.h>
#include <zlib.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"

using namespace Engine;

namespace {

Picture SmallPicture() {
    Picture picture{16, 8, {}};
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 16; ++x)
            for (int value : {x * 16, y * 32, x * y, 255}) picture.pixels.push_back(static_cast<uint8_t>(value));
    return picture;
}

std::vector<uint8_t> AsJpeg(const Picture& picture) {
    const std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    tjCompress2(writer.get(), picture.pixels.data(), picture.width, 0, picture.height, TJPF_RGBA, &bytes, &size,
                TJSAMP_420, 90, 0);
    const std::vector<uint8_t> file(bytes, bytes + size);
    tjFree(bytes);
    return file;
}

}

TEST(PictureTest, PngComesBackAsItWas) {
    const Picture picture = SmallPicture(), back = DecodePicture(EncodePng(picture), 4096);
    EXPECT_EQ(back.width, 16);
    EXPECT_EQ(back.pixels, picture.pixels);
}

TEST(PictureTest, FilesThatEndTooEarlyAreErrors) {
    for (const auto& file : {EncodePng(SmallPicture()), AsJpeg(SmallPicture())}) {
        EXPECT_NO_THROW(DecodePicture(file, 4096));
        for (size_t size = 0; size + 12 < file.size(); ++size)
            EXPECT_THROW(DecodePicture({file.begin(), file.begin() + static_cast<ptrdiff_t>(size)}, 4096), FormatError)
                << size;
    }
}

TEST(PictureTest, HalfOfAnySizeIsTheMeanOfWhatItCovers) {
    for (const auto& [width, height] : {std::pair{1, 1}, {1, 4}, {5, 3}, {7, 1}, {16, 16}}) {
        const Picture half = HalfOf(width, height, std::vector<uint8_t>(size_t(width * height) * 4, 9));
        EXPECT_EQ(std::pair(half.width, half.height), std::pair(std::max(width / 2, 1), std::max(height / 2, 1)));
        EXPECT_EQ(half.pixels, std::vector<uint8_t>(size_t(half.width * half.height) * 4, 9));
    }
    EXPECT_EQ(HalfOf(2, 1, {0, 10, 20, 255, 100, 30, 20, 255}).pixels, (std::vector<uint8_t>{50, 20, 20, 255}));
}

TEST(PictureTest, FilesAreUnpackedNoLargerThanTheyAreShown) {
    const auto texture = Texture::Decode(std::make_shared<const std::vector<uint8_t>>(EncodePng(SmallPicture())), "");
    for (const auto& [shown, width] : {std::pair(100.0f, 16), {8.1f, 16}, {8.0f, 8}, {3.0f, 4}, {0.0f, 16}})
        EXPECT_EQ(texture->SharpAt(shown).Width(), width) << shown;
    EXPECT_EQ(&texture->SharpAt(7), &texture->SharpAt(5));
}

TEST(PictureTest, LargePicturesAreRefusedBeforeTheyAreUnpacked) {
    auto file = EncodePng(SmallPicture());
    file[18] = 16;
    file[19] = 1; // 4097 wide, with the right checksum
    const auto sum = crc32(0, &file[12], 17);
    for (int i = 0; i < 4; ++i) file[29 + static_cast<size_t>(i)] = static_cast<uint8_t>(sum >> (24 - 8 * i));
    Log::ForgetErrors();
    EXPECT_EQ(Texture::Decode(std::make_shared<const std::vector<uint8_t>>(file), "huge.png"), nullptr);
    ASSERT_EQ(Log::ErrorsSoFar().count, 1);
    EXPECT_EQ(Log::ErrorsSoFar().first[0].find("huge.png: the picture is 4097 by 8"), 0u)
        << Log::ErrorsSoFar().first[0];
    Log::ForgetErrors();
}
