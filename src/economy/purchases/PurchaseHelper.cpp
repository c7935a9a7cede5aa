/*
 * Changes balances through the currency manager and reports the changes to analytics. Each method
 * chooses the currency, whether the change is written and which event goes out. For gadgets and
 * boxes the balance changes first and the event follows, as a box event also carries the new
 * balance. For skin chips the event id is handed to the currency manager as the reason.
 * GiveCurrency is the checked way in for ids that come from outside, and passes boxes on to
 * GiveBoxes.
 */
#include "economy/purchases/PurchaseHelper.h"

#include "core/util/Assert.h"
#include "monetisation/purchases/GridIapPackManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/AchievementManager.h"

namespace Brenvik::Velmora {

// Only asks the account whether the amount could be debited; nothing is taken or reserved.
bool PurchaseHelper::HasEnough(std::string_view currencyId, int amount) const {
    return currencyManager->GetCurrencyState().GetAccount(currencyId).CanDebit(amount);
}

bool PurchaseHelper::HasEnoughCoinsToSpend(int amount) const {
    return HasEnough(VqCurrencyManager::GoldCoinCurrencyId, amount);
}

bool PurchaseHelper::HasEnoughGemsToSpend(int amount) const {
    return HasEnough(VqCurrencyManager::GemCurrencyId, amount);
}

bool PurchaseHelper::HasEnoughTokensToSpend(int amount) const {
    return HasEnough(VqCurrencyManager::TokenCurrencyId, amount);
}

void PurchaseHelper::GiveEarnedCoins(int amount) {
    currencyManager->Give({.currency = "coins", .amount = amount, .writes = false});
}

void PurchaseHelper::GiveEarnedRaccoons(int amount) {
    currencyManager->Give({.currency = "raccoons", .amount = amount, .writes = false});
}

void PurchaseHelper::GiveEarnedSeasonalTokens(int amount) {
    currencyManager->Give({.currency = "seasonal-tokens", .amount = amount, .writes = false});
}

void PurchaseHelper::GiveEarnedSkinPart(int amount, const std::string& eventId, const std::string& source,
                                        bool createEvent) {
    const char* id = VqCurrencyManager::DMSkinPartCurrencyId;
    // With a maximum of 100 and a balance of 95 the room is 5, so a gift of 10 credits 5. A
    // balance already above the maximum gives 0 and not a negative room, which would turn the gift
    // into a loss.
    const int room =
        std::max(0, currencyManager->dmSkinPartCurrencyMaxNum - currencyManager->GetBalanceForCurrency(id));
    currencyManager->Give(
        {.currency = id, .amount = std::min(amount, room), .reason = createEvent ? eventId : "", .item = source});
}

// The caller decides about writing here, unlike in GiveEarnedSkinPart. Without createEvent the
// reason is left empty, while the source is still passed on as the item.
void PurchaseHelper::TakeSkinPart(int amount, const std::string& eventId, const std::string& source, bool writeChanges,
                                  bool createEvent) {
    currencyManager->Take({.currency = VqCurrencyManager::DMSkinPartCurrencyId,
                           .amount = amount,
                           .reason = createEvent ? eventId : "",
                           .item = source,
                           .writes = writeChanges});
}

void PurchaseHelper::GiveGadgets(GadgetType type, int amount, const std::string& source,
                                 const std::string& runTypeOrScreenId) {
    const std::string id = VqCurrencyManager::GetCurrencyIdForGadget(type);
    currencyManager->Give({.currency = id, .amount = amount, .writes = false});
    bqTracker->AddGadgetCurrencyEvent(id, amount, source, runTypeOrScreenId);
}

void PurchaseHelper::TakeGadgets(GadgetType type, int amount, const std::string& source,
                                 const std::string& runTypeOrScreenId) {
    const std::string id = VqCurrencyManager::GetCurrencyIdForGadget(type);
    currencyManager->Take({.currency = id, .amount = amount});
    // Giving and taking share one event, and the sign tells them apart: taking 3 reports -3.
    bqTracker->AddGadgetCurrencyEvent(id, -amount, source, runTypeOrScreenId);
}

void PurchaseHelper::GiveBoxes(const std::string& boxId, int amount, const std::string& source,
                               const std::string& screenId, const std::string& eventId, bool sendEvent) {
    // Give returns the balance after the gift, which the event needs.
    const int balance = currencyManager->Give({.currency = boxId, .amount = amount});
    if (sendEvent)
        currencyManager->AddVqCurrencyP5Custom("bounty-box", source, boxId, amount, balance, eventId, screenId);
}

void PurchaseHelper::TakeBoxes(const std::string& boxId, int amount, const std::string& source,
                               const std::string& screenId, const std::string& eventId) {
    int balance = currencyManager->Take({.currency = boxId, .amount = amount});
    // Widened before the sign is turned, so that the negation can't overflow an int.
    int64_t change = -int64_t(amount);
    const bool isFromEvent = source == "token-event" || source == "score-event";
    // Only the reported numbers change, the boxes themselves are already taken. Two premium boxes
    // from a live event are reported as -1 with a balance of 0, and from any other source as 0 and
    // 0.
    if (boxId == VqCurrencyManager::PremiumBoxCurrencyId) { // analytics keep no stock of these
        change = isFromEvent ? -1 : 0;
        balance = 0;
    }
    // Only the two live event sources send the event id, wrapped in a JSON object. For other
    // sources eventId goes unused.
    if (isFromEvent) {
        const std::string data = Engine::Json::Object({{"eventId", eventId}}).ToText();
        currencyManager->AddVqCurrencyP5Custom("bounty-box", source, boxId, change, balance, data, screenId);
    } else {
        currencyManager->CreateVqCurrencyBuilderP5String("bounty-box", source, boxId, change, balance, screenId);
    }
    // Called once for each call of TakeBoxes, whatever the amount.
    achievementManager->OnOpenBox();
}

void PurchaseHelper::GiveCurrency(const std::string& currencyId, int amount, const std::string& source,
                                  const std::string& sourceId) {
    // Both checks come before any balance is touched, so a refused gift leaves nothing half done.
    Assert::IsTrue(std::ranges::count(VqCurrencyManager::AllCurrencies, currencyId) > 0, "Unsupported currency: {0}",
                   currencyId);
    Assert::IsTrue(amount >= 0, "amount must be >= 0");
    // A box needs its own event, in which sourceId stands as the screen and the live event id is
    // empty. Other currencies go straight to the currency manager with the fixed reason "coupon".
    if (std::ranges::count(BoxCurrencies, currencyId) > 0)
        GiveBoxes(currencyId, amount, source, sourceId, "", true);
    else
        currencyManager->Give({.currency = currencyId, .amount = amount, .reason = "coupon"});
}

int PurchaseHelper::GetGridPackItemAmount(const GridIapPack& pack, std::string_view currencyId) {
    return GridIapPackManager::GetAmount(pack, currencyId).value_or(0);
}

}
