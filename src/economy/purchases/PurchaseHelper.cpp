#include "economy/purchases/PurchaseHelper.h"

#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

void PurchaseHelper::GiveEarnedCoins(int amount) {
    currencyManager->GotFreeCurrency("coins", amount, "", "", false, false);
}

void PurchaseHelper::GiveEarnedRaccoons(int amount) {
    currencyManager->GotFreeCurrency("raccoons", amount, "", "", false, false);
}

void PurchaseHelper::GiveEarnedSeasonalTokens(int amount) {
    currencyManager->GotFreeCurrency("seasonal-tokens", amount, "", "", false, false);
}

bool PurchaseHelper::HasEnoughTokensToSpend(int amount) const {
    return currencyManager->GetCurrencyState().GetAccount(VqCurrencyManager::TokenCurrencyId).CanDebit(amount);
}

void PurchaseHelper::GiveBoxes(const std::string& boxId, int amount, const std::string& source,
                               const std::string& screenId, const std::string& eventId, bool sendEvent) {
    const int balance = currencyManager->GotFreeCurrency(boxId, amount, "bounty-box", source, true, false);
    if (sendEvent)
        currencyManager->AddVqCurrencyP5Custom("bounty-box", source, boxId, amount, balance, eventId, screenId);
}

void PurchaseHelper::GiveGadgets(GadgetType type, int amount, const std::string& source,
                                 const std::string& runTypeOrScreenId) {
    const std::string id = VqCurrencyManager::GetCurrencyIdForGadget(type);
    currencyManager->GotFreeCurrency(id, amount, "", "", false, false);
    bqTracker->AddGadgetCurrencyEvent(id, amount, source, runTypeOrScreenId);
}

void PurchaseHelper::TakeGadgets(GadgetType type, int amount, const std::string& source,
                                 const std::string& runTypeOrScreenId) {
    const std::string id = VqCurrencyManager::GetCurrencyIdForGadget(type);
    currencyManager->TakeCurrency(id, amount, "", "", "", true, false);
    bqTracker->AddGadgetCurrencyEvent(id, -amount, source, runTypeOrScreenId);
}

}
