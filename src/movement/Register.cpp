/*
 * Registers the animation, collision, kinematics and input classes of the movement code in one
 * call, by running each class's own static Register.
 */
#include "movement/Register.h"

#include "movement/animation/CharacterAnimationController.h"
#include "movement/animation/CharacterAnimationEvents.h"
#include "movement/collision/CollisionController.h"
#include "movement/collision/KvBoxCollider.h"
#include "movement/collision/RunnerPhysicsController.h"
#include "movement/input/RunnerInputController.h"
#include "movement/input/ScrollController.h"
#include "movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

void RegisterMovement() {
    CharacterAnimationEvents::Register();
    Runner::Animations::CharacterAnimationController::Register();
    KvBoxCollider::Register();
    CollisionController::Register();
    RunnerPhysicsController::Register();
    // The abstract base is registered too, ahead of the class that derives from it.
    AbstractCharacterPathKinematics::Register();
    CharacterPathKinematics::Register();
    RunnerInputController::Register();
    ScrollController::Register();
}

}
