#pragma once

#include "run/placeables/triggers/BaseTrigger.h"

namespace Brenvik::Velmora {

class TriggeredObstacle;

/// Fires the triggered obstacle that it was spawned with. On its own it does nothing.
class Trigger : public BaseTrigger {
public:
    Engine::Ref<TriggeredObstacle> triggerParent;

    void TriggerAction() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;

    static void Register();
};

}
