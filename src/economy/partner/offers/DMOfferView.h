#pragma once

#include <memory>

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class GameActionButton;
class IapShopItemHandler;
class Piece;
class VqGameStateManager;

/// What a pack holds, what it costs and the button that buys it. Every dialog and panel of an offer has one.
class DMOfferView : public Engine::Component {
public:
    // An amount is shown when the pack has that currency. Any of them may be missing, and so may the plus signs
    // behind the tokens and behind the gems.
    Engine::Ref<Piece> txtTokens, txtGems, txtCoins;
    Engine::Ref<Engine::SceneObject> goAdd1, goAdd2;
    Engine::Ref<Piece> txtPrice, txtOriginalPrice;
    Engine::Ref<GameActionButton> buyButton;
    std::string amountFormat = "+{0}", priceFormat = "{0}", originalPriceFormat = "{0}";

    /// Without a pack it shows nothing, and its button fires `Buy` for none.
    void Show(VqGameStateManager& game, const std::shared_ptr<IapShopItemHandler>& pack, int originalPrice);

    static void Register();
};

}
