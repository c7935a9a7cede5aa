#pragma once

#include <array>
#include <map>

#include "core/config/ConfigListeners.h"
#include "engine/objects/List.h"
#include "engine/objects/Object.h"
#include "kinds/GadgetType.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class ABTestManager;
class PurchaseHelper;
class UserManager;
class VqCurrencyManager;

/// What a number of gadgets costs in tokens.
struct GadgetPrice {
    int price = 20;
    int amount = 1;

    /// The remainder is dropped.
    int PriceOfOne() const { return price / std::max(amount, 1); }
};

/// Which gadgets are on offer, what they cost, how many the player has, and which is chosen for the next stage. A stock
/// is the balance of the gadget's currency account.
class GadgetsManager : public Engine::Object, public UpdateGridConfigListener {
public:
    static constexpr const char* RewardedGadgetsPref = "Gadgets.RewardedGadgets";
    static constexpr std::array ExistingGadgets{GadgetType::JetBike, GadgetType::LaserShip,
                                                GadgetType::SupersonicBoard};

    struct GadgetReward {
        GadgetType gadgetType = GadgetType::None;
        int amount = 0;
    };

    void ApplyProperties(ConfigDispatcher& dispatcher, PurchaseHelper& purchases, VqCurrencyManager& currencies,
                         UserManager& users, ABTestManager& abTests);
    void Init();
    /// An entry that names no gadget, or has a price below 0 or an amount below 1, is skipped.
    void UpdateGridConfig(const Engine::Json& grid) override;

    /// Throws ArgumentError for a type that is no gadget.
    static std::string GetGadgetCurrencyId(GadgetType type);
    /// `None` for any name but a gadget's currency id.
    static GadgetType GetGadgetTypeByGadgetName(std::string_view name);
    /// Throws for a type that is no gadget.
    const GadgetPrice& GetGadgetPrices(GadgetType type) const { return gadgetsPrices.at(type); }

    // The gadgets that no experiment has switched off, in the order of `ExistingGadgets`.
    void UpdateAvailableGadgets();
    const Engine::List<GadgetType>& GetAvailableGadgets() const { return availableGadgets; }
    bool HasGadgetsEnabled() const { return !availableGadgets.empty(); }

    int GetGadgetBalance(GadgetType type) const;
    bool HasGadgetAmount(GadgetType type) const { return GetGadgetBalance(type) > 0; }
    /// The available gadgets in stock, or all available ones when there are none.
    Engine::List<GadgetType> GetSelectableGadgetsForUI() const;

    GadgetType GetCurrentlySelectedGadgetType() const { return currentlySelectedGadget; }
    /// For one that isn't available, or `None`, it takes the gadget obtained last, or else draws one.
    void SetCurrentlySelectedGadget(GadgetType type);
    /// Draws one of `GetSelectableGadgetsForUI`; `None` when there are none.
    void RefreshCurrentGadgetType();
    /// The next selection prefers it.
    void OnGadgetObtained(GadgetType type);

    // What one visit to the selection has shown, for analytics.
    void TryAddGadgetToDisplayedList(GadgetType type);
    void ResetDisplayedGadgetsList();
    GadgetType FirstGadgetShown() const { return firstGadgetShown; }
    const Engine::List<std::string>& DisplayedGadgetTypes() const { return displayedGadgetTypes; }

    /// The tutorial's gift. A player gets each gadget once at most.
    void TryGiveFreeGadgets(const std::string& screenId);
    /// Takes over which gifts a restored player has had.
    void RestoreRewardedGadgets();

private:
    void TrySetGadgetPrices(const Engine::Json& entries);
    void TryUpdateFreeGadgets(const Engine::Json& entries);
    void LoadFromPrefs();
    void UpdateUserState();

    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<ABTestManager> abTestManager;

    std::map<GadgetType, GadgetPrice> gadgetsPrices{{GadgetType::JetBike, GadgetPrice()},
                                                    {GadgetType::LaserShip, GadgetPrice()},
                                                    {GadgetType::SupersonicBoard, GadgetPrice()}};
    Engine::List<GadgetType> availableGadgets;
    GadgetType currentlySelectedGadget = GadgetType::None;
    GadgetType lastObtainedGadget = GadgetType::None;
    int64_t rewardedGadgets = 0; // bit n stands for the gift of type n
    Engine::List<GadgetReward> freeGadgetsFromGrid;
    GadgetType firstGadgetShown = GadgetType::None;
    Engine::List<std::string> displayedGadgetTypes;
};

}
