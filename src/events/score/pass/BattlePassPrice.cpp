/*
 * Finds the price of the pass in the configured event and writes it on a button. The price is
 * either a store product, whose text comes from the store, or an amount of a game currency. Both
 * ways start from the same price configuration, so callers need a configured event.
 */
#include "events/score/pass/BattlePassPrice.h"

#include "core/localisation/L10n.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/values/Numbers.h"
#include "events/LiveOpsManager.h"
#include "monetisation/purchases/IapPack.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

// The reference points into the event's configuration and must not be kept longer than that.
// Without a configuration this throws.
const BattlePassActivationPriceConfig& BattlePassPrice::Of(const VqGameStateManager& game) {
    const auto& configuration = game.liveOpsManager->GetScoreEventManager().Configuration();
    if (!configuration) throw Engine::InvalidOperationError("No score event is configured");
    return configuration->operationConfiguration.battlePassActivationPriceConfig;
}

std::shared_ptr<const StoreIapPack> BattlePassPrice::StoreProduct(const VqGameStateManager& game) {
    const std::string& id = Of(game).iapID;
    // An empty id or a store that isn't ready gives null without a lookup.
    return !id.empty() && game.storeIapPackManager->Ready() ? game.storeIapPackManager->GetPack(id) : nullptr;
}

bool BattlePassPrice::ShowOn(Piece& button, const VqGameStateManager& game) {
    const BattlePassActivationPriceConfig& price = Of(game);
    if (price.currencyType == BattlePassActivationCurrencyType::IAP) {
        const auto product = StoreProduct(game);
        if (product) button.SetText(product->formattedPrice);
        return product != nullptr;
    }
    // For a currency price, iapID holds the currency's id, which selects the icon.
    button.SetText(L10n::GetText("argument_with_sprite", Engine::ToText(price.amount, "#,0")));
    button.SetIcon(game.uiManager->GetSpriteForRewardType(RewardsManager::CurrencyIdToType(price.iapID)));
    return true;
}

}
