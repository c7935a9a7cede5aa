#include "tutorials/Register.h"

#include "engine/registry/Class.h"
#include "tutorials/BountyBoxesTutorialController.h"
#include "tutorials/BuilderTutorialController.h"
#include "tutorials/GadgetSelectionTutorialController.h"
#include "tutorials/GameOverTutorialController.h"

namespace Brenvik::Velmora {

void RegisterTutorials() {
    GameOverTutorialController::Register();
    BountyBoxesTutorialController::Register();
    BuilderTutorialController::Register();
    Engine::Class<GadgetSelectionTutorialController, Engine::Component>("GadgetSelectionTutorialController");
}

}
