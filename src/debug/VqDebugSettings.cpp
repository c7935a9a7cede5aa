/*
 * Puts a screen's debug panel behind a small button. Init connects the managers and the button; a
 * click goes through OnDebugButton to ShowDebugMenu, which swaps the button for the panel and lets
 * the base class build the tabs. CloseGUIDebug swaps them back.
 */
#include "debug/VqDebugSettings.h"

#include "engine/interface/Button.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void VqDebugSettings::Init(VqGameStateManager& manager, GameAudioEventManager& audio, bool show) {
    // Has to be set before the IsFullDebug calls below, which read through it.
    gameStateManager = &manager;
    gameAudioEventManager = &audio;
    GetObject().SetActive(show);
    dbgButton->onClick.AddOnce(this, &VqDebugSettings::OnDebugButton);
    // Without full debug only the look goes: alpha is 0 instead of 100/255, about 0.39, and the
    // text is hidden, but the button object is not switched off here.
    dbgButtonPanel->SetColour({1, 1, 1, IsFullDebug() ? 100.0f / 255 : 0});
    dbgButtonText->SetActive(IsFullDebug());
}

bool VqDebugSettings::IsFullDebug() const { return gameStateManager->sceneControllerManager->IsFullDebug(); }

void VqDebugSettings::ShowDebugMenu() {
    dbgPanel->SetActive(true);
    OpenGUIDebug();
    dbgButton->GetObject().SetActive(false);
}

// Replaces the base version and does not call it: the tabs stay as they are behind the hidden
// panel, and OpenGUIDebug clears them at the next opening.
void VqDebugSettings::CloseGUIDebug() {
    dbgButton->GetObject().SetActive(true);
    dbgPanel->SetActive(false);
}

// Takes the whole scene object along, not just this component.
void VqDebugSettings::OnUnload() { Engine::Destroy(&GetObject()); }

void VqDebugSettings::Register() {
    Engine::Class<VqDebugSettings, DebugSettings>("VqDebugSettings")
        .Field("DBGButton", &VqDebugSettings::dbgButton)
        .Field("DBGButtonPanel", &VqDebugSettings::dbgButtonPanel)
        .Field("DBGButtonText", &VqDebugSettings::dbgButtonText)
        .Field("DBGPanel", &VqDebugSettings::dbgPanel);
    Engine::Class<AgeGateDebugMenu, VqDebugSettings>("AgeGateDebugMenu");
}

}
