#pragma once

#include "economy/shop/CurrencyType.h"
#include "screens/states/ClosableState.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class IapShopItemHandler;
class NotEnoughCurrencyUIController;
struct ShopStateData;

/// What the player was about to buy.
enum class NotEnoughCurrencyStateScenario : int {
    None,
    CoinsForBuilderAttractionUpgrade,
    CoinsForRaccoonBox,
    CoinsForGadgetPurchase,
    CoinsForBattlePass,
    TokensForSaveMe,
    TokensForGadget,
    TokensForBattlePass
};

/// What the player is about to pay.
struct Price {
    std::string currencyId;
    int amount = 0;
    std::string eventId = {}; // what is bought, for analytics
    NotEnoughCurrencyStateScenario scenario = NotEnoughCurrencyStateScenario::None;
};

/// Opens what helps the player to the rest of a price, and answers with that state; none if he can pay. Missing coins
/// open the dialog below, gems theirs, and tokens the shop. The pass and what is bought in a run ask for the dialog as
/// long as the store sells packs, and else for the shop.
BaseGameState* HandleNotEnoughCurrency(VqGameStateManager& game, const Price& price);

/// The state that opened the dialog gets this back when the player has got what was missing.
struct NotEnoughCurrencyStateData {
    CurrencyType currencyType = CurrencyType::Coins;
    int diff = 0;        // how much is missing
    std::string eventId; // what is bought, for analytics
    NotEnoughCurrencyStateScenario scenario = NotEnoughCurrencyStateScenario::None;
};

/// Offers missing coins for tokens, or the smallest pack of the store that has the missing tokens. Where neither will
/// do, it gives way to the shop.
class NotEnoughCurrencyState : public ClosableState {
public:
    using ClosableState::ClosableState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    /// Without data it keeps what it has. Throws InvalidCastError for any other data.
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    NotEnoughCurrencyUIController& Screen() const;
    void OfferCoins();
    void OfferTokens();
    void TryToPurchaseCoins();
    void TryToPurchaseTokens();
    void GiveWayToShop(const ShopStateData& wishes);
    void OnPurchaseMade(Engine::Value) { now->isBought = true; }

    struct Progress {
        std::shared_ptr<NotEnoughCurrencyStateData> stateData;
        int tokenPrice = 0; // of the missing coins
        std::shared_ptr<IapShopItemHandler> selectedTokenIap;
        bool isBought = false; // perhaps beneath another dialog
    };
    Visit<Progress> now{*this};
};

}
