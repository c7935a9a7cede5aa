/*
 * Enters the ball controller in the engine's class registry as a component.
 */
#include "partner/roulette/DMRouletteBallController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void DMRouletteBallController::Register() {
    Engine::Class<DMRouletteBallController, Engine::Component>("DMRouletteBallController");
}

}
