#include "settings/dialogs/NativeUIController.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void NativeUIController::Register() {
    Engine::Class<NativeUIController, UIController>("NativeUIController")
        .Field("Background", &NativeUIController::background)
        .Field("Text", &NativeUIController::text);
}

}
