/*
 * Tells the character's kinematics when it is inside the pipe and may loop. Entering an enter box
 * sets both flags; entering an exit box takes back only the looping, and leaving that box ends the
 * ride. The boxes are recognised by what OnInstantiate saved of them.
 */
#include "run/placeables/ramps/LoopingPipeObstacle.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void LoopingPipeObstacle::OnInstantiate() {
    tunnelEnterBoxes.SaveColliderData();
    tunnelExitBoxes.SaveColliderData();
    CollidableObject::OnInstantiate();
}

void LoopingPipeObstacle::OnDeSpawn(PrefabPoolManager* ppm) {
    CollidableObject::OnDeSpawn(ppm);
    // A pipe that goes back to the pool during a ride may miss the exit, so the flags are cleared
    // here as well.
    if (runnerController) SetInside(false);
}

void LoopingPipeObstacle::OnCustomColliderEnter(KvBoxCollider* col) {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    // Once inside, another enter box changes nothing; it would otherwise allow looping again after
    // an exit box has forbidden it.
    if (tunnelEnterBoxes.Contains(col) && !character.isInsideLoopingTunnel && !character.gameOver) SetInside(true);
    if (tunnelExitBoxes.Contains(col)) character.isLoopingAllowed = false;
}

void LoopingPipeObstacle::OnCustomColliderExit(KvBoxCollider* col) {
    if (tunnelExitBoxes.Contains(col) && runnerController->characterPathKinematics->isInsideLoopingTunnel)
        SetInside(false);
}

void LoopingPipeObstacle::SetInside(bool inside) {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    character.isInsideLoopingTunnel = inside;
    character.isLoopingAllowed = inside;
    character.isInLoopingAnimation = false;
}

void LoopingPipeObstacle::Register() {
    Class<LoopingPipeObstacle, CollidableObject>("LoopingPipeObstacle")
        .Field("tunnelEnterBoxes", &LoopingPipeObstacle::tunnelEnterBoxes)
        .Field("tunnelExitBoxes", &LoopingPipeObstacle::tunnelExitBoxes);
}

}
