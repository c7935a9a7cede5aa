#include "screens/touch/MainTouchController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void MainTouchController::Register() { Engine::Class<MainTouchController, Engine::Component>("MainTouchController"); }

}
