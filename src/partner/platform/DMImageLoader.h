#pragma once

#include "engine/drawing/Texture.h"
#include "engine/objects/Component.h"

namespace Dromel {

namespace AD {
enum class ADType : int;
}

/// Downloads the pictures of adverts. Each download reports to the callback and type that it began with; one that
/// yields no picture reports nothing.
class DMImageLoader : public Engine::Component {
public:
    using OnTexture = Engine::Callback<std::shared_ptr<Engine::Texture>, AD::ADType>;

    /// Without a callback the last one is used again.
    void LoadNativeTex(const std::string& address, AD::ADType adType, OnTexture onTexture);
    /// Loads it with the last callback and type. An empty address does nothing.
    void Load(const std::string& address);

    static void Register();

private:
    static Engine::Routine Download(std::string address, AD::ADType adType, OnTexture onTexture);

    OnTexture lastAction;
    AD::ADType type{};
};

}
