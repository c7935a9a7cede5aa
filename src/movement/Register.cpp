#include "movement/Register.h"

#include "movement/animation/CharacterAnimationEvents.h"
#include "movement/collision/KvBoxCollider.h"
#include "movement/input/ScrollController.h"

namespace Brenvik::Velmora {

void RegisterMovement() {
    CharacterAnimationEvents::Register();
    KvBoxCollider::Register();
    ScrollController::Register();
}

}
