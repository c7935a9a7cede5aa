/*
 * Links GameWallManager with the wall on the Android side. Orders go out through
 * AndroidPluginManager, with a getter and a method name. Reports come in as texts under the names
 * bound in Register and go on to the manager, which holds the state.
 */
#include "core/services/GameWallPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/services/GameWallManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void GameWallPlugin::UpdateMiniGames(const Engine::Json& miniGamesJ) {
    // The list crosses over as one JSON text, not as an object.
    AndroidPluginManager::Instance().CallAnActivityRef(AndroidGetter, "UpdateMinigames", {miniGamesJ.ToQuotedText()});
}
void GameWallPlugin::ToggleSfxSound(bool enable) {
    AndroidPluginManager::Instance().CallAnActivityRef(AndroidGetter, "ToggleSfxSound", {enable});
}
void GameWallPlugin::Open() { AndroidPluginManager::Instance().CallAnActivityRef(AndroidGetter, "ShowGameWall"); }

void GameWallPlugin::GameWallAvailable(const std::string& available) {
    // The flag arrives as text and is turned into a bool before the manager compares it.
    gameWallManager->SetAvailable(IsTrue(available));
}
void GameWallPlugin::OpenMinigame(const std::string& id) { gameWallManager->OpenMiniGame(id); }
void GameWallPlugin::CloseGameWall(const std::string&) { gameWallManager->InformClosed(); }

void GameWallPlugin::Register() {
    Engine::Class<GameWallPlugin, Engine::Component>("GameWallPlugin")
        .Call("GameWallAvailable", &GameWallPlugin::GameWallAvailable)
        .Call("OpenMinigame", &GameWallPlugin::OpenMinigame)
        .Call("CloseGameWall", &GameWallPlugin::CloseGameWall);
}

}
