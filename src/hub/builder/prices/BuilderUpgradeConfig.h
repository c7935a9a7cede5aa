#pragma once

#include <string>
#include <unordered_map>

#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// The price of one upgrade. Indexes count from 0.
struct BuilderUpgradeData {
    int worldIndex = 0;
    int attractionIndex = 0; // below 10
    int levelIndex = 0;      // the level that it starts from
    int upgradePrice = 0;
    std::string currencyId;
    bool videoRewardEnabled = false;
    int rewardedVideoPriority = 0; // of the buttons that show, those with the lowest number offer the video
};

/// A table of the builder's prices.
class BuilderUpgradeConfig {
public:
    Engine::List<BuilderUpgradeData> builderUpgradeDatas;

    void Init() { RefreshCache(); }
    /// Call it after a change of the list. Of two entries for one upgrade the later counts.
    void RefreshCache();
    /// Takes the prices that this table lacks from another one.
    void AddMissing(const BuilderUpgradeConfig& others);
    /// None when the upgrade has no price.
    const BuilderUpgradeData* GetUpgradeData(int world, int attraction, int level) const;
    static int GetHash(int world, int attraction, int level) { return world * 1000 + attraction * 100 + level; }

    static void Register();

private:
    std::unordered_map<int, int> placesByHash;
};

}
