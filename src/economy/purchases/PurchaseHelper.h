#pragma once

#include "economy/GadgetType.h"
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

    // These three work. They neither write nor report: the run does both.
    void GiveEarnedCoins(int amount);
    void GiveEarnedRaccoons(int amount);
    void GiveEarnedSeasonalTokens(int amount);

    void GiveEarnedSkinPart(int /*amount*/, const std::string& /*eventId*/, const std::string& /*source*/,
                            bool /*createEvent*/) {}

    // These are built.
    bool HasEnoughTokensToSpend(int amount) const;
    /// Credits the boxes and saves.
    void GiveBoxes(const std::string& boxId, int amount, const std::string& source, const std::string& screenId,
                   const std::string& eventId, bool sendEvent);
    /// Writes nothing: the caller saves.
    void GiveGadgets(GadgetType type, int amount, const std::string& source, const std::string& runTypeOrScreenId);
    void TakeGadgets(GadgetType type, int amount, const std::string& source, const std::string& runTypeOrScreenId);
};

}
