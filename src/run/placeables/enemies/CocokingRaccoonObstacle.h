#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/enemies/BigRaccoonObstacle.h"

namespace Brenvik::Velmora {

class CocokingSkinnedAddOnController;

class CocokingData : public PlaceableProxyData {
public:
    float throwDistance = 50;
    /// It claims the piles with this index that were placed before it.
    int cocokingIndex = 0;
    float pushBackDistance = 14;
    float pushBackSpeed = 60;
    float bouncebackDistance = 27;
    float bouncebackSpeed = 60;
};

/// The Pot King: a big raccoon who throws up what he juggles. It comes down as the `FallingCocoPileObstacle`s before
/// him, which go when he does.
class CocokingRaccoonObstacle : public BigRaccoonObstacle {
public:
    float throwDistance = 50;
    int cocokingIndex = 0;

    void Init(RunnerController* controller, PlaceableProxyData* data, Engine::Vector3 offset, Engine::Rotation rotation,
              Engine::Vector3 characterPosition) override;
    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;
    void OffsetWorld(Engine::Vector3 offset) override;

    static void Register();

protected:
    float GetTriggerDistance(float) const override { return throwDistance; }
    void Trigger() override;
    void OnRegularHit() override;
    void OnFinalHit(ClearType clearType) override;
    void OnExplode(Engine::Vector3 clearPosition) override;

private:
    void ShowCoconuts(bool show);

    Engine::Ref<CocokingSkinnedAddOnController> addOn; // none if he wears something else
    float initialPositionZ = 0;
};

}
