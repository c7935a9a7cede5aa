#pragma once

#include "core/util/Wait.h"
#include "engine/interface/Button.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class Piece;
class VqGameStateManager;

/// The skin shop's ticket that gives chips for nothing, and then locks for some hours.
class DMShopGift : public Engine::Component {
public:
    static constexpr const char* ShopGiftFinishTimeKey = "ShopGiftFinishTimeKey";

    Engine::Ref<Engine::Button> btnShopGift;
    Engine::Ref<Piece> amountText, shopGiftTimer; // the timer takes the button's place

    /// Hides the ticket if the configuration has no gift.
    void InitShopGift(VqGameStateManager& game);
    void RefreshShopGiftTime();
    void WhenCreated() override;

    static void Register();

private:
    void ClickShopGift();

    Engine::Wired<VqGameStateManager> gameStateManager;
    Wait gift; // on the local clock
    int secondsShown = -1;
};

}
