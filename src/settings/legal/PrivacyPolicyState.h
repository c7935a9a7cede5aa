#pragma once

#include "screens/states/UnbuiltState.h"

namespace Brenvik::Velmora {

/// Not built yet: the privacy policy.
class PrivacyPolicyState : public UnbuiltState {
public:
    using UnbuiltState::UnbuiltState;
};

}
