/*
 * Plays a horn and a pass-by sound from the obstacle's position relative to the character, each
 * held back by a flag until `OnDespawn` clears it.
 */
#include "run/placeables/obstacles/PassByObstacleComponent.h"

#include "engine/registry/Class.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PassByObstacleComponent::OnUpdate(const CharacterPathKinematics& character) {
    const Vector3 ahead = GetTransform().Position() - character.worldSpacePosition;
    // The horn's reach grows with speed: at a running speed of 10 it sounds less than 24 units
    // ahead, if the character is also within half a lane sideways.
    if (!isHonking && ahead.z > 0 && ahead.z < character.runningSpeed + 14 && std::abs(ahead.x) < halfLaneWidth) {
        isHonking = true;
        audioEventHorn.PlayOnPosition(GetTransform());
    }
    // This one ignores the lane, so obstacles beside the character are heard too.
    if (!passByPlayed && ahead.z < passBySfxDistance) {
        passByPlayed = true;
        // A speed of 12 gives a pitch of 1, and 18 gives 1.5.
        audioEventPassBy.pitch = character.runningSpeed / 12;
        audioEventPassBy.PlayOnPosition(GetTransform());
    }
}

void PassByObstacleComponent::OnDespawn() {
    isHonking = false;
    passByPlayed = false;
}

void PassByObstacleComponent::Register() {
    Class<PassByObstacleComponent, Component>("PassByObstacleComponent")
        .Field("audioEventHorn", &PassByObstacleComponent::audioEventHorn)
        .Field("audioEventPassBy", &PassByObstacleComponent::audioEventPassBy)
        .Field("passBySfxDistance", &PassByObstacleComponent::passBySfxDistance)
        .Field("halfLaneWidth", &PassByObstacleComponent::halfLaneWidth);
}

}
