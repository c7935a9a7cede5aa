/*
 * Registers the controllers of the shared overlay: the hand and the dim layer.
 */
#include "tutorials/Register.h"

#include "tutorials/DimBackgroundController.h"
#include "tutorials/TutorialHelperController.h"

namespace Brenvik::Velmora {

void RegisterTutorials() {
    TutorialHelperController::Register();
    DimBackgroundController::Register();
}

}
