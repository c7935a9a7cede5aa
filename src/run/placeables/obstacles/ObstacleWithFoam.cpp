/*
 * Shows an obstacle's foam just while the world state is `Flooded`, by listening to a shared event
 * from instantiation until destruction, not merely while it is placed.
 */
#include "run/placeables/obstacles/ObstacleWithFoam.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ObstacleWithFoam::OnInstantiate() {
    CollidableObject::OnInstantiate();
    RunnerEvents::onSupersonicBoardWorldStateChange.Add(this, &ObstacleWithFoam::OnWorldStateChange);
}

void ObstacleWithFoam::WhenDestroyed() {
    // Takes back what `OnInstantiate` added, so that the event doesn't call a destroyed obstacle.
    RunnerEvents::onSupersonicBoardWorldStateChange.Remove(this, &ObstacleWithFoam::OnWorldStateChange);
    CollidableObject::WhenDestroyed();
}

// Each state other than `Flooded` hides the foam.
void ObstacleWithFoam::OnWorldStateChange(SupersonicBoardWorldState state) {
    foamRenderer->GetObject().SetActive(state == SupersonicBoardWorldState::Flooded);
}

void ObstacleWithFoam::Register() {
    Class<ObstacleWithFoam, CollidableObject>("ObstacleWithFoam")
        .Field("foamRenderer", &ObstacleWithFoam::foamRenderer);
}

}
