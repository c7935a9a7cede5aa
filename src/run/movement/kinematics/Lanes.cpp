#include "run/movement/kinematics/CharacterPathKinematics.h"

#include "characters/animation/MainCharacterAnimationController.h"
#include "core/util/StaticRandom.h"
#include "engine/maths/Maths.h"

// A change of lane is measured in distance run, so it takes as much of the track at any speed.

namespace Brenvik::Velmora {

void AbstractCharacterPathKinematics::PositionCharacterOnLane(int lane) {
    currentLane = lane;
    mainCharacterAnimationController->SetLaneIndex(lane);
}

bool CharacterPathKinematics::ChangeLane(bool left) {
    jumpingLeft = left;
    laneOffsetProgress = 0;
    previousLaneOffsetProgress = 0;
    changingLane = true;
    ++changeLaneIndex;
    PositionCharacterOnLane(currentLane + (left ? -1 : 1));
    return true;
}

float AbstractCharacterPathKinematics::GetLaneOffset() const {
    if (!changingLane) return 0;
    return jumpingLeft ? -laneWidth : laneWidth;
}

void AbstractCharacterPathKinematics::SetLaneOffset(float stepDistance) {
    previousLaneOffsetProgress = laneOffsetProgress;
    laneOffsetProgress = Engine::Clamp01(laneOffsetProgress + stepDistance);
    laneOffset = GetLaneOffset() * laneOffsetProgress;
    if (laneOffsetProgress < 1) return;
    UpdateChangeLaneMesh();
    changingLane = false;
}

void AbstractCharacterPathKinematics::UpdateChangeLaneMesh() { laneOffset = 0; }

void CharacterPathKinematics::UpdateChangeLaneMesh() {
    AbstractCharacterPathKinematics::UpdateChangeLaneMesh();
    currentLaneIndex = currentLane;
}

void AbstractCharacterPathKinematics::ReverseChangeLane() {
    if (!changingLane) return;
    UpdateChangeLaneMesh();
    PositionCharacterOnLane(currentLane + (jumpingLeft ? 1 : -1));
    jumpingLeft = !jumpingLeft;
    // From where it was one step ago, which is clear of whatever it has just hit.
    laneOffsetProgress = 1 - previousLaneOffsetProgress;
    SetLaneOffset(0);
}

float AbstractCharacterPathKinematics::GetRandomDifferentLaneXPos(float xPos) const {
    if (std::abs(xPos) > laneWidth / 2) return 0;
    return StaticRandom::NextBool() ? laneWidth : -laneWidth;
}

}
