#include "movement/Register.h"

#include "movement/animation/CharacterAnimationEvents.h"

namespace Brenvik::Velmora {

void RegisterMovement() { CharacterAnimationEvents::Register(); }

}
