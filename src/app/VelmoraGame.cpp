#include "app/VelmoraGame.h"

#include "app/Register.h"
#include "app/main/Main.h"
#include "app/states/VqGameStateManager.h"
#include "core/Register.h"
#include "engine/objects/SceneObject.h"
#include "engine/program/Report.h"
#include "sequencer/Register.h"
#include "sound/Register.h"
#include "ui_toolkit/Register.h"

namespace Brenvik::Velmora {

namespace {

Engine::Json NamesOfStates() {
    Engine::Json names = Engine::Json::Array();
    if (Main::Instance())
        for (auto* state : Main::Instance()->GetGameStateManager().ActiveStates()) names.Add(state->Tag());
    return names;
}

}

Engine::Game VelmoraGame() {
    return {
        .registerClasses = [] {
            RegisterCore();
            RegisterSoundEvents();
            Pentaro::Orrin::RegisterSequencer();
            RegisterUiToolkit();
            RegisterGame();
        },
        .start = [] {
            Engine::Scene::Load("Main");
            if (!Main::Instance() || !Main::Instance()->IsWired()) throw Engine::ContentError("the game can't start without what failed");
            Engine::Report::Add("states", NamesOfStates);
        },
        .end = {}, // managers go with Main, behind every screen
    };
}

}
