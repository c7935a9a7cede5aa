#include "screens/stack/SceneController.h"

#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void SceneController::OnUnload() {
    GetObject().SetActive(false); // or the next scene would see it for the rest of the frame
    Engine::Destroy(&GetObject());
}

void SceneController::Register() {
    Engine::Class<SceneController, Engine::Component>("SceneController")
        .Field("StateCamera", &SceneController::stateCamera);
}

}
