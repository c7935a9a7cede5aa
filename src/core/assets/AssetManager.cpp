/*
 * Loads assets by name and keeps each in a static map, so the returned reference stays valid.
 */
#include "core/assets/AssetManager.h"

#include "engine/content/Content.h"

namespace Brenvik {

AssetManager::Asset& AssetManager::LoadAssetFromResources(const std::string& name, const Engine::Type* type,
                                                          OnAssetLoaded assetLoaded) {
    static std::map<std::string, Asset> assets;
    Asset& asset = assets[name];
    if (asset.state == State::Loaded && asset.assetObject) {
        // Replaces the earlier callbacks, so the call below reaches just this one; the other
        // branch adds to them, since a failed asset's askers are still waiting.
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

}
