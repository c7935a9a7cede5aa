/*
 * Turns encoded bytes or files into textures, telling the format by its leading bytes instead of a
 * file name. The file functions build on LoadImage and so share its rules.
 */
#include "core/assets/TextureLoader.h"

#include "engine/base/Error.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"

namespace Brenvik {

TextureLoader::ImageFormat TextureLoader::GetImageFormat(const Engine::Bytes& data) {
    auto startsWith = [&](std::initializer_list<uint8_t> mark) {
        // The size is compared first so that nothing is read past the end. Data that is just the
        // mark, with no byte after it, counts as unknown.
        return data.size() > mark.size() && std::equal(mark.begin(), mark.end(), data.begin());
    };
    if (startsWith({137, 80, 78, 71, 13, 10, 26, 10})) return ImageFormat::Png;
    if (startsWith({255, 216})) return ImageFormat::Jpeg;
    return ImageFormat::Unknown;
}

std::unique_ptr<Engine::Texture> TextureLoader::LoadImage(const Engine::Bytes& data) {
    if (GetImageFormat(data) == ImageFormat::Unknown) return nullptr;
    // The texture gets its own copy of the bytes, so the caller's buffer needn't outlive the call.
    auto texture = Engine::Texture::Decode(std::make_shared<const Engine::Bytes>(data), "image");
    if (texture && texture->Width() == 1 && texture->Height() == 1) return nullptr;
    return texture;
}

bool TextureLoader::IsImage(const Engine::Bytes& data) {
    try {
        // Neither the leading bytes nor the single-pixel rule is checked here, so true doesn't
        // promise that LoadImage returns a texture.
        Engine::DecodePicture(data, Engine::Texture::LargestSide);
        return true;
    } catch (const std::exception&) { // also for lack of memory
        return false;
    }
}

TextureLoader::ImageLoadResult TextureLoader::TryLoadImageFile(const std::string& filePath,
                                                               std::unique_ptr<Engine::Texture>& texture) {
    // Cleared first, so that every error leaves the caller with null instead of an older texture.
    texture = nullptr;
    if (filePath.empty() || !Engine::Files::Exists(filePath)) return ImageLoadResult::FileNotExistsError;
    auto data = Engine::Files::ReadBytes(filePath);
    if (!data) return ImageLoadResult::FileReadError;
    if (data->empty()) return ImageLoadResult::FileEmptyError;
    texture = LoadImage(*data);
    return texture ? ImageLoadResult::Loaded : ImageLoadResult::TextureLoadError;
}

std::unique_ptr<Engine::Texture> TextureLoader::LoadImageFile(const std::string& filePath) {
    std::unique_ptr<Engine::Texture> texture;
    TryLoadImageFile(filePath, texture);
    return texture;
}

}
