/*
 * Switches a vehicle's lights and turn indicators and passes updates on to its pass-by sounds.
 * `Init` puts it in a parked state with its lights off; `SetMoving` lights it and starts the
 * updates, which refresh the indicators and sounds. Despawning resets the sounds for the next
 * placement.
 */
#include "run/placeables/obstacles/ObstacleWithLights.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "run/placeables/obstacles/PassByObstacleComponent.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TurningIndicatorComponent::OnUpdate() { TryEnableIndicators(GetTransform().Euler().y); }

void TurningIndicatorComponent::TryEnableIndicators(float angle) {
    // A heading of 30 lights the left lamp and 330 the right. Exactly 0 or 180 lights neither.
    leftIndicator->SetShown(angle > 0 && angle < 180);
    rightIndicator->SetShown(angle > 180 && angle < 360);
}

void ObstacleWithLights::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset, Rotation rotation,
                              Vector3 characterPosition) {
    CollidableObject::Init(controller, data, offset, rotation, characterPosition);
    // A reused vehicle may still have its lights on from its last drive.
    SwitchLights(false, false);
    // Sets the indicators once here, so that they are right even if the vehicle never starts its
    // updates.
    if (turningIndicatorComponent) turningIndicatorComponent->OnUpdate();
}

void ObstacleWithLights::SetMoving(bool firstInQueue) {
    // The rear lights come on for the whole queue and on slow devices too.
    SwitchLights(firstInQueue && !IsLowQualityDevice(), true);
    StartUpdates();
}

void ObstacleWithLights::SwitchLights(bool front, bool rear) {
    static const ValueId EnableBlinking("_EnableBlinking");
    if (rearLights) rearLights->SetShown(rear);
    if (!lights) return;
    lights->SetShown(front);
    // Blinking follows the front lights, so it is set back to 0 when they go off.
    lights->Values().SetInt(EnableBlinking, front ? 1 : 0);
}

void ObstacleWithLights::OnUpdate(float, CharacterPathKinematics* characterPathKinematics) {
    // On a slow device the horn and the pass-by sound are both left out.
    if (passByObstacleComponent && !IsLowQualityDevice()) passByObstacleComponent->OnUpdate(*characterPathKinematics);
    if (turningIndicatorComponent) turningIndicatorComponent->OnUpdate();
}

void ObstacleWithLights::OnDeSpawn(PrefabPoolManager* ppm) {
    if (passByObstacleComponent) passByObstacleComponent->OnDespawn();
    CollidableObject::OnDeSpawn(ppm);
}

void ObstacleWithLights::Register() {
    Class<TurningIndicatorComponent, Component>("TurningIndicatorComponent")
        .Field("leftIndicator", &TurningIndicatorComponent::leftIndicator)
        .Field("rightIndicator", &TurningIndicatorComponent::rightIndicator);
    Class<ObstacleWithLights, CollidableObject>("ObstacleWithLights")
        .Field("lights", &ObstacleWithLights::lights)
        .Field("rearLights", &ObstacleWithLights::rearLights)
        .Field("passByObstacleComponent", &ObstacleWithLights::passByObstacleComponent)
        .Field("turningIndicatorComponent", &ObstacleWithLights::turningIndicatorComponent);
}

}
