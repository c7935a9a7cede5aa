/*
 * Registers the panel's component class under a text name, along with two of its methods, ResetUi
 * and PlaySpecialEventEndAnimation.
 */
#include "events/missions/RunnerSpecialEventUiController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void RunnerSpecialEventUiController::Register() {
    Engine::Class<RunnerSpecialEventUiController, Engine::Component>("RunnerSpecialEventUiController")
        .Call("ResetUi", &RunnerSpecialEventUiController::ResetUi, 9494048018978764109u)
        .Call("PlaySpecialEventEndAnimation", &RunnerSpecialEventUiController::PlaySpecialEventEndAnimation,
              7897833599846066641u);
}

}
