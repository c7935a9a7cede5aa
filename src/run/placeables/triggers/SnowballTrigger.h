#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/triggers/BaseTrigger.h"

namespace Engine {
class MeshRenderer;
}

namespace Brenvik::Velmora {

class SnowballTriggerData : public PlaceableProxyData {
public:
    /// In seconds.
    float snowballDuration = 0;
};

/// A heap of snow that the character charges into, and leaves as a snowball. The charge lasts until the heap is
/// entered or despawned, so its box has to span the road.
class SnowballTrigger : public BaseTrigger {
public:
    /// The part of the heap that the character takes along.
    Engine::Ref<Engine::MeshRenderer> middleSnowpile;
    float chargingFOV = 0;
    float chargingSpeedIncrease = 0;

    void TriggerAction() override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    void OnDeSpawn(PrefabPoolManager* ppm) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    void OnCustomTriggerEnter(CollidableObject* col) override;

    static void Register();

private:
    float snowballDuration = 0;
    bool charging = false;
};

}
