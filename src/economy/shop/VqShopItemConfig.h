#pragma once

#include "economy/shop/VqShopItemManager.h"
#include "monetisation/shop/ShopItemConfig.h"

namespace Brenvik::Velmora {

/// Puts the game's own manager of shop items in the library's place.
class VqShopItemConfig : public ShopItemConfig {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<ConfigDispatcher> configDispatcher;

    VqShopItemManager& VqManager() const { return static_cast<VqShopItemManager&>(Manager()); }

    void InitObjects() override { manager = std::make_unique<VqShopItemManager>(); }
    void ApplyProperties() override {
        ShopItemConfig::ApplyProperties();
        VqManager().gameStateManager = gameStateManager;
        VqManager().rewardingHelper = rewardingHelper;
        VqManager().configDispatcher = configDispatcher;
    }
};

}
