#pragma once

#include "economy/shop/cells/ShopCell.h"

namespace Brenvik::Velmora {

class DMDailyOfferPanel;
class DMOfferView;
class DMSpecialOfferManager;

/// A ticket for each of the partner edition's offers, below a heading.
class ShopDMSpecialOfferCellView : public ShopCellView {
public:
    Engine::Ref<DMOfferView> specialOfferFirstPanelCell;
    Engine::Ref<DMDailyOfferPanel> specialOfferAPanelCell, specialOfferBPanelCell;

    void SetData(std::shared_ptr<ShopCellData> data) override;
    void WhenDestroyed() override;

    static void Register();

private:
    void RefreshSpecialOfferData();

    Engine::Ref<DMSpecialOfferManager> specialOfferManager; // set once it is listened to
};

}
