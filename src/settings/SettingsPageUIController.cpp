/*
 * Wires the buttons of a page to game actions and fills its list with rows. OnAwake needs
 * gameStateManager to be set already, as the buttons and the footer get it there.
 */
#include "settings/SettingsPageUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "settings/SettingsFooterController.h"
#include "ui_toolkit/scroll/ScrollViewController.h"

namespace Brenvik::Velmora {

void SettingsPageUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    if (sealButton) sealButton->RegisterClick(*gameStateManager, GameAction::OpenUrl);
    footerController->Init(*gameStateManager);
}

void SettingsPageUIController::ShowRows(SettingsRows value) {
    // The rows are kept as shared pointers, so this class and the list hold the same objects.
    rows = std::move(value);
    scrollView->Clear();
    for (const auto& row : rows) {
        // Each row gets the manager before it enters the list, so a cell built from it finds it
        // there.
        row->gameStateManager = gameStateManager;
        scrollView->Add(row);
    }
    scrollView->RefreshView();
}

void SettingsPageUIController::Register() {
    using This = SettingsPageUIController;
    Engine::Class<This, OffsetedUIController>("SettingsPageUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("SealButton", &This::sealButton)
        .Field("ScrollView", &This::scrollView)
        .Field("FooterController", &This::footerController);
}

}
