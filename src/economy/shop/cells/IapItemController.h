#pragma once

#include <memory>

#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class GameActionButton;
class IapItemImageSetter;
class IapShopItemHandler;
class Piece;
class VqGameStateManager;

/// The data of `Buy` for a pack of tokens, whichever class its handler has.
struct TokenPackChoice {
    std::shared_ptr<IapShopItemHandler> handler;
};

/// The card of a pack of tokens.
class IapItemController : public Engine::Component {
public:
    Engine::Ref<Piece> amountText, priceText;
    Engine::Ref<IapItemImageSetter> iapItemImageSetter;
    Engine::Ref<GameActionButton> itemButton;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> hopSequence;

    /// Also tells analytics that the pack was shown.
    void Init(VqGameStateManager& stateManager, const std::shared_ptr<IapShopItemHandler>& handler);
    /// Draws the eye to it.
    void Hop();

    static void Register();
};

}
