/*
 * Pairs the data of a special offer's row with the view that shows it; CellViewType joins the two.
 */
#pragma once

#include "economy/shop/cells/ShopCell.h"

namespace Brenvik::Velmora {

class GameActionButton;
class OfferPicture;
class ScreenIapSpecialOfferHandler;
class VqGameStateManager;

struct IapSpecialOfferPanelCellData : ShopCellData {
    Engine::Wired<VqGameStateManager> gameStateManager;
    std::shared_ptr<ScreenIapSpecialOfferHandler> specialOfferHandler;

    float CellSize() const override { return 132; }
    const std::type_info& CellViewType() const override;
    // The default key is the same for all rows of a kind. The handler's address tells several
    // offers apart, and new data for the same handler object keep the same key.
    size_t Key() const override { return std::hash<const void*>()(specialOfferHandler.get()); }
};

/// The ticket of a special offer. It fires `Buy` with its data.
class IapSpecialOfferPanelCellView : public ShopCellView {
public:
    Engine::Ref<OfferPicture> picture;
    Engine::Ref<GameActionButton> buyButton;

    void SetData(std::shared_ptr<ShopCellData> data) override;
    void RefreshCellView() override;

    static void Register();
};

}
