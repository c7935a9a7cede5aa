#include "app/VelmoraGame.h"

#include "app/Main.h"
#include "app/Register.h"
#include "engine/objects/SceneObject.h"
#include "engine/program/Report.h"
#include "screens/states/VqGameStateManager.h"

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
        .registerClasses = &RegisterGame,
        .start =
            [] {
                Engine::Scene::Load("Main");
                if (!Main::Instance() || !Main::Instance()->IsWired())
                    throw Engine::ContentError("the game can't start without what failed");
                Engine::Report::Add("states", NamesOfStates);
            },
        .end = {}, // managers go with Main, behind every screen
    };
}

}
