#pragma once

#include <memory>
#include <string>

#include "engine/storage/Files.h"

namespace Engine {
class Texture;
}

namespace Brenvik {

/// Pictures from PNG or JPEG data.
class TextureLoader {
public:
    enum class ImageFormat : int { Unknown, Jpeg, Png };
    enum class ImageLoadResult : int { Loaded, FileNotExistsError, FileReadError, FileEmptyError, TextureLoadError };

    static ImageFormat GetImageFormat(const Engine::Bytes& data);

    /// None for other data, and for a picture of a single pixel: that is what servers send for nothing.
    static std::unique_ptr<Engine::Texture> LoadImage(const Engine::Bytes& data);
    /// Whether it is a whole picture, of any size. It takes as long as unpacking it, and any thread may ask.
    static bool IsImage(const Engine::Bytes& data);

    static ImageLoadResult TryLoadImageFile(const std::string& filePath, std::unique_ptr<Engine::Texture>& texture);
    static std::unique_ptr<Engine::Texture> LoadImageFile(const std::string& filePath);
};

}
