#include "settings/Register.h"

#include "engine/registry/Class.h"
#include "settings/AdProviderCellView.h"
#include "settings/ExitUIController.h"
#include "settings/LoadingUIController.h"
#include "settings/NativeUIController.h"
#include "settings/NoConnectionUIController.h"
#include "settings/VideoUIController.h"

namespace Brenvik::Velmora {

void RegisterSettings() {
    static bool done = false;
    if (done) return;
    done = true;

    Engine::Class<AdProviderCellView, Engine::ListCell>("AdProviderCellView");
    ExitUIController::Register();
    LoadingUIController::Register();
    NativeUIController::Register();
    NoConnectionUIController::Register();
    VideoUIController::Register();
}

}
