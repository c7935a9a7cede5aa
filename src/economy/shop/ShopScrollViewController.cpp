#include "economy/shop/ShopScrollViewController.h"

#include "economy/partner/offers/ShopDMSpecialOfferCellData.h"
#include "economy/partner/skins/ShopDMSkinPaetCellData.h"
#include "economy/shop/cells/ShopCellViewIapNormalCellView.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ShopScrollViewController::InitScrollViewAndLoadData(Rows rows) {
    shopCellDatas = std::move(rows);
    shopScroller->SetSource(this);
    shopScroller->ReloadInPlace();
}

float ShopScrollViewController::Size(RecyclingList&, int dataIndex) {
    return shopCellDatas[static_cast<size_t>(dataIndex)]->CellSize();
}

size_t ShopScrollViewController::Key(RecyclingList&, int dataIndex) {
    return shopCellDatas[static_cast<size_t>(dataIndex)]->Key();
}

ListCell& ShopScrollViewController::View(RecyclingList& list, int dataIndex, int) {
    const std::shared_ptr<ShopCellData>& row = shopCellDatas[static_cast<size_t>(dataIndex)];
    Ref<ShopCellView> prefab = FindPrefab(row->CellViewType());
    if (!prefab) prefab = FindPrefab(typeid(PaddingCellView));
    auto& view = static_cast<ShopCellView&>(list.GetView(*prefab));
    view.SetData(row);
    return view;
}

ShopCellView* ShopScrollViewController::FindPrefab(const std::type_info& viewType) const {
    for (ShopCellView* prefab : shopCellViewPrefabs)
        if (typeid(*prefab) == viewType) return prefab;
    return nullptr;
}

/// -1 when there is no row of that class.
template <class T> int ShopScrollViewController::IndexOf() const {
    for (size_t i = 0; i < shopCellDatas.size(); ++i)
        if (dynamic_cast<const T*>(shopCellDatas[i].get())) return static_cast<int>(i);
    return -1;
}

void ShopScrollViewController::FocusOnTokens() {
    const int index = IndexOf<IapNormalPanelCellData>();
    if (index < 0) return;
    dynamic_cast<IapNormalPanelCellData&>(*shopCellDatas[static_cast<size_t>(index)]).areToHop = true;
    JumpTo(index);
}

void ShopScrollViewController::FocusOnDMSpecialOffer() {
    const int index = IndexOf<ShopDMSpecialOfferCellData>();
    if (index < 0) return;
    if (IndexOf<PaddingCellData>() < 0) shopCellDatas.push_back(std::make_shared<PaddingCellData>());
    shopScroller->Reload();
    JumpTo(index);
}

void ShopScrollViewController::JumpTo(int index) {
    constexpr float Seconds = 0.5f;
    shopScroller->JumpTo(index, 0, 0, true, RecyclingList::Ease::InSine, Seconds);
}

void ShopScrollViewController::Register() {
    using This = ShopScrollViewController;
    Class<This, Component>("ShopScrollViewController")
        .Field("ShopScroller", &This::shopScroller)
        .Field("ShopCellViewPrefabs", &This::shopCellViewPrefabs);
}

}
