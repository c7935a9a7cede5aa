/*
 * Fetches a picture and hands it over decoded. `LoadNativeTex` stores the callback and type, and
 * `Load` starts a routine that waits for the request without blocking.
 */
#include "partner/platform/DMImageLoader.h"

#include "core/rest/Download.h"
#include "engine/http/Http.h"
#include "engine/registry/Class.h"

namespace Dromel {

void DMImageLoader::LoadNativeTex(const std::string& address, AD::ADType adType, OnTexture onTexture) {
    if (onTexture) lastAction = std::move(onTexture);
    type = adType;
    Load(address);
}

void DMImageLoader::Load(const std::string& address) {
    if (!address.empty()) StartRoutine(Download(address, type, lastAction));
}

// The parameters are copies because the routine outlives the call that started it, and a later
// call may replace `lastAction` meanwhile.
Engine::Routine DMImageLoader::Download(std::string address, AD::ADType adType, OnTexture onTexture) {
    const auto request = Brenvik::StartDownload(address);
    co_await Engine::Until([&] { return request->Finished(); });
    if (!request->Error().empty()) co_return;
    auto picture = Engine::Texture::Decode(std::make_shared<const Engine::Bytes>(request->Body()), address);
    if (picture) onTexture(std::move(picture), adType);
}

void DMImageLoader::Register() { Engine::Class<DMImageLoader, Engine::Component>("DMImageLoader"); }

}
