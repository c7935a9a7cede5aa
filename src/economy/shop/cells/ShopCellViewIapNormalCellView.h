/*
 * Declares the row that sells packs of tokens: data that hold the packs and the chosen panel, and
 * a view that shows them as cards or a notice.
 */
#pragma once

#include "economy/shop/cells/ShopCell.h"
#include "engine/objects/List.h"

namespace Engine {
class Rectangle;
}

namespace Brenvik::Velmora {

class IapItemController;
class IapShopItemHandler;
class ImageLooper;
class Piece;
class VqGameStateManager;

/// The packs of tokens. What the row shows is decided when it is made, since its height depends on that.
struct IapNormalPanelCellData : ShopCellData {
    using Packs = Engine::List<std::shared_ptr<IapShopItemHandler>>;
    // NoData and NoConnection each have a panel of their own in the view. Nothing leaves just the
    // title and the info line.
    enum class Panel { Offers, NoData, NoConnection, Nothing };
    static constexpr const char* TitleKey = "tokens";
    static constexpr const char* InfoKey = "shop.infotext";

    Engine::Wired<VqGameStateManager> gameStateManager;
    // Must stay declared before panel, and panel before showsInfo, since the constructor works out
    // each from the one before.
    Packs shopItems;
    Panel panel;
    bool showsInfo; // that packs cost real money
    // Set from outside to make the cards hop; the next refresh sets it back.
    bool areToHop = false;

    IapNormalPanelCellData(VqGameStateManager& gameStateManager, Packs shopItems, bool isPaidUser);
    float CellSize() const override;
    const std::type_info& CellViewType() const override;
};

// SetData must come before the first refresh, which reads the row's data.
class ShopCellViewIapNormalCellView : public ShopCellView {
public:
    Engine::Ref<Piece> title, info;
    Engine::Ref<Engine::Rectangle> offersPanel;
    Engine::Ref<IapItemController> itemPrefab;
    Engine::Ref<Engine::SceneObject> noDataPanel, noConnectionPanel;
    Engine::Ref<ImageLooper> noConnectionLooper;

    void SetData(std::shared_ptr<ShopCellData> data) override;
    void RefreshCellView() override;

    static void Register();

private:
    void ShowOffersPanel(const IapNormalPanelCellData& row);

    // Changes only when offers are shown. Under another panel it keeps the cards of the last
    // offers.
    Engine::List<Engine::Ref<IapItemController>> items;
};

}
