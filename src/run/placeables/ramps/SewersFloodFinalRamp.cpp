/*
 * Turns contacts with the ramp's boxes into steps of the flood set piece. An enter box starts the
 * chase through the gadgets controller; an exit box switches off the flooded state of the
 * kinematics and then announces Outro, on which dynamic FloodingProps lower their water. Both
 * happen on entering a box, and one that matched both sets would count as an enter box.
 */
#include "run/placeables/ramps/SewersFloodFinalRamp.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SewersFloodFinalRamp::OnInstantiate() {
    enterBoxes.SaveColliderData();
    exitBoxes.SaveColliderData();
    CollidableObject::OnInstantiate();
}

void SewersFloodFinalRamp::OnCustomColliderEnter(KvBoxCollider* col) {
    if (enterBoxes.Contains(col)) {
        runnerController->runnerGadgetsController->OnChaseStart();
    } else if (exitBoxes.Contains(col)) {
        runnerController->characterPathKinematics->EnableSupersonicBoardFloodedState(false);
        RunnerEvents::onSupersonicBoardWorldStateChange(SupersonicBoardWorldState::Outro);
    }
}

Vector3 SewersFloodFinalRamp::NearPoolMovePosition() const {
    return CollidableObject::NearPoolMovePosition() - Forward * 20.0f;
}

void SewersFloodFinalRamp::Register() {
    Class<SewersFloodFinalRamp, CollidableObject>("SewersFloodFinalRamp")
        .Field("enterBoxes", &SewersFloodFinalRamp::enterBoxes)
        .Field("exitBoxes", &SewersFloodFinalRamp::exitBoxes);
}

}
