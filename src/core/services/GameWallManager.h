#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik {

class GameWallPlugin;

/// The wall where players find other games, and mini games of this one.
class GameWallManager : public Engine::Object {
public:
    Engine::Wired<GameWallPlugin> gameWallPlugin;
    bool isAvailable = false;

    Engine::CallbackList<bool> availabilityChanged;
    Engine::CallbackList<const std::string&> miniGameOpenRequested; // takes the game's id
    Engine::CallbackList<> closed;

    virtual void UpdateMiniGames(const Engine::Json& miniGamesJ);
    virtual void Open(bool soundEffectsEnabled, const Engine::Json& miniGamesJ = {});
    virtual void SetAvailable(bool available);
    virtual void OpenMiniGame(const std::string& id);
    virtual void InformClosed();
};

}
