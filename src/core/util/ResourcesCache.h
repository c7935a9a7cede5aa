#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/content/Content.h"

namespace Brenvik {

template <class T> struct Resource {
    std::string path;
    Engine::Held<T> ref;
    int count = 0; // its holders
};

/// Built-in resources that several hold: each `Load` is matched by an `Unload`, and the last one lets the resource go.
/// Main thread only.
template <class T> class ResourcesCache {
public:
    /// None, and nothing is kept, when there is no such resource.
    static Resource<T>* Load(const std::string& path) {
        Resource<T>* entry = IsLoaded(path);
        if (!entry) {
            T* loaded = Engine::Content::Load<T>(path);
            if (!loaded) return nullptr;
            entry = &(cache[path] = {path, loaded, 0});
        }
        ++entry->count;
        return entry;
    }
    /// Doesn't count one that is there already.
    static Resource<T>* GetOrLoad(const std::string& path) {
        Resource<T>* entry = IsLoaded(path);
        return entry ? entry : Load(path);
    }

    static Resource<T>* IsLoaded(const std::string& path) {
        auto found = cache.find(path);
        return found != cache.end() && found->second.ref ? &found->second : nullptr;
    }
    static Resource<T>* IsLoaded(const T* object) {
        for (auto& [path, entry] : cache)
            if (object && entry.ref == object) return &entry;
        return nullptr;
    }

    static void Unload(const std::string& path) { Release(IsLoaded(path)); }
    static void Unload(const T* object) { Release(IsLoaded(object)); }
    static void UnloadAll() { cache.clear(); }

private:
    static void Release(Resource<T>* entry) {
        if (entry && --entry->count <= 0) cache.erase(std::string(entry->path));
    }

    static inline std::unordered_map<std::string, Resource<T>> cache; // by path
};

}
