/*
 * Handles what the settings and the legal pages share: closing, opening links, and showing the id
 * in the footer. On entry it hands the footer its id, and later it turns the footer's button
 * actions into calls on the same screen.
 */
#include "settings/SettingsPageState.h"

#include "core/platform/AppPlugin.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/SettingsFooterController.h"
#include "settings/SettingsPageUIController.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

SettingsPageUIController& SettingsPageState::Page() const {
    return dynamic_cast<SettingsPageUIController&>(*uiController);
}

void SettingsPageState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    SetUdidText();
}

void SettingsPageState::SetUdidText() {
    const VqGridManager& grid = *gameStateManager->gridManager;
    // An id configured under "uH" wins. If the grid is not ready or the text is empty, the id from
    // AppPlugin is used instead.
    const std::string configured = grid.Ready() ? grid.JsonData()["uH"].AsText() : "";
    Page().footerController->SetUdid(configured.empty() ? AppPlugin::Uid() : configured);
}

void SettingsPageState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        ChangeState(nullptr);
        break;
    case GameAction::OpenUrl:
        // The seal button sends OpenUrl without data and the footer links send an address, which
        // is how one action serves both.
        if (data.IsNone())
            OpenSeal();
        else
            OpenUrl(data.Get<std::string>(), false);
        break;
    case GameAction::Udid:
        Page().footerController->ToggleUdid();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
