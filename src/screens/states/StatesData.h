#pragma once

#include "engine/content/Held.h"
#include "engine/objects/List.h"
#include "screens/states/GameStates.h"

namespace Brenvik::Velmora {

class SceneController;
class UIController;

enum class Modes : int {
    Default, // takes the place of the states that are open
    Stack    // a pop-up: goes on top of them, with a sound
};

/// How one state shows itself.
struct StateData {
    GameStates gameState = GameStates::Home;
    Modes mode = Modes::Default;
    std::string name = "NewState"; // in logs, analytics, and rules for banners, adverts and pop-ups
    Engine::AssetReference<SceneController> sceneController; // templates, read when it opens; either may be none
    Engine::AssetReference<UIController> uiController;
    bool overlayUI = false;    // its screen stands above those of others
    bool isFullscreen = false; // screens below it are hidden

    /// It leaves the screen below it in view, which goes on when it closes.
    bool IsDialog() const { return mode == Modes::Stack && !isFullscreen; }
};

/// The table of states, made by designers.
class StatesData : public Engine::Asset {
public:
    Engine::List<StateData> states;

    /// None when there is no entry.
    const StateData* Find(GameStates state) const;

    static void Register();
};

}
