#include "ui_toolkit/web/CachedImage.h"

#include <atomic>

#include "engine/drawing/Picture.h"
#include "engine/drawing/Texture.h"
#include "engine/frame/Frame.h"

namespace Brenvik {

using namespace Engine;

/// Unpacks a picture to see whether it is whole, which takes longer than a frame has.
struct CachedImage::Trial {
    std::atomic<DownloadStatus> status = DownloadStatus::NotDone;

    void Run(const Bytes& file) {
        try {
            DecodePicture(file, Texture::LargestSide);
            status = DownloadStatus::Done;
        } catch (const std::exception&) {
            status = DownloadStatus::Error; // perhaps a login page, or half of it
        }
    }
};

CachedObject::DownloadStatus CachedImage::Check() {
    constexpr std::string_view Gif = "GIF";
    if (bytes->size() >= Gif.size() && std::equal(Gif.begin(), Gif.end(), bytes->begin()))
        return DownloadStatus::FormatNotSupported;
    if (!trial) {
        trial = std::make_shared<Trial>();
        Frame::RunOnPool([trial = trial, file = bytes] { trial->Run(*file); });
    }
    const DownloadStatus status = trial->status;
    if (status != DownloadStatus::NotDone) trial = nullptr;
    return status;
}

bool CachedImage::LoadFromBytes() {
    texture = Texture::Decode(bytes, encryptedUrl);
    return texture != nullptr;
}

}
