/*
 * Keeps the gadgets on offer, their prices, the selection and the record of free gifts. Built-in
 * prices and gifts hold until the remote grid replaces them, and experiments narrow the offer.
 * Stock isn't stored here: it is read from the currency manager, and gifts are granted through the
 * purchase helper. `ApplyProperties` must come before `Init`, which already uses the objects it
 * sets. The record of gifts is a bit mask, kept both in the prefs and in the local user's state.
 */
#include "economy/gadgets/GadgetsManager.h"

#include "core/config/ConfigDispatcher.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/BitUtils.h"
#include "core/util/Entries.h"
#include "core/util/StaticRandom.h"
#include "economy/purchases/PurchaseHelper.h"
#include "engine/registry/Class.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"

namespace Brenvik::Velmora {

using namespace Engine;

void GadgetsManager::ApplyProperties(ConfigDispatcher& dispatcher, PurchaseHelper& purchases,
                                     VqCurrencyManager& currencies, UserManager& users, ABTestManager& abTests) {
    configDispatcher = &dispatcher;
    purchaseHelper = &purchases;
    currencyManager = &currencies;
    userManager = &users;
    abTestManager = &abTests;
}

void GadgetsManager::Init() {
    // One of each gadget is the default gift. The defaults go in before the listener is added,
    // because a grid replaces the list and would otherwise have them appended to it.
    for (GadgetType type : ExistingGadgets) freeGadgetsFromGrid.push_back({type, 1});
    UpdateAvailableGadgets();
    configDispatcher->AddGridListenerAndUpdate(this);
    LoadFromPrefs();
}

std::string GadgetsManager::GetGadgetCurrencyId(GadgetType type) {
    if (std::ranges::count(ExistingGadgets, type) == 0)
        throw ArgumentError(Format("Unsupported gadgetType: {0}", NameOf(type)));
    return VqCurrencyManager::GetCurrencyIdForGadget(type);
}

GadgetType GadgetsManager::GetGadgetTypeByGadgetName(std::string_view name) {
    for (GadgetType type : ExistingGadgets)
        if (GetGadgetCurrencyId(type) == name) return type;
    return GadgetType::None;
}

// The remote configuration

void GadgetsManager::UpdateGridConfig(const Json& grid) {
    const Json settings = grid["ext"]["gE"];
    if (settings["gPC"].IsArray()) TrySetGadgetPrices(settings["gPC"]);
    // An empty list is ignored and the earlier gifts stay, so the grid can't withdraw them by
    // sending `[]`.
    if (settings["gR"].IsArray() && settings["gR"].Count() > 0) TryUpdateFreeGadgets(settings["gR"]);
}

void GadgetsManager::TrySetGadgetPrices(const Json& entries) {
    ForEachEntry(entries, "prices of gadgets", [this](const Json& entry) {
        const GadgetType type = GetGadgetTypeByGadgetName(entry["t"].AsText());
        // The default of -1 makes an entry without a price fail the check below, while a price of
        // 0 passes.
        const GadgetPrice price{.price = entry["gP"].AsInt(-1), .amount = entry["gA"].AsInt()};
        if (type == GadgetType::None) throw ArgumentError("The gadget does not exist");
        if (price.price < 0 || price.amount < 1) throw ArgumentError("The price is out of bounds");
        // Prices change one by one, so a gadget that the grid doesn't name keeps its earlier
        // price.
        gadgetsPrices[type] = price;
    });
}

void GadgetsManager::TryUpdateFreeGadgets(const Json& entries) {
    // Unlike the prices, the gifts are replaced as a whole: a gadget missing from the new list is
    // no longer given.
    freeGadgetsFromGrid = ReadEntries(entries, "free gadgets", [](const Json& entry) {
        const GadgetReward reward{GetGadgetTypeByGadgetName(entry["gT"].AsText()), entry["gA"].AsInt()};
        if (reward.gadgetType == GadgetType::None || reward.amount < 1)
            throw ArgumentError("The gadget does not exist, or its amount is 0");
        return reward;
    });
}

void GadgetsManager::UpdateAvailableGadgets() {
    const auto& test = abTestManager->GetAbTest<ABTestGadgetDisable>();
    // Cleared first, so a repeated call doesn't list a gadget twice.
    availableGadgets.clear();
    if (!test.IsJetBikeGadgetDisabled()) availableGadgets.push_back(GadgetType::JetBike);
    if (!test.IsLaserShipGadgetDisabled()) availableGadgets.push_back(GadgetType::LaserShip);
    if (!test.IsSupersonicBoardGadgetDisabled()) availableGadgets.push_back(GadgetType::SupersonicBoard);
}

// Stock and selection

int GadgetsManager::GetGadgetBalance(GadgetType type) const {
    return currencyManager->GetBalanceForCurrency(GetGadgetCurrencyId(type));
}

List<GadgetType> GadgetsManager::GetSelectableGadgetsForUI() const {
    List<GadgetType> inStock;
    for (GadgetType type : availableGadgets)
        if (HasGadgetAmount(type)) inStock.push_back(type);
    // With JetBike and LaserShip available and only LaserShip in stock, the result is LaserShip
    // alone; with neither in stock, it is both.
    return inStock.empty() ? availableGadgets : inStock;
}

void GadgetsManager::SetCurrentlySelectedGadget(GadgetType type) {
    // The gadget obtained last is used up only when it is chosen here. Picking an available type
    // leaves it in place for a later call.
    if (availableGadgets.Contains(type))
        currentlySelectedGadget = type;
    else if (availableGadgets.Contains(lastObtainedGadget))
        currentlySelectedGadget = std::exchange(lastObtainedGadget, GadgetType::None);
    else
        RefreshCurrentGadgetType();
}

void GadgetsManager::RefreshCurrentGadgetType() {
    const List<GadgetType> selectable = GetSelectableGadgetsForUI();
    currentlySelectedGadget = selectable.empty() ? GadgetType::None : StaticRandom::NextElement(selectable);
}

void GadgetsManager::OnGadgetObtained(GadgetType type) {
    // `None` is passed over so that it can't wipe out a gadget remembered earlier.
    if (type != GadgetType::None) lastObtainedGadget = type;
}

void GadgetsManager::TryAddGadgetToDisplayedList(GadgetType type) {
    const std::string id = GetGadgetCurrencyId(type);
    // An empty list is what marks the first gadget, so this must come before the id is added.
    if (displayedGadgetTypes.empty()) firstGadgetShown = type;
    if (!displayedGadgetTypes.Contains(id)) displayedGadgetTypes.push_back(id);
}

void GadgetsManager::ResetDisplayedGadgetsList() {
    firstGadgetShown = GadgetType::None;
    displayedGadgetTypes.clear();
}

// The tutorial's gift

void GadgetsManager::TryGiveFreeGadgets(const std::string& screenId) {
    for (const GadgetReward& reward : freeGadgetsFromGrid) {
        const int bit = static_cast<int>(reward.gadgetType);
        if (BitUtils::IsBitSet(rewardedGadgets, bit)) continue;
        // The type's value is the number of its bit: for a value of 2, a mask of 1 becomes 5. A
        // later call then skips this gadget, even if the grid has changed its amount.
        rewardedGadgets = BitUtils::SetBit(rewardedGadgets, bit);
        purchaseHelper->GiveGadgets(reward.gadgetType, reward.amount, "tutorial", screenId);
    }
    UserPrefs::SetLong(RewardedGadgetsPref, rewardedGadgets);
    currencyManager->WriteChanges(false); // or a kill would keep the mask and lose the gift
    UpdateUserState();
}

void GadgetsManager::LoadFromPrefs() {
    const int64_t stored = UserPrefs::GetLong(RewardedGadgetsPref);
    // A stored 0 holds no gifts to take over, so the member stays as it is and is written out
    // instead.
    if (stored != 0)
        rewardedGadgets = stored;
    else
        UserPrefs::SetLong(RewardedGadgetsPref, rewardedGadgets);
}

void GadgetsManager::UpdateUserState() {
    userManager->GetLocalUser().rewardedGadgets = rewardedGadgets;
    userManager->SaveState(true, true);
}

void GadgetsManager::RestoreRewardedGadgets() {
    // The reverse of `UpdateUserState`: here the user's state wins. The mask is replaced, not
    // merged, and saved at once for the next `LoadFromPrefs`.
    rewardedGadgets = userManager->GetLocalUser().rewardedGadgets;
    UserPrefs::SetLong(RewardedGadgetsPref, rewardedGadgets);
    UserPrefs::Save();
}

}
