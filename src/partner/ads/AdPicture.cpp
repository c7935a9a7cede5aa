#include "partner/ads/AdPicture.h"

#include "core/rest/Download.h"
#include "engine/base/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/http/Http.h"

namespace Dromel::AD {

Engine::Routine AdPicture::Download(std::string address, Done done) {
    const auto request = Brenvik::StartDownload(address);
    co_await Engine::Until([&] { return request->Finished(); });

    std::unique_ptr<Engine::Texture> texture;
    if (request->Error().empty())
        texture = Engine::Texture::Decode(std::make_shared<const Engine::Bytes>(request->Body()), address);
    else
        Engine::Log::Error("download icon error " + request->Error());
    done(texture ? std::make_shared<AdPicture>(std::move(texture)) : nullptr);
}

AdPicture::AdPicture(std::unique_ptr<Engine::Texture> texture)
    : texture(std::move(texture)), sprite(Engine::Sprite::Of(*this->texture)) {}

AdPicture::~AdPicture() = default;

float AdPicture::HeightAt(float width) const {
    return width / static_cast<float>(texture->Width()) * static_cast<float>(texture->Height());
}

}
