/*
 * Resolves a path to an object on first use and keeps a weak reference to it. Once that reference
 * is empty, the next call loads again; a failed load is also retried each time.
 */
#include "core/assets/AssetReference.h"

#include "core/assets/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/registry/Class.h"

namespace Brenvik {

Engine::Object* AssetReference::Load(const Engine::Type* type) {
    if (!resourceReference) {
        if (inSceneLoading) Engine::Log::Error("Trying to load resource " + prefabPath + " sync while loading scene!");
        resourceReference = ResourceManager::Load(prefabPath, type);
    }
    return resourceReference;
}

void AssetReference::Register() {
    Engine::RecordClass<AssetReference>("AssetReference").Field("PrefabPath", &AssetReference::prefabPath);
}

}
