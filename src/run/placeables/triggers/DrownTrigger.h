#pragma once

#include "core/helpers/CountdownTimer.h"
#include "run/placeables/triggers/BaseTrigger.h"

namespace Brenvik::Velmora {

/// Water that the character falls into, unless the bridge shows that a superpower lays over it.
class DrownTrigger : public BaseTrigger {
public:
    /// Without one it always drowns.
    Engine::Ref<Engine::SceneObject> holographicBridge;

    void TriggerAction() override;

    void OnInstantiate() override;
    void OnPlaced() override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;

    static void Register();

private:
    void OnSuperpower(bool start);
    void SetActiveHolographicBridge();

    CountdownTimer countdownTimer{Engine::Callback<>(this, &DrownTrigger::SetActiveHolographicBridge)};
};

}
