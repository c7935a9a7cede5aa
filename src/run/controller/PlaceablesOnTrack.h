#pragma once

#include "engine/maths/Vectors.h"
#include "run/controller/PlaceableList.h"

namespace Brenvik::Velmora {

class RunnerController;

/// The placeables on the track. One enters the far list when it is placed, moves to the near list when the player comes
/// close, and leaves that once it lies behind. Independently of that it may be in the other three.
class PlaceablesOnTrack {
public:
    PlaceableList farObstacles{250};
    PlaceableList nearObstacles{100};
    PlaceableList placeablesForUpdate{250};
    PlaceableList delayedDespawnedObjects{250};
    PlaceableList placeablesToDeleteAtTheEndOfFrame{250};
    float currentDespawnDistance = 0; // from the player along z: negative is behind

    explicit PlaceablesOnTrack(RunnerController& runner) : run(runner) {}

    void AddPlaceableObjectToTheWorld(PlaceableObject* placeable);
    void AddPlaceableToUpdate(PlaceableObject* placeable) { placeablesForUpdate.Add(placeable); }
    void RemovePlaceableFromUpdate(PlaceableObject* placeable) { placeablesForUpdate.Remove(placeable); }
    void RemovePlaceableObjectFromTheWorld(PlaceableObject* placeable);
    void RemovePlaceableObjectFromTheWorldAndDespawnAtTheEndOfFrame(PlaceableObject* placeable);
    void DespawnPlaceableObject(PlaceableObject* placeable, bool removeObjectFromAllCollections);
    void DespawnAll();
    /// The first placeable that stands on top of the object, or none.
    PlaceableObject* GetPlaceableObjectOnObject(const PlaceableObject* hitObject) const;

    // The steps of a frame, in their order.
    void MoveObstaclesToNearObstaclesPool();
    void RemoveObstaclesFromTracking();
    void OnUpdatePlaceables();
    void DelayedDespawnOnUpdate();
    /// Despawns what was to go at the end of the frame.
    void ProcessPlaceablesToDelete();

    void CleanDelayedDespawn() { Despawn(delayedDespawnedObjects); }
    void OffsetWorld(Engine::Vector3 offset);

private:
    void Despawn(PlaceableList& placeables);

    RunnerController& run;
};

}
