#include "partner/platform/DMImageLoader.h"

#include "engine/registry/Class.h"
#include "ui_toolkit/web/WebImageManager.h"

namespace Dromel {

void DMImageLoader::LoadNativeTex(const std::string& address, AD::ADType adType, OnTexture onTexture) {
    if (onTexture) lastAction = std::move(onTexture);
    type = adType;
    Load(address);
}

void DMImageLoader::Load(const std::string& address) {
    if (!address.empty()) StartRoutine(Download(address, type, lastAction));
}

Engine::Routine DMImageLoader::Download(std::string address, AD::ADType adType, OnTexture onTexture) {
    const auto picture = Brenvik::WebImageManager::Preload(address);
    co_await Engine::Until([&] { return picture->IsReady(); });
    onTexture(picture->GetTexture(), adType);
}

void DMImageLoader::Register() { Engine::Class<DMImageLoader, Engine::Component>("DMImageLoader"); }

}
