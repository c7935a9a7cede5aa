/*
 * Describes the game to the engine's program runner: its names, cache folders and the functions to
 * call at each stage. StartGame loads the first scene, refuses to go on unless Main came out of it
 * wired, and then adds the game's figures to the report. The report keeps functions, not values,
 * so each figure is worked out when it is asked for.
 */
#include "app/VelmoraGame.h"

#include "app/Main.h"
#include "app/Register.h"
#include "core/util/BuildConfig.h"
#include "desktop/DesktopPhone.h"
#include "engine/base/Log.h"
#include "engine/objects/SceneObject.h"
#include "engine/program/Report.h"
#include "hub/builder/world/MeshCachingUtils.h"
#include "monetisation/promotions/RemoteImagesHandler.h"
#include "run/record/RunReport.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

namespace {

// Gives an empty array when there is no Main, so the report can still be written then.
Engine::Json NamesOfStates() {
    Engine::Json names = Engine::Json::Array();
    if (Main::Instance())
        for (auto* state : Main::Instance()->GetGameStateManager().ActiveStates()) names.Add(state->Tag());
    return names;
}

// Without Main the object stays empty. Otherwise each backend currency gets an entry under its own
// id.
Engine::Json BalancesOfPlayer() {
    Engine::Json balances = Engine::Json::Object();
    if (!Main::Instance()) return balances;
    const Balances& accounts = *Main::Instance()->GetGameStateManager().currencyManager;
    for (const std::string_view id : VqCurrencyManager::BackendCurrencies) balances.Set(id, accounts.Balance(id));
    return balances;
}

void ReportVisitedStates(VqGameStateManager& states) {
    // Shared by the handler and the report function, both of which outlive this call.
    const auto visited = std::make_shared<Engine::List<std::string>>();
    // The state that is left comes first: one may open the next before its own entry is announced.
    states.onStateEnter.Add([&states, visited](BaseGameState* previous, Engine::Value) {
        // If A opens B before A is announced, the notice for B brings previous A and current B, so
        // A and B are noted in that order. A's own notice then finds B current and already listed.
        // Null states are skipped, and a tag counts only at its first visit.
        for (const BaseGameState* state : {previous, states.CurrentState().Get()})
            if (state && !visited->Contains(state->Tag())) visited->push_back(state->Tag());
    });
    Engine::Report::Add("visited", [visited] {
        Engine::Json names = Engine::Json::Array();
        for (const std::string& name : *visited) names.Add(name);
        return names;
    });
}

// The text must match exactly; an empty or unknown flavour leaves the build's setting as it is.
void ChooseFlavour(const Engine::Options& options) {
    using enum BuildConfig::Flavour;
    if (options.flavour == "release") BuildConfig::SetFlavour(Release);
    if (options.flavour == "production") BuildConfig::SetFlavour(Production);
    if (options.flavour == "development") BuildConfig::SetFlavour(Development);
}

void StartGame() {
    Engine::Stopwatch loading;
    // Runs from before the load, so the start-up time that Main gets includes the scene.
    loading.Start();
    Engine::Scene::Load("Main");
    if (!Main::Instance() || !Main::Instance()->IsWired()) {
        Engine::Log::SetEnabled(true); // a released game has switched it off by now
        const auto errors = Engine::Log::ErrorsSoFar().first;
        // Thrown before anything is added to the report. The first logged error serves as the
        // reason, with a general text if none was logged.
        throw Engine::ContentError("the game can't start: " + (errors.empty() ? "something is missing" : errors[0]));
    }
    Main::Instance()->CountStartUpBy(loading);
    Engine::Report::Add("states", NamesOfStates);
    Engine::Report::Add("run", RunReport::Figures);
    ReportVisitedStates(Main::Instance()->GetGameStateManager());
    Engine::Report::Add("balances", BalancesOfPlayer);
    Main::Instance()->GetGameStateManager().onFirstStateChange.Add(
        [](BaseGameState*) { Engine::Report::NoteStarted(); });
}

}

Engine::Game VelmoraGame() {
    return {
        .name = "velmora",
        .title = "Velmora",
        .about = "Velmora, a lane-runner game.",
        .icon = "phone/icon.svg",
        .caches = {WebImageManager::CacheFolder, WebMeshManager::CacheFolder, MeshCachingUtils::MeshesCacheFolder,
                   RemoteImagesHandler::DefaultCacheDirName},
        .widest = 0.75f, // everything is made for portrait, up to a tablet's
        .registerClasses = &RegisterGame,
        .start = &StartGame,
        .end = {}, // managers go with Main, behind every screen
        .makePhone = &DesktopPhone::ForProgram,
        .takeOptions = &ChooseFlavour,
    };
}

}
