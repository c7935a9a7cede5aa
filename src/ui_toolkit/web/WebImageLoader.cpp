/*
 * Connects the loader to the picture cache and puts the texture on the raw image, whether it comes
 * from a download, the content pack or the default.
 */
#include "ui_toolkit/web/WebImageLoader.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebImageManager.h"

namespace Brenvik {

using namespace Engine;

WebCache& WebImageLoader::Cache() const { return WebImageManager::Cache(); }

void WebImageLoader::Show(const CachedObject& entry) {
    if (image) image->SetTexture(dynamic_cast<const CachedImage&>(entry).GetTexture());
}

bool WebImageLoader::ShowLocal(const std::string& path) {
    auto* texture = Content::Load<Texture>(path);
    if (image && texture) image->SetTexture(texture);
    // True even without an image: the answer is whether the asset exists, and Load shows the
    // default if not.
    return texture != nullptr;
}

void WebImageLoader::ShowDefault() {
    // Without a default the image keeps what it shows.
    if (image && defaultTexture) image->SetTexture(defaultTexture.Get());
}

void WebImageLoader::Register() {
    Class<WebImageLoader, Component>("WebImageLoader")
        .Field("Url", &WebImageLoader::url)
        .Field("Image", &WebImageLoader::image)
        .Field("DefaultTexture", &WebImageLoader::defaultTexture)
        .Call("Load", &WebImageLoader::LoadAddress);
}

}
