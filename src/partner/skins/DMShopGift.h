#pragma once

#include "engine/interface/Button.h"
#include "engine/objects/Component.h"
#include "engine/time/Clock.h"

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
    Engine::DateTime shopGiftTime; // local; after it the gift can be taken
    int secondsShown = -1;
};

}
