#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class StateControllerManager;
class VqGameStateManager;

/// The debug block of the settings screen, which makes it from "debug/settings" and sets both managers.
class SettingsDebugSettings : public Engine::Component {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<StateControllerManager> sceneControllerManager;

    void Close();
    void FullMenu();
    void SendLogs();
    void PlentyCurrency();
    void UnlockTokenEvent() {}

    static void Register();

private:
    Engine::Ref<Engine::SceneObject> content;
};

}
