#pragma once

#include "economy/shop/cells/ShopCell.h"
#include "engine/interface/controls/RecyclingList.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// Gives the shop's list its rows, and scrolls to one of them.
class ShopScrollViewController : public Engine::Component, private Engine::ListSource {
public:
    using Rows = Engine::List<std::shared_ptr<ShopCellData>>;

    Engine::Ref<Engine::RecyclingList> shopScroller;
    /// One for each class of view. A row without one stays empty.
    Engine::List<Engine::Ref<ShopCellView>> shopCellViewPrefabs;

    void InitScrollViewAndLoadData(Rows rows);
    const Rows& ShopCellDatas() const { return shopCellDatas; }

    // These do nothing when there is no such row.

    /// The cards hop, as the list may be there already.
    void FocusOnTokens();
    void FocusOnDMSpecialOffer();

    static void Register();

private:
    int Count(Engine::RecyclingList&) override { return shopCellDatas.Count(); }
    float Size(Engine::RecyclingList&, int dataIndex) override;
    size_t Key(Engine::RecyclingList&, int dataIndex) override;
    Engine::ListCell& View(Engine::RecyclingList& list, int dataIndex, int cellIndex) override;

    ShopCellView* FindPrefab(const std::type_info& viewType) const;
    template <class T> int IndexOf() const;
    void JumpTo(int index);

    Rows shopCellDatas;
};

}
