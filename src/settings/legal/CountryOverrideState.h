#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: lets the player choose a country.
class CountryOverrideState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
