/*
 * Gives a raccoon its in-air flag from the placed data, drops its shadow while that flag is set,
 * and answers its trigger with one of two animations by level. ResetOnInit reads the flag that
 * ApplyPlaceableProxyData stores, so the data must be applied before the reset.
 */
#include "placeables/enemies/FlyingRaccoonObstacle.h"

#include "engine/registry/Class.h"
#include "setpieces/raccoons/RaccoonCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FlyingRaccoonObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    RaccoonObstacle::ApplyPlaceableProxyData(data, offset);
    // Data of another type leaves the flag as it was.
    if (const auto* own = dynamic_cast<const FlyingRaccoonObstacleData*>(data)) inAir = own->inAir;
}

const Type& FlyingRaccoonObstacle::CorrespondingType() const { return *FindType(typeid(FlyingRaccoonObstacleData)); }

void FlyingRaccoonObstacle::ResetOnInit() {
    RaccoonObstacle::ResetOnInit();
    model->TryEnableShadow(!inAir);
}

float FlyingRaccoonObstacle::GetTriggerDistance(float runningSpeed) const {
    constexpr float Level1TriggerDistance = 1.5f, Level2TriggerDistance = 1.8f; // in seconds of running
    // At a speed of 10, the first value gives a distance of 15 and the second 18.
    return runningSpeed * ByLevel(Level1TriggerDistance, Level2TriggerDistance);
}

void FlyingRaccoonObstacle::Trigger() {
    // Set before the health check, so a raccoon without health counts as triggered too, but plays
    // nothing.
    triggered = true;
    if (currentHealth < 1) return;
    if (currentLevel == RaccoonLevel::Level1)
        model->PlayAlert();
    else
        model->PlayRecover();
}

void FlyingRaccoonObstacle::Register() {
    Class<FlyingRaccoonObstacleData, PlaceableProxyData>("FlyingRaccoonObstacleData")
        .Field("inAir", &FlyingRaccoonObstacleData::inAir);
    Class<FlyingRaccoonObstacle, RaccoonObstacle>("FlyingRaccoonObstacle")
        .Field("inAir", &FlyingRaccoonObstacle::inAir);
}

}
