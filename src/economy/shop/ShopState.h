#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct ShopStateData {
    bool scroll = false; // to the tokens
    bool showBoxes = false;
};

/// Not built yet: the shop.
class ShopState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
