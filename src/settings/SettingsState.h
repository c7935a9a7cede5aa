#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the settings.
class SettingsState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
