/*
 * Starts and ends a grind as the character passes the rail's boxes, and limits lane changes
 * meanwhile. ApplyPlaceableProxyData decides for each placement whether this rail may begin the
 * grind, and whether leaving a box ends it. Beginning sets the input filter and raises
 * onGrindStart; EndGrind clears the filter and raises onGrindEnd. A side box ends the grind
 * whatever the placement says.
 */
#include "run/placeables/ramps/SewerGrindRampObstacle.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SewerGrindRampObstacle::OnInstantiate() {
    mainBoxes.SaveColliderData();
    sideBoxes.SaveColliderData();
    CollidableObject::OnInstantiate();
}

void SewerGrindRampObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    CollidableObject::ApplyPlaceableProxyData(data, offset);
    // Data of another type gives null, and then the object's own flags count. Both are written
    // each time, so a reused copy keeps nothing of its last placement.
    const auto* own = dynamic_cast<const SewerGrindRampData*>(data);
    begins = own ? own->allowEnterTrigger : allowEnterTrigger;
    ends = own ? own->allowExitTrigger : allowExitTrigger;
}

void SewerGrindRampObstacle::OnCustomColliderEnter(KvBoxCollider* col) {
    if (begins && mainBoxes.Contains(col)) {
        CharacterPathKinematics& character = *runnerController->characterPathKinematics;
        // Lane 0 allows only Right and a lane above 1 only Left; in lane 1 no filter is set.
        if (character.currentLane != 1)
            character.SetAllowedInputFilter(character.currentLane == 0 ? MoveActions::Right : MoveActions::Left);
        RunnerEvents::onGrindStart();
    }
    if (sideBoxes.Contains(col)) EndGrind();
}

void SewerGrindRampObstacle::OnCustomColliderExit(KvBoxCollider*) {
    // Leaving a box of either kind counts, as the box isn't looked at.
    if (ends) EndGrind();
}

void SewerGrindRampObstacle::EndGrind() {
    runnerController->characterPathKinematics->ClearAllowedInputFilter();
    RunnerEvents::onGrindEnd();
}

Vector3 SewerGrindRampObstacle::NearPoolMovePosition() const {
    // Lies 30 units further back than the base position, while DeSpawnPosition lies 30 further on.
    return CollidableObject::NearPoolMovePosition() - Forward * ExtraReach;
}

Vector3 SewerGrindRampObstacle::DeSpawnPosition() const {
    return CollidableObject::DeSpawnPosition() + Forward * ExtraReach;
}

void SewerGrindRampObstacle::Register() {
    Class<SewerGrindRampData, PlaceableProxyData>("SewerGrindRampData")
        .Field("allowEnterTrigger", &SewerGrindRampData::allowEnterTrigger)
        .Field("allowExitTrigger", &SewerGrindRampData::allowExitTrigger);
    Class<SewerGrindRampObstacle, CollidableObject>("SewerGrindRampObstacle")
        .Field("mainBoxes", &SewerGrindRampObstacle::mainBoxes)
        .Field("sideBoxes", &SewerGrindRampObstacle::sideBoxes)
        .Field("allowEnterTrigger", &SewerGrindRampObstacle::allowEnterTrigger)
        .Field("allowExitTrigger", &SewerGrindRampObstacle::allowExitTrigger);
}

}
