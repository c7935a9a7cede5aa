/*
 * Builds the shop's row of offer tickets and fills its view. TryCreate takes a snapshot of which
 * offers exist, CellSize turns it into a height, and SetData shows the matching tickets. Their
 * contents come from the live offer manager, and the two daily tickets are filled again when a new
 * day begins.
 */
#include "economy/partner/offers/ShopDMSpecialOfferCellView.h"

#include "economy/partner/offers/DMOfferPanels.h"
#include "economy/partner/offers/DMOfferView.h"
#include "economy/partner/offers/ShopDMSpecialOfferCellData.h"
#include "economy/shop/cells/CardGrid.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::shared_ptr<ShopDMSpecialOfferCellData> ShopDMSpecialOfferCellData::TryCreate(VqGameStateManager& game) {
    const DMSpecialOfferManager& offers = *game.dmSpecialOfferManager;
    // A daily pack that is used up for today still counts, since the test is CanShow and not
    // CanBuy. A first offer that was bought doesn't.
    if (!offers.CanShowFirstSpeOfferButton() && !offers.CanShowIapSpeOfferButton()) return nullptr;
    auto row = std::make_shared<ShopDMSpecialOfferCellData>();
    row->gameStateManager = &game;
    row->hasFirstOffer = offers.CanShowFirstSpeOfferButton();
    row->hasCoinsPack = offers.CanShowCoinsPack();
    row->hasGemsPack = offers.CanShowGemsPack();
    return row;
}

float ShopDMSpecialOfferCellData::CellSize() const {
    constexpr float TicketHeight = 112, Gap = 12;
    const int tickets = hasFirstOffer + hasCoinsPack + hasGemsPack;
    // Gaps lie only between tickets, so one is taken off: three tickets add 3 * 124 - 12 = 360 to
    // the heading. TryCreate makes no row without a ticket.
    return CardGrid::HeadingHeight + static_cast<float>(tickets) * (TicketHeight + Gap) - Gap;
}

const std::type_info& ShopDMSpecialOfferCellData::CellViewType() const { return typeid(ShopDMSpecialOfferCellView); }

void ShopDMSpecialOfferCellView::SetData(std::shared_ptr<ShopCellData> data) {
    ShopCellView::SetData(std::move(data));
    const auto& row = Data<ShopDMSpecialOfferCellData>();
    VqGameStateManager& game = *row.gameStateManager;
    DMSpecialOfferManager& offers = *game.dmSpecialOfferManager;
    // SetData may run more than once on a view. The exchange yields null only the first time, so
    // the callback is added just once.
    if (!std::exchange(specialOfferManager, &offers))
        offers.actionRefresh.Add(this, &ShopDMSpecialOfferCellView::RefreshSpecialOfferData);
    offers.SetScreenID("Shop");

    specialOfferFirstPanelCell->GetObject().SetActive(row.hasFirstOffer);
    specialOfferAPanelCell->GetObject().SetActive(row.hasCoinsPack);
    specialOfferBPanelCell->GetObject().SetActive(row.hasGemsPack);
    specialOfferFirstPanelCell->Show(game, offers.GetCurrectFirstShopItem(), offers.GetCurrectOriginalPrice());
    RefreshSpecialOfferData();
}

// Runs from SetData and on each new day. Visibility and height stay as they are, because they
// follow the row's snapshot.
void ShopDMSpecialOfferCellView::RefreshSpecialOfferData() {
    VqGameStateManager& game = *Data<ShopDMSpecialOfferCellData>().gameStateManager;
    specialOfferAPanelCell->UpdateCell(std::make_shared<IapDMSpecialOfferAPanelCellData>(game));
    specialOfferBPanelCell->UpdateCell(std::make_shared<IapDMSpecialOfferBPanelCellData>(game));
}

void ShopDMSpecialOfferCellView::WhenDestroyed() {
    // Null if SetData never ran, and then there is no callback to remove.
    if (specialOfferManager)
        specialOfferManager->actionRefresh.Remove(this, &ShopDMSpecialOfferCellView::RefreshSpecialOfferData);
}

void ShopDMSpecialOfferCellView::Register() {
    using This = ShopDMSpecialOfferCellView;
    Class<This, ShopCellView>("ShopDMSpecialOfferCellView")
        .Field("SpecialOfferFirstPanelCell", &This::specialOfferFirstPanelCell)
        .Field("SpecialOfferAPanelCell", &This::specialOfferAPanelCell)
        .Field("SpecialOfferBPanelCell", &This::specialOfferBPanelCell);
}

}
