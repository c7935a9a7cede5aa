/*
 * Carries the placeables of a run from placement to their return to the pool. A placeable enters
 * `farObstacles`, crosses to `nearObstacles` when the player comes within reach, and is despawned
 * from there once it lies far enough behind. Timed, end-of-frame and immediate despawns all end in
 * `DespawnPlaceableObject`, which also takes the placeable out of both waiting queues. Hooks can
 * shorten a list in the middle of a walk, so the loops that update or despawn go by index or drain
 * the list.
 */
#include "run/RunnerController.h"

#include "run/GameTime.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/track/WorldData.h"
#include "run/track/WorldStreamingController.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// The upper one has to be at nearly the same x, at 80% of the lower one's height or above, and
// must not reach 0.2 or more past its far end. On an object at y 0 that is 2 high, it counts from
// y 1.6.
bool StandsOn(const PlaceableObject& upper, const PlaceableObject& lower) {
    constexpr float Tolerance = 0.2f;
    const Vector3 top = upper.GetTransform().Position();
    const Vector3 base = lower.GetTransform().Position();
    return top.z < base.z + Tolerance && std::abs(top.x - base.x) < Tolerance &&
           top.y >= base.y + 0.8f * lower.obstacleSize.y &&
           top.z + upper.obstacleSize.z < base.z + lower.obstacleSize.z + Tolerance;
}

}

void RunnerController::AddPlaceableObjectToTheWorld(PlaceableObject* placeable) {
    farObstacles.Add(placeable);
    placeable->OnPlaced();
}

void RunnerController::AddPlaceableToUpdate(PlaceableObject* placeable) { placeablesForUpdate.Add(placeable); }

void RunnerController::RemovePlaceableFromUpdate(PlaceableObject* placeable) { placeablesForUpdate.Remove(placeable); }

void RunnerController::RemovePlaceableObjectFromTheWorld(PlaceableObject* placeable) {
    // The far list is searched only when the near one didn't hold the placeable, as it moves from
    // one to the other and is never meant to be in both.
    if (!nearObstacles.Remove(placeable)) farObstacles.Remove(placeable);
}

void RunnerController::RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(PlaceableObject* placeable) {
    if (!placeablesToDeleteAtTheEndOfFrame.Contains(placeable)) placeablesToDeleteAtTheEndOfFrame.Add(placeable);
}

void RunnerController::DespawnPlaceableObject(PlaceableObject* placeable, bool removeObjectFromAllCollections) {
    if (removeObjectFromAllCollections) RemovePlaceableObjectFromTheWorld(placeable);
    placeable->Deinit();
    prefabPoolManager->Despawn(placeable);
    // A despawn that still waited would hit its next placement.
    delayedDespawnedObjects.Remove(placeable);
    placeablesToDeleteAtTheEndOfFrame.Remove(placeable);
}

void RunnerController::DespawnAll(PlaceableList& placeables) {
    while (!placeables.empty()) {
        PlaceableObject* placeable = placeables[0];
        placeables.RemoveAt(0);
        if (placeable) DespawnPlaceableObject(placeable, true);
    }
}

void RunnerController::CleanDelayedDespawn() { DespawnAll(delayedDespawnedObjects); }

void RunnerController::MoveObstaclesToNearObstaclesPool() {
    const Vector3 box = collisionController->boxExtents;
    const auto topSpeed = static_cast<float>(worldStreamingController->CurrentWorldData()->playerMaximumSpeed);
    // Adds the largest box extent, the way run in this frame at top speed, and a margin of 1. An
    // extent of 1, a frame of 0.02 s and a speed of 40 give 1 + 0.8 + 1 = 2.8, so a long frame
    // widens the reach.
    const float reach = std::max(1.0f, std::max({box.x, box.y, box.z}) + GameTime::deltaTime * topSpeed + 1);
    const float playerZ = PlayerPosition().z;
    for (int i = 0; i < farObstacles.Count();) {
        if (farObstacles[i]->NearPoolMovePosition().z - playerZ < reach) {
            nearObstacles.Add(farObstacles[i]);
            farObstacles.RemoveAt(i);
        } else {
            ++i;
        }
    }
}

void RunnerController::RemoveObstaclesFromTracking() {
    const float playerZ = PlayerPosition().z;
    WalkFromTheBack(nearObstacles, [&](PlaceableObject& placeable) {
        if (placeable.DeSpawnPosition().z - playerZ < currentDespawnDistance) DespawnPlaceableObject(&placeable, true);
    });
}

void RunnerController::OnUpdatePlaceables() {
    WalkFromTheBack(placeablesForUpdate, [this](PlaceableObject& placeable) {
        if (!crashInProgress || placeable.UpdateOnCrash())
            placeable.OnUpdate(GameTime::deltaTime, characterPathKinematics);
    });
}

void RunnerController::DelayedDespawnOnUpdate() {
    WalkFromTheBack(delayedDespawnedObjects, [this](PlaceableObject& placeable) {
        // With 0.03 s left and frames of 0.02 s, the time falls to 0.01 and then to -0.01, so the
        // placeable goes in the second frame. One whose time is already negative goes at once.
        if (placeable.delayedDespawnTime >= 0) placeable.delayedDespawnTime -= GameTime::deltaTime;
        if (placeable.delayedDespawnTime < 0) DespawnPlaceableObject(&placeable, true);
    });
}

void RunnerController::ProcessPlaceablesToDelete() {
    PlaceableList& queue = placeablesToDeleteAtTheEndOfFrame;
    while (!queue.empty()) {
        PlaceableObject* placeable = queue[queue.Count() - 1];
        queue.RemoveAt(queue.Count() - 1);
        if (placeable) DespawnPlaceableObject(placeable, true);
    }
}

PlaceableObject* RunnerController::GetPlaceableObjectOnObject(const PlaceableObject* hitObject) const {
    for (const PlaceableList* placeables : {&farObstacles, &nearObstacles})
        for (PlaceableObject* placeable : *placeables)
            if (placeable && StandsOn(*placeable, *hitObject)) return placeable;
    return nullptr;
}

}
