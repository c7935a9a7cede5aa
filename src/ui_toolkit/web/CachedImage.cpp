#include "ui_toolkit/web/CachedImage.h"

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"

namespace Brenvik {

using namespace Engine;

static bool IsPictureFile(const Bytes& file) {
    try {
        const Picture picture = DecodePicture(file, CachedImage::LargestSide);
        return picture.width > 1 || picture.height > 1;
    } catch (const FormatError& error) {
        Log::Warning(std::string("a download is no picture: ") + error.what());
        return false;
    }
}

CachedImage::CachedImage(std::string address, const std::string& folder)
    : CachedObject(std::move(address), folder, 4 << 20, &IsPictureFile) {}
CachedImage::~CachedImage() = default;

std::shared_ptr<Texture> CachedImage::GetTexture() {
    if (texture || !IsReady()) return texture;
    texture = Texture::Decode(ReadFile(), url, LargestSide);
    if (!texture) Refetch();
    return texture;
}

Sprite* CachedImage::GetSprite() {
    if (!sprite && GetTexture()) sprite = Sprite::Of(*texture);
    return sprite.get();
}

}
