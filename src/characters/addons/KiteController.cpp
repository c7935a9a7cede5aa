#include "characters/addons/KiteController.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void KiteController::EnableKite(bool enable, bool instantly) {
    if (enable) GetObject().SetActive(true);
    kiteSequence->Play(enable ? "Start" : "End", instantly);
    if (enable) kiteSequence->CustomUpdate(0); // takes the place of the road's in this very picture
}

void KiteController::Register() {
    Engine::Class<KiteController, AddOnController>("KiteController")
        .Field("kiteSequence", &KiteController::kiteSequence)
        .Uses({"Start", "End"});
}

}
