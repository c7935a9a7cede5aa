#pragma once

#include <array>

#include "kinds/GadgetType.h"
#include "monetisation/purchases/AbstractPurchaseHelper.h"

namespace Brenvik::Velmora {

class AchievementManager;
class StoreIapPackManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
struct GridIapPack;

/// Grants and takes currencies, boxes and gadgets, with their analytics events. "Writes" means into the preferences:
/// the caller saves those to the disk.
class PurchaseHelper : public AbstractPurchaseHelper {
public:
    static constexpr std::array<std::string_view, 4> BoxCurrencies{"free-box", "raccoons-box", "premium-box",
                                                                   "gadget-box"};

    Engine::Wired<GridIapPackManager> gridIapPackManager;   // nobody asks it yet
    Engine::Wired<StoreIapPackManager> storeIapPackManager; // nobody asks it yet
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<AchievementManager> achievementManager;

    bool HasEnoughCoinsToSpend(int amount) const;
    bool HasEnoughGemsToSpend(int amount) const;
    bool HasEnoughTokensToSpend(int amount) const;

    // These neither write nor report: the run does both.
    void GiveEarnedCoins(int amount);
    void GiveEarnedRaccoons(int amount);
    void GiveEarnedSeasonalTokens(int amount);

    /// Credits no more skin chips than fit below their maximum, and writes.
    void GiveEarnedSkinPart(int amount, const std::string& eventId, const std::string& source, bool createEvent);
    void TakeSkinPart(int amount, const std::string& eventId, const std::string& source, bool writeChanges,
                      bool createEvent);

    /// Doesn't write.
    void GiveGadgets(GadgetType type, int amount, const std::string& source, const std::string& runTypeOrScreenId);
    void TakeGadgets(GadgetType type, int amount, const std::string& source, const std::string& runTypeOrScreenId);

    // Both write. `eventId` names the live event that the box comes from.
    void GiveBoxes(const std::string& boxId, int amount, const std::string& source, const std::string& screenId,
                   const std::string& eventId, bool sendEvent);
    void TakeBoxes(const std::string& boxId, int amount, const std::string& source, const std::string& screenId,
                   const std::string& eventId);

    /// A gift from the backend, boxes too; it writes. Throws ArgumentError for a currency that the game doesn't have,
    /// and for an amount below 0.
    void GiveCurrency(const std::string& currencyId, int amount, const std::string& source,
                      const std::string& sourceId);

    /// 0 if the pack has no such item.
    static int GetGridPackItemAmount(const GridIapPack& pack, std::string_view currencyId);
    void EnqueueRewardBubble(const IapPack&, int) override {} // this game shows no bubbles

private:
    bool HasEnough(std::string_view currencyId, int amount) const;
};

}
