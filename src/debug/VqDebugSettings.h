/*
 * Joins the general tabbed panel to a screen's managers and its opening button. Screens derive
 * from it and override the virtual methods they need; Init comes first, as IsFullDebug depends on
 * the state manager that it stores.
 */
#pragma once

#include "debug/panel/DebugSettings.h"

namespace Engine {
class Button;
class Graphic;
}

namespace Brenvik::Velmora {

class GameAudioEventManager;
class VqGameStateManager;

/// The debug panel of a screen, behind a small button.
class VqDebugSettings : public DebugSettings {
public:
    virtual void Init(VqGameStateManager& manager, GameAudioEventManager& audio, bool show);
    virtual void ShowDebugMenu();
    virtual void ShowUserTestDebugMenu() {}
    void CloseGUIDebug() override;
    void OnUnload();

    static void Register();

protected:
    bool IsFullDebug() const;
    // Init registers this through a member pointer, and such calls stay virtual, so an override
    // takes effect without new wiring.
    virtual void OnDebugButton() { ShowDebugMenu(); }

    Engine::Ref<Engine::Button> dbgButton;
    Engine::Ref<Engine::Graphic> dbgButtonPanel;
    Engine::Ref<Engine::SceneObject> dbgButtonText, dbgPanel;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<GameAudioEventManager> gameAudioEventManager;
};

class AgeGateDebugMenu : public VqDebugSettings {};

}
