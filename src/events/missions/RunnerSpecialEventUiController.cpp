#include "events/missions/RunnerSpecialEventUiController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void RunnerSpecialEventUiController::Register() {
    Engine::Class<RunnerSpecialEventUiController, Engine::Component>("RunnerSpecialEventUiController");
}

}
