#pragma once

#include <memory>

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
class VqGameStateManager;
struct GadgetShopItem;

/// The card of one gadget item. Its button fires `Buy` with the item.
class ShopGadgetUIController : public Engine::Component {
public:
    Engine::Ref<Piece> card;       // the gadget's picture and name
    Engine::Ref<Piece> amountText; // the player's stock
    Engine::Ref<Piece> packSize;   // shows for more than one
    Engine::Ref<Piece> priceText;
    Engine::Ref<GameActionButton> itemButton;

    void Init(VqGameStateManager& stateManager, std::shared_ptr<GadgetShopItem> gadgetItem);
    /// Shows the stock anew, and whether the player can afford more.
    void Refresh();

    static void Register();

private:
    Engine::Wired<VqGameStateManager> gameStateManager;
    std::shared_ptr<GadgetShopItem> item;
};

}
