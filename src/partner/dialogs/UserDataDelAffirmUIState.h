#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: asks before the account is deleted.
class UserDataDelAffirmUIState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
