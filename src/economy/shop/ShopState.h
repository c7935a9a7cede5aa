#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct ShopStateData {
    bool scrollToTokens = false;
    bool showBoxesPanel = false;                  // and the special offers
    std::string scorllToDMSpeicalOffer = "false"; // "true" scrolls to the partner edition's offer
};

/// Not built yet: the shop.
class ShopState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
