#include "ui_toolkit/web/WebImageLoader.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebImageManager.h"

namespace Brenvik {

using namespace Engine;

void WebImageLoader::Load(const std::string& address, Downloaded onDownloaded, Failed onError) {
    if (IsLocalUrl(address)) {
        Texture* local = Content::Load<Texture>(address);
        return local ? SetTexture(local) : SetDefaultTexture();
    }
    WebImageManager::Remove(*this);
    url = address;
    if (!LoadObject(std::move(onDownloaded), std::move(onError))) SetDefaultTexture();
}

bool WebImageLoader::LoadObject(Downloaded onDownloaded, Failed onError) {
    return !url.empty() && WebImageManager::Load(*this, std::move(onDownloaded), std::move(onError));
}

void WebImageLoader::SetTexture(Texture* texture) {
    if (image) image->SetTexture(texture);
}

void WebImageLoader::SetDefaultTexture() {
    if (defaultTexture) SetTexture(defaultTexture);
}

void WebImageLoader::Register() {
    Class<WebImageLoader, Component>("WebImageLoader")
        .Field("Url", &WebImageLoader::url)
        .Field("Image", &WebImageLoader::image)
        .Field("DefaultTexture", &WebImageLoader::defaultTexture)
        .Call("Load", &WebImageLoader::LoadAddress);
}

}
