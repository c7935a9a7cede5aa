/*
 * Paints small SVG texts and looks at single pixels, then checks which files are refused and how a
 * half covered edge is coloured. PixelOf counts from the upper left corner, as the files do, so a
 * place in a file has to be multiplied by the scale given to PaintVectorFile.
 */
#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/VectorPicture.h"
#include "engine/maths/Maths.h"

using namespace Engine;

namespace {

/// The pixel whose upper left corner is there.
Colour32 PixelOf(const Picture& picture, int x, int y) {
    // Rows are stored from the bottom up with four bytes a pixel: in a picture 40 high, y = 0 is
    // row 39.
    const uint8_t* pixel = &picture.pixels[static_cast<size_t>((picture.height - 1 - y) * picture.width + x) * 4];
    return {pixel[0], pixel[1], pixel[2], pixel[3]};
}

constexpr Colour32 RedOne{255, 0, 0, 255}, BlueOne{0, 0, 255, 255};

}

TEST(VectorPictureTest, ShapesStandWhereTheFileSays) {
    const Picture picture = PaintVectorFile(R"(<?xml version="1.0"?>
<!-- a frame with a hole, a disc, a box with round corners -->
<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20">
  <title>Test</title>
  <path fill='#FF0000' d="M0 0h10v10H0zM3,3 L3 7 l4 0V3Z"/>
  <circle cx="30" cy="10" r="8" fill="#0000FF"></circle>
  <rect x="0" y="12" width="10" height="8" rx="4" fill="#0000FF80"/>
</svg>)",
                                            2, 100);
    ASSERT_EQ(picture.width, 80);
    ASSERT_EQ(picture.height, 40);
    EXPECT_EQ(PixelOf(picture, 2, 2), RedOne);
    // At scale 2 this is (5, 5) in the file, inside the inner square from 3 to 7, which is drawn
    // the other way round than the outer one.
    EXPECT_EQ(PixelOf(picture, 10, 10).a, 0) << "the hole";
    EXPECT_EQ(PixelOf(picture, 60, 20), BlueOne);
    // This is (23, 3) in the file: within the square around the disc, but about 9.9 from its
    // centre, and the radius is 8.
    EXPECT_EQ(PixelOf(picture, 46, 6).a, 0) << "the disc's corner";
    EXPECT_EQ(PixelOf(picture, 10, 32).a, 128);
    EXPECT_EQ(PixelOf(picture, 0, 24).a, 0) << "the box's corner";
}

TEST(VectorPictureTest, FilesThatWouldLookDifferentAreErrors) {
    // The missing end tag isn't what makes the files below fail, since the drawing far outside
    // lacks it too and is painted. What follows the head is the reason.
    const std::string head = R"(<svg width="10" height="10">)";
    for (const std::string& file :
         {std::string(), std::string("hello"), std::string("<html>"), std::string("<svg>"),
          std::string(R"(<svg width="10" height="5000">)"), std::string(R"(<svg width="nan" height="10">)"),
          std::string(R"(<svg width="10)"), head + "<ellipse/>", head + R"-(<path transform="scale(2)" d="M0 0"/>)-",
          head + R"-(<path fill="url(#a)" d="M0 0"/>)-", head + R"(<path d="M0 0 A1 1 0 0 0 2 2"/>)",
          head + R"(<path d="5 5"/>)", head + R"(<path d="M0"/>)", head + R"(<path d="M0 0 L inf 1"/>)",
          head + "<path d=5", head + "<path d"})
        EXPECT_THROW(PaintVectorFile(file, 1, 4096), FormatError) << file;
    EXPECT_NO_THROW(PaintVectorFile(head + R"(<path d="M-1e30 0 L1e30 5 5 1e30Z"/>)", 1, 4096)) << "far outside";
    // Each number can be read by itself, but 3e38 + 3e38 is beyond the largest float of about
    // 3.4e38.
    EXPECT_THROW(PaintVectorFile(head + R"(<path d="M3e38 0 l3e38 0 l-3e38 1 l 0 0 z"/>)", 1, 4096), Error)
        << "beyond all numbers";
}

TEST(VectorPictureTest, EdgesAreSmoothAndKeepTheirColour) {
    Painter painter(3, 1);
    painter.Fill(FlatShape::Box({0, 0, 1.5f, 1}), {1, 0, 0, 1});
    const Picture picture = painter.Finish();
    // The box ends in the middle of pixel 1, so half of 255 is its alpha, while red stays full
    // because colour isn't multiplied by alpha.
    EXPECT_NEAR(PixelOf(picture, 1, 0).a, 128, 2);
    EXPECT_EQ(PixelOf(picture, 1, 0).r, 255);
    EXPECT_EQ(PixelOf(picture, 2, 0), (Colour32{255, 0, 0, 0})) << "or it darkens when it is scaled";
}
