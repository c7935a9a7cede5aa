#pragma once

#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "ui_toolkit/scroll/AbstractCellController.h"
#include "ui_toolkit/scroll/AbstractCellData.h"

namespace Brenvik::Velmora {

class DMOfferView;
class Piece;

/// The ticket of a daily pack. Once the day's limit is reached, the time until midnight takes its button's place.
class DMDailyOfferPanel : public AbstractCellController {
public:
    Engine::Ref<DMOfferView> offer;
    Engine::Ref<Piece> txtPurchaseLimit, txtPurchaseRestore;
    Engine::Ref<Engine::SceneObject> panelPurchaseRestore;
    std::string purchaseLimitFormat = "{0}/{1}";

    void UpdateCell(std::shared_ptr<AbstractCellData> item) override;
    void EachFrame() override;

    /// Also registers the two panels below.
    static void Register();

private:
    void ShowTimeLeft();

    Engine::Wired<DMSpecialOfferManager> specialOfferManager;
    int secondsShown = -1;
};

class IapDMSpecialOfferAPanelCellController : public DMDailyOfferPanel {};
class IapDMSpecialOfferBPanelCellController : public DMDailyOfferPanel {};

/// Which pack a panel shows.
struct DMDailyOfferData {
    VqGameStateManager& gameStateManager;
    const DMSpecialOfferManager::DailyOffer& pack;

    virtual ~DMDailyOfferData() = default;

protected:
    DMDailyOfferData(VqGameStateManager& game, const DMSpecialOfferManager::DailyOffer& pack)
        : gameStateManager(game), pack(pack) {}
};

/// The pack of coins.
struct IapDMSpecialOfferAPanelCellData : CellDataOf<IapDMSpecialOfferAPanelCellController>, DMDailyOfferData {
    explicit IapDMSpecialOfferAPanelCellData(VqGameStateManager& game);
};

/// The pack of gems.
struct IapDMSpecialOfferBPanelCellData : CellDataOf<IapDMSpecialOfferBPanelCellController>, DMDailyOfferData {
    explicit IapDMSpecialOfferBPanelCellData(VqGameStateManager& game);
};

}
