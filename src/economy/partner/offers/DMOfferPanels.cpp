#include "economy/partner/offers/DMOfferPanels.h"

#include "economy/partner/offers/DMOfferView.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

IapDMSpecialOfferAPanelCellData::IapDMSpecialOfferAPanelCellData(VqGameStateManager& game)
    : DMDailyOfferData(game, game.dmSpecialOfferManager->coins) {}

IapDMSpecialOfferBPanelCellData::IapDMSpecialOfferBPanelCellData(VqGameStateManager& game)
    : DMDailyOfferData(game, game.dmSpecialOfferManager->gems) {}

void DMDailyOfferPanel::UpdateCell(std::shared_ptr<AbstractCellData> item) {
    AbstractCellController::UpdateCell(std::move(item));
    const auto& shown = dynamic_cast<const DMDailyOfferData&>(*data);
    const auto& pack = shown.pack;
    specialOfferManager = shown.gameStateManager.dmSpecialOfferManager;
    offer->Show(shown.gameStateManager, pack.shopItem, pack.originalPrice);
    txtPurchaseLimit->SetText(Format(purchaseLimitFormat, pack.numberOfPurchase, pack.maxNumberOfPurchase));
    offer->buyButton->GetObject().SetActive(pack.CanBuy());
    panelPurchaseRestore->SetActive(!pack.CanBuy());
    ShowTimeLeft();
}

void DMDailyOfferPanel::EachFrame() {
    if (data && panelPurchaseRestore->ActiveSelf()) ShowTimeLeft();
}

void DMDailyOfferPanel::ShowTimeLeft() {
    const TimeSpan left = specialOfferManager->TimeUntilNextUnlock();
    const int seconds = ToInt(left.TotalSeconds());
    if (std::exchange(secondsShown, seconds) == seconds) return;
    txtPurchaseRestore->SetText(Format("{0:D2}:{1:D2}:{2:D2}", left.Hours(), left.Minutes(), left.Seconds()));
}

void DMDailyOfferPanel::Register() {
    using This = DMDailyOfferPanel;
    Class<This, AbstractCellController>("DMDailyOfferPanel")
        .Field("Offer", &This::offer)
        .Field("txt_PurchaseLimit", &This::txtPurchaseLimit)
        .Field("txt_PurchaseRestore", &This::txtPurchaseRestore)
        .Field("PanelPurchaseRestore", &This::panelPurchaseRestore)
        .Field("PurchaseLimitFormat", &This::purchaseLimitFormat);
    Class<IapDMSpecialOfferAPanelCellController, This>("IapDMSpecialOfferAPanelCellController");
    Class<IapDMSpecialOfferBPanelCellController, This>("IapDMSpecialOfferBPanelCellController");
}

}
