/*
 * Finds the price of an upgrade by its world, attraction and level through a map from a combined
 * number to a place in the list. The map isn't a registered field, so Init must run once the list
 * is filled, and RefreshCache after each later change.
 */
#include "hub/builder/prices/BuilderUpgradeConfig.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BuilderUpgradeConfig::RefreshCache() {
    placesByHash.clear();
    for (int place = 0; place < builderUpgradeDatas.Count(); ++place) {
        const BuilderUpgradeData& upgrade = builderUpgradeDatas[place];
        // World 2, attraction 3, level 4 gives 2304. Places are kept instead of pointers, since a
        // growing list may move its entries.
        placesByHash[GetHash(upgrade.worldIndex, upgrade.attractionIndex, upgrade.levelIndex)] = place;
    }
}

// Only the list of the other table is read, but this table's own map must be up to date.
void BuilderUpgradeConfig::AddMissing(const BuilderUpgradeConfig& others) {
    for (const BuilderUpgradeData& other : others.builderUpgradeDatas)
        if (!GetUpgradeData(other.worldIndex, other.attractionIndex, other.levelIndex))
            builderUpgradeDatas.push_back(other);
    RefreshCache();
}

const BuilderUpgradeData* BuilderUpgradeConfig::GetUpgradeData(int world, int attraction, int level) const {
    const auto found = placesByHash.find(GetHash(world, attraction, level));
    return found == placesByHash.end() ? nullptr : &builderUpgradeDatas[found->second];
}

void BuilderUpgradeConfig::Register() {
    using Data = BuilderUpgradeData;
    Engine::RecordClass<Data>("BuilderUpgradeData")
        .Field("WorldIndex", &Data::worldIndex)
        .Field("AttractionIndex", &Data::attractionIndex)
        .Field("LevelIndex", &Data::levelIndex)
        .Field("UpgradePrice", &Data::upgradePrice)
        .Field("CurrencyId", &Data::currencyId)
        .Field("VideoRewardEnabled", &Data::videoRewardEnabled)
        .Field("RewardedVideoPriority", &Data::rewardedVideoPriority);
    Engine::RecordClass<BuilderUpgradeConfig>("BuilderUpgradeConfig")
        .Field("BuilderUpgradeDatas", &BuilderUpgradeConfig::builderUpgradeDatas);
}

}
