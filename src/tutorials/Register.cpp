#include "tutorials/Register.h"

#include "tutorials/GameOverTutorialController.h"

namespace Brenvik::Velmora {

void RegisterTutorials() { GameOverTutorialController::Register(); }

}
