#pragma once

#include <string>

#include "engine/content/Held.h"
#include "engine/objects/Callbacks.h"

namespace Engine {
class Type;
}

namespace Brenvik {

/// Assets that stay for the life of the process, by name.
class AssetManager {
public:
    enum class State : int { Invalid, Loading, Loaded, Failed };

    struct Asset {
        std::string name;
        const Engine::Type* type = nullptr;
        Engine::Held<Engine::Object> assetObject;
        State state = State::Invalid;
        Engine::CallbackList<Asset&> assetLoaded;
    };
    using OnAssetLoaded = Engine::Callback<Asset&>;

    /// Loads at once, and calls back before it returns, also when there is no such asset. Asking again for one that
    /// failed tries again and tells everyone who asked; a loaded one is told to the last who asked alone.
    static Asset& LoadAssetFromResources(const std::string& name, const Engine::Type* type, OnAssetLoaded assetLoaded);
};

}
