/*
 * Gives the registry this component's name and parent, and nothing more.
 */
#include "tutorials/BuilderTutorialController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BuilderTutorialController::Register() {
    Engine::Class<BuilderTutorialController, Engine::Component>("BuilderTutorialController");
}

}
