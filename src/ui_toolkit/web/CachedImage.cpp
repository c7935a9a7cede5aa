#include "ui_toolkit/web/CachedImage.h"

#include "engine/http/Http.h"

namespace Brenvik {

using namespace Engine;

CachedObject::DownloadStatus CachedImage::IsTextureDownloaded() {
    if (!www->Finished()) return DownloadStatus::NotDone;
    if (!www->Error().empty()) return Fail(DownloadStatus::Error);
    if (IsGif(www->Body())) return Fail(DownloadStatus::FormatNotSupported);
    bytes = www->Body();
    return LoadTextureFromBytes() ? Succeed() : Fail(DownloadStatus::Error);
}

bool CachedImage::LoadTextureFromBytes() {
    auto decoded = Texture::Decode(bytes, encryptedUrl);
    if (!decoded) return false;
    texture = KeepForEver(std::move(decoded));
    return true;
}

bool CachedImage::IsGif(const Bytes& file) {
    return file.size() >= 3 && file[0] == 'G' && file[1] == 'I' && file[2] == 'F';
}

}
