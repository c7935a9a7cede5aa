/*
 * Flies a projectile along a straight line and clears obstacles where it passes. Placing it sets
 * the start, `Fire` sets the way and the time and begins the updates, and `OnUpdate` moves it
 * until its progress reaches 1. It is hidden from its spawn until it is fired, and again after the
 * flight.
 */
#include "run/placeables/enemies/CollidableProjectile.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/controller/Clearing.h"
#include "run/controller/RunnerController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CollidableProjectile::OnSpawn(PrefabPoolManager* ppm) {
    CollidableObject::OnSpawn(ppm);
    GetObject().SetActive(false);
}

void CollidableProjectile::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    startPosition = GetTransform().Position() + Up * 0.5f;
}

void CollidableProjectile::OnDeSpawn(PrefabPoolManager* ppm) {
    // Dropped so that a pooled copy doesn't keep pointing to its last thrower.
    thrower = nullptr;
    CollidableObject::OnDeSpawn(ppm);
}

void CollidableProjectile::Fire(Vector3 direction, float distance, float speed) {
    way = direction * distance;
    // A distance of 30 at speed 60 takes 0.5 seconds. Without speed the time is 0, and the first
    // update goes straight to the end.
    flightSeconds = speed > 0 ? distance / speed : 0;
    projectileMovementPercentage = 0;
    GetObject().SetActive(true);
    StartUpdates();
}

void CollidableProjectile::OnUpdate(float deltaTime, CharacterPathKinematics*) {
    float& progress = projectileMovementPercentage;
    // Tested before moving, so the end position still gets one update of its own, with its
    // clearing.
    if (progress >= 1) {
        StopUpdates();
        GetObject().SetActive(false);
        return;
    }
    progress = flightSeconds > 0 ? Clamp01(progress + deltaTime / flightSeconds) : 1;
    // The curve turns the share of time into a share of the way. The clamp keeps it between start
    // and end even if the curve overshoots.
    const Vector3 position = startPosition + way * Clamp01(projectileCurve->Evaluate(progress));
    GetTransform().SetPosition(position);
    if (rotatableTransform) {
        // The speed is in degrees per second, scaled by the curve, and each turn adds to the last.
        const float degrees = rotationSpeed * deltaTime * rotationCurve->Evaluate(progress);
        rotatableTransform->SetLocalRotation(rotatableTransform->LocalRotation() * AngleAxis(degrees, Forward));
    }
    runnerController->clearing->ClearObstaclesByScientistProjectile(position);
}

void CollidableProjectile::OffsetWorld(Vector3 offset) {
    CollidableObject::OffsetWorld(offset);
    // Only the start shifts: `way` is a difference between two points and stays the same.
    startPosition += offset;
}

void CollidableProjectile::Register() {
    Class<CollidableProjectile, CollidableObject>("CollidableProjectile")
        .Field("projectileCurve", &CollidableProjectile::projectileCurve)
        .Field("rotationCurve", &CollidableProjectile::rotationCurve)
        .Field("rotatableTransform", &CollidableProjectile::rotatableTransform)
        .Field("rotationSpeed", &CollidableProjectile::rotationSpeed);
}

}
