/*
 * Shows the packs of tokens or a notice in their place. The constructor of the data picks the
 * panel and decides on the info line, and CellSize turns both into a height. SetData then switches
 * the chosen panel on and, for offers, lays out the cards. RefreshCellView drives the looper of
 * the connection notice and lets the cards hop on request.
 */
#include "economy/shop/cells/ShopCellViewIapNormalCellView.h"

#include "core/localisation/L10n.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "economy/shop/cells/CardGrid.h"
#include "economy/shop/cells/IapItemController.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "monetisation/channel/ChannelInfo.h"
#include "screens/kit/Piece.h"
#include "screens/widgets/ImageLooper.h"

namespace Brenvik::Velmora {

namespace {

using PacksPanel = IapNormalPanelCellData::Panel;

PacksPanel ChoosePacksPanel(bool hasPacks) {
    // The connection is checked first: offline, even packs that are already there give way to the
    // notice, and without packs there is no panel at all.
    if (!AppPlugin::IsNetworkAvailable()) return hasPacks ? PacksPanel::NoConnection : PacksPanel::Nothing;
    const bool sellsNothing = BuildStore::Group() == StoreGroup::Zavavo || BuildStore::Group() == StoreGroup::Dodirire;
    // For these two store groups an empty list is normal, so they get the empty offers panel and
    // not the notice about missing data.
    return hasPacks || sellsNothing ? PacksPanel::Offers : PacksPanel::NoData;
}

bool StoreShowsPacksInfo() {
    return BuildStore::Group() != StoreGroup::GlobalHuawei && BuildStore::Group() != StoreGroup::AppStore &&
           Dromel::ChannelInfo::Instance().mChannel != Dromel::MC::M_xiaomi;
}

// Used both for the row's height and for the top of the cards, so the two can't drift apart when
// the info line adds its 24.
float HeightAbovePacks(const IapNormalPanelCellData& row) {
    constexpr float InfoHeight = 24;
    return CardGrid::HeadingHeight + (row.showsInfo ? InfoHeight : 0);
}

}

// Relies on the order in which the members are declared: the packs are moved into shopItems, panel
// is chosen from shopItems and showsInfo is worked out from panel. The check must use the member,
// as the parameter has been moved from. With Nothing the info shows even to a paid user, and with
// the two notices it never does.
IapNormalPanelCellData::IapNormalPanelCellData(VqGameStateManager& states, Packs packs, bool isPaidUser)
    : gameStateManager(&states), shopItems(std::move(packs)), panel(ChoosePacksPanel(!shopItems.empty())),
      showsInfo(panel == Panel::Nothing || (panel == Panel::Offers && !isPaidUser && StoreShowsPacksInfo())) {}

float IapNormalPanelCellData::CellSize() const {
    constexpr float PackHeight = 196, NoticeHeight = 104;
    if (panel == Panel::Offers) return HeightAbovePacks(*this) + CardGrid::Height(shopItems.Count(), PackHeight);
    // Both notices have the same height. Nothing adds none, and as it always shows the info, its
    // row is HeadingHeight + 24 high.
    return HeightAbovePacks(*this) + (panel == Panel::Nothing ? 0 : NoticeHeight);
}

const std::type_info& IapNormalPanelCellData::CellViewType() const { return typeid(ShopCellViewIapNormalCellView); }

void ShopCellViewIapNormalCellView::SetData(std::shared_ptr<ShopCellData> data) {
    ShopCellView::SetData(std::move(data));
    const auto& row = Data<IapNormalPanelCellData>();
    title->SetText(L10n::GetText(row.TitleKey));
    info->SetText(L10n::GetText(row.InfoKey));
    info->GetObject().SetActive(row.showsInfo);

    // Each panel is switched on or off explicitly, because a view that is used again may still
    // show the panel of its earlier row.
    noDataPanel->SetActive(row.panel == PacksPanel::NoData);
    noConnectionPanel->SetActive(row.panel == PacksPanel::NoConnection);
    noConnectionLooper->Enable(row.panel == PacksPanel::NoConnection);
    offersPanel->GetObject().SetActive(row.panel == PacksPanel::Offers);
    if (row.panel == PacksPanel::Offers) ShowOffersPanel(row);
}

void ShopCellViewIapNormalCellView::ShowOffersPanel(const IapNormalPanelCellData& row) {
    // Starts the cards below the heading, and below the info line too if that shows.
    offersPanel->SetOffsetMax({0, -HeightAbovePacks(row)});
    CardGrid::Fit(items, row.shopItems.Count(), *itemPrefab, *offersPanel);
    for (size_t i = 0; i < items.size(); ++i) items[i]->Init(*row.gameStateManager, row.shopItems[i]);
}

void ShopCellViewIapNormalCellView::RefreshCellView() {
    noConnectionLooper->OnUpdate();
    // Reading the request also clears it, so the cards hop once and not in each frame. As it lies
    // in the data, it waits there until the row is refreshed.
    if (!std::exchange(Data<IapNormalPanelCellData>().areToHop, false)) return;
    for (const auto& item : items) item->Hop();
}

void ShopCellViewIapNormalCellView::Register() {
    using This = ShopCellViewIapNormalCellView;
    Engine::Class<This, ShopCellView>("ShopCellViewIapNormalCellView")
        .Field("Title", &This::title)
        .Field("Info", &This::info)
        .Field("OffersPanel", &This::offersPanel)
        .Field("ItemPrefab", &This::itemPrefab)
        .Field("NoDataPanel", &This::noDataPanel)
        .Field("NoConnectionPanel", &This::noConnectionPanel)
        .Field("NoConnectionLooper", &This::noConnectionLooper);
}

}
