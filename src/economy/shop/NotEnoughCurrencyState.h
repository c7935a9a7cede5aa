#pragma once

#include <functional>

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

/// The state that opened the dialog gets this back when the player has got what was missing, and then calls
/// `NotEnoughCurrencyState::TryAgain`.
struct NotEnoughCurrencyStateData {
    CurrencyType currencyType = CurrencyType::Coins;
    int diff = 0;        // how much is missing
    std::string eventId; // what is bought, for analytics
    NotEnoughCurrencyStateScenario scenario = NotEnoughCurrencyStateScenario::None;
    std::function<void()> buy = nullptr; // tries the purchase again
};

/// Offers missing coins for tokens, or the smallest pack of the store that has the missing tokens. Where neither will
/// do, it leads to the shop. Who comes back from there with what was missing goes on with his purchase, and who has got
/// the tokens for the coins is asked once more.
class NotEnoughCurrencyState : public ClosableState {
public:
    using ClosableState::ClosableState;

    /// Opens the dialog, or the shop while the store sells no packs. Answers whether it was the dialog.
    static bool OpenOrShop(VqGameStateManager& game, const NotEnoughCurrencyStateData& lack);

    /// Goes on with what the player was about to buy, if a state is entered with that.
    static void TryAgain(const Engine::Value& entryData);

    /// Without data it keeps what it has. Throws InvalidCastError for any other data.
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    NotEnoughCurrencyUIController& Screen() const;
    void FollowBalances();
    void OfferCoins();
    void OfferTokens();
    void TryToPurchaseCoins();
    void TryToPurchaseTokens();
    void VisitShop(ShopStateData wishes);
    void ReturnFromShop(const std::shared_ptr<NotEnoughCurrencyStateData>& lack, int price);
    int TokensFor(int coins) const;
    bool CanPayForCoins() const;
    int Balance() const;
    int Missing() const;

    struct Progress {
        std::shared_ptr<NotEnoughCurrencyStateData> stateData;
        int price = 0;         // of what the player was about to buy
        int tokenPrice = 0;    // of the missing coins
        bool couldPay = false; // that, as the screen shows it
        std::shared_ptr<IapShopItemHandler> selectedTokenIap;
    };
    Visit<Progress> now{*this};
};

}
