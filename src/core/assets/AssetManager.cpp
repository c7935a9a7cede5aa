#include "core/assets/AssetManager.h"

#include "engine/content/Content.h"

namespace Brenvik {

namespace {

std::map<std::string, AssetManager::Asset, std::less<>>& KnownAssets() {
    static std::map<std::string, AssetManager::Asset, std::less<>> assets;
    return assets;
}

}

AssetManager::Asset& AssetManager::LoadAssetFromResources(const std::string& name, const Engine::Type* type,
                                                          OnAssetLoaded assetLoaded) {
    Asset& asset = KnownAssets()[name];
    if (asset.state == State::Loaded && asset.assetObject) {
        asset.assetLoaded.Assign(std::move(assetLoaded));
    } else {
        asset.name = name;
        asset.type = type;
        asset.assetLoaded.Add(std::move(assetLoaded));
        asset.assetObject = Engine::Content::LoadObject(name, type);
        asset.state = asset.assetObject ? State::Loaded : State::Failed;
    }
    asset.assetLoaded(asset);
    return asset;
}

AssetManager::Asset* AssetManager::FindAsset(std::string_view name) {
    auto found = KnownAssets().find(name);
    return found == KnownAssets().end() ? nullptr : &found->second;
}

}
