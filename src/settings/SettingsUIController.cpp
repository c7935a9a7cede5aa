/*
 * Fills the settings list from a SettingsData, refreshes single rows in place, and takes the
 * player out of the screen. Leaving has two steps: PlayExitSequence marks the screen as closing
 * and plays CLOSE, and ExitDialog, registered by name as a call that must be made, hides the
 * footer and starts the routine that fires ExitGame.
 */
#include "settings/SettingsUIController.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "settings/SettingsDebugSettings.h"
#include "settings/SettingsFooterController.h"
#include "user/services/DebugSettingsController.h"

namespace Brenvik::Velmora {

class SettingsState;

void SettingsUIController::OnAwake() {
    SettingsPageUIController::OnAwake();
    if (!DebugSettingsController::Instance().ShowsControls()) return;
    auto& block =
        Engine::Instantiate(*Engine::Content::Load<SettingsDebugSettings>("debug/settings"), debugPlace.Get());
    block.gameStateManager = gameStateManager;
    block.sceneControllerManager = gameStateManager->sceneControllerManager;
}

void SettingsUIController::ReloadScrollView(const SettingsData& settings) {
    ShowRows(RowsOfSettings(BuildStore::Group(), settings));
}

void SettingsUIController::UpdateCell(SettingsCellType type, const SettingsData& settings) {
    for (const auto& row : rows) {
        if (row->settingsType != type) continue;
        // Copy before the redraw, so that the row is drawn with the new value.
        CopySettingTo(*row, settings);
        row->UpdateCellController();
    }
}

void SettingsUIController::PlayExitSequence() {
    isClosing = true;
    dialogSequence->Play("CLOSE", false);
}

void SettingsUIController::ExitDialog() {
    footerController->GetObject().SetActive(false);
    StartRoutine(FireExit());
}

// The state is tested before FireAction, and || stops at the first true operand. While another
// state is current, no action is fired and the routine only waits a frame. It ends with the first
// ExitGame that is accepted.
Engine::Routine SettingsUIController::FireExit() {
    // A sign-in may have opened the loading pop-up meanwhile, which would swallow the action. And a frame takes one
    // action, so a touch may have used this one's up.
    while (!gameStateManager->IsCurrent<SettingsState>() || !gameStateManager->FireAction(GameAction::ExitGame))
        co_await Engine::NextFrame();
}

void SettingsUIController::Register() {
    using This = SettingsUIController;
    Engine::Class<This, SettingsPageUIController>("SettingsUIController")
        .Field("DialogSequence", &This::dialogSequence)
        .Uses({"CLOSE"})
        .Field("DebugPlace", &This::debugPlace)
        .Call("ExitDialog", &This::ExitDialog, 6568547553016266794u)
        .MustBeCalled();
}

}
