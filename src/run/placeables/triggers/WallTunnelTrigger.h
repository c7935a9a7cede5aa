#pragma once

#include "run/placeables/triggers/BaseTrigger.h"

namespace Brenvik::Velmora {

/// The hole in a wall. Passing through it counts for a mission.
class WallTunnelTrigger : public BaseTrigger {
public:
    void TriggerAction() override;

    static void Register();
};

}
