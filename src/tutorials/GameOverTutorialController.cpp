/*
 * Registers the component by name alone, without fields or calls for content.
 */
#include "tutorials/GameOverTutorialController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void GameOverTutorialController::Register() {
    Engine::Class<GameOverTutorialController, Engine::Component>("GameOverTutorialController");
}

}
