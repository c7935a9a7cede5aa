#include "tutorials/Register.h"

#include "tutorials/BountyBoxesTutorialController.h"
#include "tutorials/BuilderTutorialController.h"
#include "tutorials/CharacterTutorialController.h"
#include "tutorials/DimBackgroundController.h"
#include "tutorials/HomeTutorialController.h"
#include "tutorials/TutorialHelperController.h"

namespace Brenvik::Velmora {

void RegisterTutorials() {
    TutorialHelperController::Register();
    DimBackgroundController::Register();
    BountyBoxesTutorialController::Register();
    BuilderTutorialController::Register();
    HomeTutorialController::Register();
    CharacterTutorialController::Register();
}

}
