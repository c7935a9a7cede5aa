#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Engine {

/// Pixels in memory: four bytes each, the lowest row first.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
};

/// Reads PNG and JPEG. Throws FormatError for anything else, for a file that ends too early, and for more than
/// `largestSide` pixels a side, which is found out before it is unpacked.
Picture DecodePicture(const std::vector<uint8_t>& file, int largestSide);
/// Only its size, without the pixels: whether they are whole isn't known then.
Picture ReadPictureSize(const std::vector<uint8_t>& file, int largestSide);

/// A picture at half its width and height, but a pixel at least.
Picture HalfOf(int width, int height, const std::vector<uint8_t>& pixels);

std::vector<uint8_t> EncodePng(const Picture& picture);

}
