#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the list of legal pages.
class LegalTermsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
