#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the shop.
class ShopState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
