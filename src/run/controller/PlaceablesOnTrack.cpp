/*
 * Moves placeables through the lists that say how they are handled: far ones wait, near ones are
 * checked for having been passed, and others are updated or queued for a later despawn. Player
 * position, top speed, crash state and pool are read from the runner. Only the near list is
 * checked for what lies behind, so `MoveObstaclesToNearObstaclesPool` has to run before
 * `RemoveObstaclesFromTracking` for a passed placeable to be found.
 */
#include "run/controller/PlaceablesOnTrack.h"

#include "animation/GameTime.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

bool StandsOn(const PlaceableObject& upper, const PlaceableObject& lower) {
    constexpr float Tolerance = 0.2f;
    const Vector3 top = upper.GetTransform().Position();
    const Vector3 base = lower.GetTransform().Position();
    return top.z < base.z + Tolerance && std::abs(top.x - base.x) < Tolerance &&
           top.y >= base.y + 0.8f * lower.obstacleSize.y &&
           top.z + upper.obstacleSize.z < base.z + lower.obstacleSize.z + Tolerance;
}

}

void PlaceablesOnTrack::AddPlaceableObjectToTheWorld(PlaceableObject* placeable) {
    farObstacles.Add(placeable);
    // The hook runs last, so that it finds the placeable already in the far list.
    placeable->OnPlaced();
}

void PlaceablesOnTrack::RemovePlaceableObjectFromTheWorld(PlaceableObject* placeable) {
    if (!nearObstacles.Remove(placeable)) farObstacles.Remove(placeable);
}

// Until `ProcessPlaceablesToDelete` runs, the placeable stays in its far or near list. Asking
// twice in a frame queues it once.
void PlaceablesOnTrack::RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(PlaceableObject* placeable) {
    if (!placeablesToDeleteAtTheEndOfFrame.Contains(placeable)) placeablesToDeleteAtTheEndOfFrame.Add(placeable);
}

// Without `removeObjectFromAllCollections` the caller has to take the placeable out of the far or
// near list itself. `Deinit` comes before the pool gets the object back, and both queues forget it
// either way.
void PlaceablesOnTrack::DespawnPlaceableObject(PlaceableObject* placeable, bool removeObjectFromAllCollections) {
    if (removeObjectFromAllCollections) RemovePlaceableObjectFromTheWorld(placeable);
    placeable->Deinit();
    run.prefabPoolManager->Despawn(placeable);
    // A despawn that still waited would hit its next placement.
    delayedDespawnedObjects.Remove(placeable);
    placeablesToDeleteAtTheEndOfFrame.Remove(placeable);
}

void PlaceablesOnTrack::Despawn(PlaceableList& placeables) {
    while (!placeables.empty()) {
        PlaceableObject* placeable = placeables[0];
        // Taking the entry out first makes the list shorter in each round, even for an empty
        // entry, so the loop ends. Starting again at the front allows for hooks that despawn
        // others.
        placeables.RemoveAt(0);
        if (placeable) DespawnPlaceableObject(placeable, true);
    }
}

void PlaceablesOnTrack::DespawnAll() {
    Despawn(farObstacles);
    Despawn(nearObstacles);
    placeablesToDeleteAtTheEndOfFrame.Clear();
}

void PlaceablesOnTrack::MoveObstaclesToNearObstaclesPool() {
    const Vector3 box = run.collisionController->boxExtents;
    const auto topSpeed = static_cast<float>(run.worldStreamingController->CurrentWorldData()->playerMaximumSpeed);
    const float reach = std::max(1.0f, std::max({box.x, box.y, box.z}) + GameTime::deltaTime * topSpeed + 1);
    const float playerZ = run.PlayerPosition().z;
    for (int i = 0; i < farObstacles.Count();) {
        if (farObstacles[i]->NearPoolMovePosition().z - playerZ < reach) {
            nearObstacles.Add(farObstacles[i]);
            // The index stays, because another entry now has this place and would be skipped.
            farObstacles.RemoveAt(i);
        } else {
            ++i;
        }
    }
}

void PlaceablesOnTrack::RemoveObstaclesFromTracking() {
    const float playerZ = run.PlayerPosition().z;
    WalkFromTheBack(nearObstacles, [&](PlaceableObject& placeable) {
        // With a distance of -20 and the player at z 100, a placeable at z 79 goes and one at z 80
        // stays.
        if (placeable.DeSpawnPosition().z - playerZ < currentDespawnDistance) DespawnPlaceableObject(&placeable, true);
    });
}

void PlaceablesOnTrack::OnUpdatePlaceables() {
    WalkFromTheBack(placeablesForUpdate, [this](PlaceableObject& placeable) {
        if (!run.crashInProgress || placeable.UpdateOnCrash())
            placeable.OnUpdate(GameTime::deltaTime, run.characterPathKinematics);
    });
}

void PlaceablesOnTrack::DelayedDespawnOnUpdate() {
    WalkFromTheBack(delayedDespawnedObjects, [this](PlaceableObject& placeable) {
        if (placeable.delayedDespawnTime >= 0) placeable.delayedDespawnTime -= GameTime::deltaTime;
        if (placeable.delayedDespawnTime < 0) DespawnPlaceableObject(&placeable, true);
    });
}

void PlaceablesOnTrack::ProcessPlaceablesToDelete() {
    PlaceableList& queue = placeablesToDeleteAtTheEndOfFrame;
    // Whatever a hook queues during these despawns is handled in the same call, as the loop runs
    // until the queue is empty.
    while (!queue.empty()) {
        PlaceableObject* placeable = queue[queue.Count() - 1];
        queue.RemoveAt(queue.Count() - 1);
        if (placeable) DespawnPlaceableObject(placeable, true);
    }
}

PlaceableObject* PlaceablesOnTrack::GetPlaceableObjectOnObject(const PlaceableObject* hitObject) const {
    // The far list comes first, so its match wins over one in the near list.
    for (const PlaceableList* placeables : {&farObstacles, &nearObstacles})
        for (PlaceableObject* placeable : *placeables)
            if (placeable && StandsOn(*placeable, *hitObject)) return placeable;
    return nullptr;
}

void PlaceablesOnTrack::OffsetWorld(Vector3 offset) {
    // The other lists are left out because their placeables may be in these two as well and would
    // be shifted twice. Children are skipped for the same reason: they move along with their
    // parent.
    for (const PlaceableList* placeables : {&farObstacles, &nearObstacles})
        for (PlaceableObject* placeable : *placeables)
            if (placeable && !placeable->IsChild()) placeable->OffsetWorld(offset);
}

}
