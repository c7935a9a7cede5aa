#include "tutorials/Register.h"

#include "engine/registry/Class.h"
#include "tutorials/BountyBoxesTutorialController.h"
#include "tutorials/BuilderTutorialController.h"
#include "tutorials/CharacterTutorialController.h"
#include "tutorials/GadgetSelectionTutorialController.h"
#include "tutorials/GameOverTutorialController.h"
#include "tutorials/HomeTutorialController.h"

namespace Brenvik::Velmora {

void RegisterTutorials() {
    GameOverTutorialController::Register();
    BountyBoxesTutorialController::Register();
    BuilderTutorialController::Register();
    Engine::Class<HomeTutorialController, Engine::Component>("HomeTutorialController");
    Engine::Class<CharacterTutorialController, Engine::Component>("CharacterTutorialController");
    Engine::Class<GadgetSelectionTutorialController, Engine::Component>("GadgetSelectionTutorialController");
}

}
