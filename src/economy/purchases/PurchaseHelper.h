#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class AchievementManager;
class GridIapPackManager;
class StoreIapPackManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;

/// Not built yet: grants and takes currencies, boxes and gadgets.
class PurchaseHelper : public Engine::Object {
public:
    Engine::Wired<GridIapPackManager> gridIapPackManager;
    Engine::Wired<StoreIapPackManager> storeIapPackManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<AchievementManager> achievementManager;

    void OnAppResume() {}
};

}
