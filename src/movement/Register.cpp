#include "movement/Register.h"

#include "movement/collision/KvBoxCollider.h"
#include "movement/input/ScrollController.h"

namespace Brenvik::Velmora {

void RegisterMovement() {
    KvBoxCollider::Register();
    ScrollController::Register();
}

}
