#pragma once

#include "characters/roster/SkinPurchaseConfig.h"
#include "economy/videos/RewardedVideoConfig.h"
#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// Not built yet: the tables that count until downloaded ones arrive.
class DefaultGridConfiguration : public Engine::Asset {
public:
    RewardedVideoConfig rewardedVideoConfig;
    SkinPurchaseConfig skinPurchaseConfig;

    void Init() { skinPurchaseConfig.Init(); }

    static void Register();
};

}
