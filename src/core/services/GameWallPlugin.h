#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Json;
}

namespace Brenvik {

class GameWallManager;

/// The phone's wall of other games. It stands on an object of its own, "GameWallPlugin".
class GameWallPlugin : public Engine::Component {
public:
    static constexpr const char* AndroidGetter = "getGameWallPlugin";
    Engine::Wired<GameWallManager> gameWallManager;

    virtual void UpdateMiniGames(const Engine::Json& miniGamesJ);
    virtual void ToggleSfxSound(bool enable);
    virtual void Open();

    static void Register();

protected:
    virtual void GameWallAvailable(const std::string& available);
    virtual void OpenMinigame(const std::string& id);
    virtual void CloseGameWall(const std::string&);
};

}
