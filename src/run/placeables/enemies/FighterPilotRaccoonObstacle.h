#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/enemies/RaccoonObstacle.h"

namespace Brenvik::Velmora {

class FighterPilotRaccoonObstacleData : public PlaceableProxyData {
public:
    /// True where there is no room for it to be flung upwards.
    bool isInCorridor = false;
};

/// The laser ship's enemy. A touch defeats it whatever its health; the laser wears it down.
class FighterPilotRaccoonObstacle : public RaccoonObstacle {
public:
    bool isInCorridor = false;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    /// It is in the air already, and doesn't drop from the sky when its group starts.
    void TriggerStartAction() override {}

    static void Register();

protected:
    bool IsFinalHit(ClearType clearType) const override;
    void OnRegularHit() override { canHit = true; }
    void Defeat(bool withCollision) override;
    void SetMoveWithPlayer(float xSide) override;
};

}
