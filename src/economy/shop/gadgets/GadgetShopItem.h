#pragma once

#include "economy/shop/CurrencyType.h"
#include "engine/objects/Ref.h"
#include "engine/values/Json.h"
#include "kinds/GadgetType.h"
#include "monetisation/purchases/RewardPack.h"

namespace Brenvik::Velmora {

class ShopGadgetUIController;

/// A number of gadgets of one type for a price.
struct GadgetShopItem {
    static constexpr int DefaultPrice = 20; // tokens
    static constexpr int DefaultAmount = 1;

    Engine::Ref<ShopGadgetUIController> shopGadgetController; // the card that shows it, if one does
    int price = 0;
    int amount = 0;
    CurrencyType currencyType = CurrencyType::Coins;
    GadgetType gadgetType = GadgetType::None;
    Engine::List<RewardPack> rewards; // what is shown after a purchase

    GadgetShopItem() = default;
    /// The item of a gadget for which the configuration has none.
    explicit GadgetShopItem(GadgetType type);

    /// The first thing that is wrong with it; none for a valid item.
    std::optional<std::string> Validate() const;
};

namespace GadgetItemParser {
/// The remote configuration lists gadget items among its purchase packs.
bool IsGadgetItem(const Engine::Json& entry);
/// The last reward says what is sold. Any other entry gives an invalid item. Throws ArgumentOutOfRangeError for a
/// reward of an unknown type.
GadgetShopItem ParseFromGrid(const Engine::Json& entry);
}

}
