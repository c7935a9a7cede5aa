/*
 * Stands between the game and GameWallPlugin: orders go down to the plugin, and its reports go out
 * as callbacks.
 */
#include "core/services/GameWallManager.h"

#include "core/services/GameWallPlugin.h"

namespace Brenvik {

void GameWallManager::UpdateMiniGames(const Engine::Json& miniGamesJ) { gameWallPlugin->UpdateMiniGames(miniGamesJ); }

void GameWallManager::Open(bool soundEffectsEnabled, const Engine::Json& miniGamesJ) {
    // Sound and list are handed over before the wall is shown.
    gameWallPlugin->ToggleSfxSound(soundEffectsEnabled);
    if (miniGamesJ.Exists()) UpdateMiniGames(miniGamesJ);
    gameWallPlugin->Open();
}

void GameWallManager::SetAvailable(bool available) {
    // Only changes are announced: `isAvailable` begins as false, so a first report of false stays
    // silent.
    if (available == isAvailable) return;
    isAvailable = available;
    availabilityChanged(available);
}

void GameWallManager::OpenMiniGame(const std::string& id) { miniGameOpenRequested(id); }
void GameWallManager::InformClosed() { closed(); }

}
