/*
 * Registers the component under its name, with no fields or calls added.
 */
#include "tutorials/BountyBoxesTutorialController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BountyBoxesTutorialController::Register() {
    Engine::Class<BountyBoxesTutorialController, Engine::Component>("BountyBoxesTutorialController");
}

}
