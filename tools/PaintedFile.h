#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/drawing/Picture.h"
#include "engine/storage/Files.h"

// For the programs that paint pictures of the content pack.

/// Smooth edges were mixed with the empty ground: they get their full colour back.
inline void Unmix(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4)
        for (size_t part = i; part < i + 3 && pixels[i + 3] > 0; ++part)
            pixels[part] = static_cast<uint8_t>(std::min(pixels[part] * 255 / pixels[i + 3], 255));
}

inline bool LooksTheSame(const Engine::Picture& a, const Engine::Picture& b) {
    if (a.width != b.width || a.height != b.height) return false;
    size_t others = 0;
    for (size_t i = 0; i < a.pixels.size(); i += 4) {
        const bool isEmpty = a.pixels[i + 3] + b.pixels[i + 3] == 0;
        const auto differs = [](int one, int other) { return std::abs(one - other) > 16; };
        others += !isEmpty && !std::equal(&a.pixels[i], &a.pixels[i] + 4, &b.pixels[i], std::not_fn(differs));
    }
    return others * 4 * 200 < a.pixels.size();
}

/// Leaves a file alone that looks the same: each driver smooths edges in its own way.
inline void WritePicture(const std::filesystem::path& path, const Engine::Picture& picture) {
    const auto old = Engine::Files::ReadBytes(path.string());
    if (old && LooksTheSame(Engine::DecodePicture(*old, 4096), picture)) return;
    std::filesystem::create_directories(path.parent_path());
    const std::vector<uint8_t> file = Engine::EncodePng(picture);
    std::ofstream(path, std::ios::binary)
        .write(reinterpret_cast<const char*>(file.data()), static_cast<std::streamsize>(file.size()));
}
