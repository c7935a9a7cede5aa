#pragma once

#include <string_view>

namespace Engine {
class Object;
class Type;
}

namespace Brenvik {

class ResourceManager {
public:
    /// From the content pack, at once. None for an empty id and for what isn't there; without a type any object fits.
    static Engine::Object* Load(std::string_view id, const Engine::Type* type = nullptr);
};

}
