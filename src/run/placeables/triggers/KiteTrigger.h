#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/triggers/BaseTrigger.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class KiteTriggerData : public PlaceableProxyData {
public:
    /// Where the flight ends, from the start of the block.
    Engine::Vector3 endPosition{0};
    /// In a sign of the block notation, this stands for the end: so many seconds at the block's speed.
    float flightSeconds = 0;
    float speedIncrease = 0;
    float speedIncreaseDelay = 0;

    void OnLaidOut(float speed) override;
};

/// A kite that carries the character off, and sets them down again. It stays in the world until then.
class KiteTrigger : public BaseTrigger {
public:
    /// The kite as it waits, and what moves it.
    Engine::Ref<Engine::SceneObject> kite;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> kiteSequence;

    void TriggerAction() override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OffsetWorld(Engine::Vector3 offset) override;
    Engine::Vector3 DeSpawnPosition() const override;

    static void Register();

private:
    Engine::Ref<KiteTriggerData> flight;
    Engine::Vector3 endPosition{0}; // in the world
};

}
