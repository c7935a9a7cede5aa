#include "economy/purchases/PurchaseHelper.h"

#include "user/VqCurrencyManager.h"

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

}
