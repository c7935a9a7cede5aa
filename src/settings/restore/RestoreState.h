#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

struct BeUser;

struct RestoreData {
    std::shared_ptr<BeUser> restoredUser, currentUser;
};

/// Not built yet: offers a game that the backend has stored.
class RestoreState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
