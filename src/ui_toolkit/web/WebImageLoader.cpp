#include "ui_toolkit/web/WebImageLoader.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebImageManager.h"

namespace Brenvik {

using namespace Engine;

void WebImageLoader::Load(const std::string& address) {
    const bool isRemote = address.find("://") != address.npos;
    awaited = isRemote ? WebImageManager::Preload(address) : nullptr;
    Texture* local = isRemote || address.empty() ? nullptr : Content::Load<Texture>(address);
    image->SetTexture(local ? local : defaultTexture.Get());
}

void WebImageLoader::EachFrame() {
    if (!awaited || !awaited->IsReady()) return;
    image->SetTexture(awaited->GetTexture());
    awaited = nullptr;
}

void WebImageLoader::Register() {
    Class<WebImageLoader, Component>("WebImageLoader")
        .Field("Image", &WebImageLoader::image)
        .Field("DefaultTexture", &WebImageLoader::defaultTexture)
        .Call("Load", &WebImageLoader::Load);
}

}
