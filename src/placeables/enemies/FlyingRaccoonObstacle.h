#pragma once

#include "placeables/data/PlaceableProxyData.h"
#include "placeables/enemies/RaccoonObstacle.h"

namespace Brenvik::Velmora {

class FlyingRaccoonObstacleData : public PlaceableProxyData {
public:
    /// It casts no shadow then.
    bool inAir = false;
};

/// Hangs under a sail, out of the reach of shockwaves.
class FlyingRaccoonObstacle : public RaccoonObstacle {
public:
    bool inAir = false;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    bool CanClearWithShockwave() const override { return false; }

    static void Register();

protected:
    void ResetOnInit() override;
    float GetTriggerDistance(float runningSpeed) const override;
    void Trigger() override;
};

}
