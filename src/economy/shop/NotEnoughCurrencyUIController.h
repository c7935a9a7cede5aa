#pragma once

#include "economy/shop/CurrencyType.h"
#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class CurrencyUIController;
class GameActionButton;
class IapItemImageSetter;
class Piece;

/// The postcard that offers missing coins or tokens.
class NotEnoughCurrencyUIController : public OffsetedUIController {
public:
    Engine::Ref<GameActionButton> buttonBuy, buttonToken, buttonClose, buttonSkip, buttonDecline;
    Engine::Ref<Piece> titleText, noteText, tokensAmountText, priceText;
    Engine::Ref<CurrencyUIController> currencyUIController;
    Engine::Ref<Engine::SceneObject> tokenPanel, coinsPanel;
    Engine::Ref<IapItemImageSetter> iapItemImageSetter;

    /// The player gets `amount` of that currency. The price of coins is in tokens, and gets their icon.
    void Init(int amount, CurrencyType currencyType);
    void SetTokenImage(std::string_view iapId);
    void OnAwake() override;

    static void Register();
};

}
