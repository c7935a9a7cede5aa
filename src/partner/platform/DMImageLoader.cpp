#include "partner/platform/DMImageLoader.h"

#include "engine/http/Http.h"
#include "engine/registry/Class.h"
#include "partner/platform/DMDebug.h"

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
    const auto request =
        Engine::HttpRequest::Start({.address = address, .largestAnswer = 16u << 20, .lowPriority = true});
    co_await Engine::Until([&] { return request->Finished(); });
    if (!request->Error().empty()) co_return;

    std::shared_ptr<Engine::Texture> picture;
    try {
        picture = Engine::Texture::Decode(request->Body(), address);
    } catch (const std::exception& error) {
        DMDebug::Log(error.what());
    }
    if (picture) onTexture(picture, adType);
}

void DMImageLoader::Register() { Engine::Class<DMImageLoader, Engine::Component>("DMImageLoader"); }

}
