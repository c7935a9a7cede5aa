#pragma once

#include <memory>
#include <typeinfo>

#include "engine/interface/controls/ListCell.h"

namespace Brenvik::Velmora {

/// What one row of the shop shows.
struct ShopCellData {
    virtual ~ShopCellData() = default;
    virtual float CellSize() const = 0; // its height
    /// The class of the view that shows it.
    virtual const std::type_info& CellViewType() const = 0;
    /// What it is known by once the rows have changed. Most kinds have one row.
    virtual size_t Key() const { return CellViewType().hash_code(); }
};

/// The view of a row, which is used again for other rows of its kind. Views fire actions and change nothing themselves.
class ShopCellView : public Engine::ListCell {
public:
    /// Builds its content. Throws for data of another kind of row.
    virtual void SetData(std::shared_ptr<ShopCellData> data) { shopCellData = std::move(data); }
    /// Each frame while it is on the screen.
    virtual void RefreshCellView() {}
    void Refresh() final { RefreshCellView(); }

    /// Also registers the two views below.
    static void Register();

protected:
    template <class T> T& Data() const { return dynamic_cast<T&>(*Engine::Wired(shopCellData.get())); }

private:
    std::shared_ptr<ShopCellData> shopCellData;
};

/// The heading above the special offers.
class IapSpecialOfferHeaderCellView : public ShopCellView {};

struct IapSpecialOfferHeaderCellData : ShopCellData {
    float CellSize() const override { return 26; }
    const std::type_info& CellViewType() const override { return typeid(IapSpecialOfferHeaderCellView); }
};

/// Room at the end of the list, so that a late row can scroll to the top.
class PaddingCellView : public ShopCellView {};

struct PaddingCellData : ShopCellData {
    float CellSize() const override { return 375; }
    const std::type_info& CellViewType() const override { return typeid(PaddingCellView); }
};

}
