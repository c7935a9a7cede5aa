#include "app/VelmoraGame.h"

#include "app/Register.h"
#include "core/Register.h"
#include "engine/objects/SceneObject.h"
#include "sequencer/Register.h"
#include "sound/Register.h"
#include "ui_toolkit/Register.h"

namespace Brenvik::Velmora {

Engine::Game VelmoraGame() {
    return {
        .registerClasses = [] {
            RegisterCore();
            RegisterSoundEvents();
            Pentaro::Orrin::RegisterSequencer();
            RegisterUiToolkit();
            RegisterGame();
        },
        .start = [] { Engine::Scene::Load("Main"); },
        .end = {}, // managers go with Main, behind every screen
    };
}

}
