/*
 * Registers the components of the run's movement with the engine by calling each one's static
 * `Register`, from the hero's animation through the collision boxes and the kinematics to the
 * input; the abstract path kinematics goes before the concrete one.
 */
#include "run/movement/Register.h"

#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/collision/RunnerPhysicsController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/input/ScrollController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

void RegisterMovement() {
    Runner::Animations::CharacterAnimationController::Register();
    KvBoxCollider::Register();
    CollisionController::Register();
    RunnerPhysicsController::Register();
    AbstractCharacterPathKinematics::Register();
    CharacterPathKinematics::Register();
    RunnerInputController::Register();
    ScrollController::Register();
}

}
