#include "run/screens/BossQTEUIController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BossQTEUIController::Register() { Engine::Class<BossQTEUIController, Engine::Component>("BossQTEUIController"); }

}
