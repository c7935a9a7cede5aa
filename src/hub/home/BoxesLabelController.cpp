/*
 * Enters the component in the registry, with AddBox callable by name though it does nothing.
 */
#include "hub/home/BoxesLabelController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BoxesLabelController::Register() {
    Engine::Class<BoxesLabelController, Engine::Component>("BoxesLabelController")
        .Call("AddBox", &BoxesLabelController::AddBox, 13329610889593439735u);
}

}
