#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/enemies/RaccoonObstacle.h"

namespace Brenvik::Velmora {

class FlyingRaccoonObstacleData : public PlaceableProxyData {
public:
    /// It casts no shadow then.
    bool inAir = false;
};

/// Hangs under a sail, out of the reach of shockwaves. Once the hero is past, it banks out of the picture.
class FlyingRaccoonObstacle : public RaccoonObstacle {
public:
    bool inAir = false;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    void OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) override;
    bool CanClearWithShockwave() const override { return false; }

    static void Register();

protected:
    void ResetOnInit() override;
    float GetTriggerDistance(float runningSpeed) const override;
    void Trigger() override;

private:
    void BankAway(Engine::Vector3 hero);
    void Bank(float amount);

    float bankingSide = 0; // -1 or 1 once it banks
};

}
