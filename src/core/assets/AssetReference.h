#pragma once

#include <string>

#include "engine/objects/Ref.h"
#include "engine/registry/ValueType.h"

namespace Brenvik {

/// A field that names an asset without loading it. What it loaded is held weakly, and found again once it was dropped.
class AssetReference {
public:
    std::string prefabPath;
    /// Whoever loads a scene sets it meanwhile, to hear in the log of loads that make the player wait.
    static inline bool inSceneLoading = false;

    bool IsValid() const { return !prefabPath.empty(); }
    Engine::Object* Load(const Engine::Type* type = nullptr);
    template <class T>
    T* Load() {
        return dynamic_cast<T*>(Load(Engine::FindType(typeid(T))));
    }

    static void Register();

private:
    Engine::Ref<Engine::Object> resourceReference;
};

}
