#pragma once

#include <string_view>
#include <utility>

#include "engine/registry/ValueType.h"

namespace Engine {

/// What the two references to content below ask of the pack.
struct ContentHolds {
    static Object* Find(std::string_view path, const Type* type);
    static void Add(Object* asset);
    static void Remove(Object* asset);
};

/// Keeps an asset or a template in memory, with all that it names, for as long as the holder lives.
template <class T> class Held {
public:
    Held() = default;
    Held(T* asset) : asset(asset) { ContentHolds::Add(this->asset.Target()); }
    explicit Held(std::string_view path) : Held(dynamic_cast<T*>(ContentHolds::Find(path, FindType(typeid(T))))) {}
    Held(const Held& other) : Held(other.Get()) {}
    Held(Held&& other) noexcept : asset(std::exchange(other.asset, nullptr)) {}
    Held& operator=(Held other) noexcept {
        std::swap(asset, other.asset);
        return *this;
    }
    ~Held() { ContentHolds::Remove(asset.Target()); }

    T* Get() const { return asset.Get(); }
    operator T*() const { return asset.Get(); }
    T* operator->() const { return asset.operator->(); }
    T& operator*() const { return *asset; }

private:
    Ref<T> asset;
};

/// An asset that is loaded when it is needed, and held weakly: found again by path once it was dropped. Fields of this
/// type name it like others do, without loading it.
template <class T> class AssetReference : public AnyAssetReference {
public:
    AssetReference() = default;
    explicit AssetReference(std::string path) : AnyAssetReference{std::move(path)} {}
    AssetReference(T* made) : asset(made) {} // at run time, so it has no path
    bool IsValid() const { return !path.empty(); }
    T* Load() const {
        if (!asset) asset = dynamic_cast<T*>(ContentHolds::Find(path, FindType(typeid(T))));
        return asset;
    }
    T* Loaded() const { return asset; }
    void Drop() { asset = nullptr; }

private:
    mutable Ref<T> asset;
};

}
