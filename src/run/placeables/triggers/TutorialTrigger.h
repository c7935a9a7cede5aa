#pragma once

#include "run/placeables/triggers/BaseTrigger.h"

namespace Brenvik::Velmora {

/// Where a step of the run's tutorial stops and waits for the player.
class TutorialTrigger : public BaseTrigger {
public:
    void TriggerAction() override;

    static void Register();
};

}
