#pragma once

#include "monetisation/channel/PartnerContext.h"

namespace Dromel {

/// The phone's service that limits playing time. A call that fails is logged, and throws nothing.
class DromelAntiAddiction : public DromelSingleton<DromelAntiAddiction> {
public:
    /// Whether the allowed time is used up. If the phone fails, its last answer holds.
    bool CallNativeAntiAddiction();
    /// Has the phone ask for the player's identity card. False if that failed.
    bool CallNativeShowIDCardView();

private:
    bool canShowAntiAddictionDialog = false;
};

}
