/*
 * Pairs the gadget row's data, which carry the items for sale, with the view that turns them into
 * cards.
 */
#pragma once

#include "economy/shop/cells/ShopCell.h"
#include "economy/shop/gadgets/GadgetShopManager.h"

namespace Brenvik::Velmora {

class Piece;
class ShopGadgetUIController;
class VqGameStateManager;

struct ShopGadgetPanelCellData : ShopCellData {
    static constexpr const char* TitleKey = "gadgets.title";

    Engine::Wired<VqGameStateManager> gameStateManager;
    // The pointers share ownership, so an item held here outlives its removal from the manager's
    // list when a fresh configuration arrives.
    GadgetShopManager::Items gadgetItems;

    float CellSize() const override;
    const std::type_info& CellViewType() const override;
};

/// A card for each gadget item.
class ShopCellViewGadgetsCellView : public ShopCellView {
public:
    Engine::Ref<Piece> title;
    Engine::Ref<Engine::Transform> offersPanel;
    Engine::Ref<ShopGadgetUIController> itemPrefab;

    void SetData(std::shared_ptr<ShopCellData> data) override;

    static void Register();

private:
    // Kept from one SetData to the next, so that Fit can adjust the cards to the new count.
    Engine::List<Engine::Ref<ShopGadgetUIController>> items;
};

}
