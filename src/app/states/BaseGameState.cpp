/*
 * Gives a game state its default behaviour: it chooses a camera on entry, hands actions it doesn't
 * handle to the state below, and lets go of its controllers on unload. Both controllers may be
 * null, so they are checked before use.
 */
#include "app/states/BaseGameState.h"

#include "app/screens/SceneController.h"
#include "app/screens/UIController.h"
#include "app/shell/NoConnectionState.h"
#include "app/states/StatesData.h"
#include "app/states/VqGameStateManager.h"
#include "app/ui/UIManager.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "engine/device/Browser.h"

namespace Brenvik::Velmora {

BaseGameState::BaseGameState(VqGameStateManager& gameStateManager, GameStates gameState)
    : State(&gameStateManager), gameStateManager(&gameStateManager), gameState(gameState) {}

// Needs the table entry that VqGameStateManager::Init puts into data, so it can't be called before
// that.
const std::string& BaseGameState::Tag() const { return data->name; }

void BaseGameState::OnEnter(BaseGameState*, Engine::Value) {
    UIManager& uIManager = *gameStateManager->uIManager;
    if (sceneController && sceneController->stateCamera)
        uIManager.SetMainCamera(sceneController->stateCamera, sceneController->StateCameraDepth());
    else
        uIManager.EnableUICamera();
}

void BaseGameState::OnAction(GameAction gameAction, Engine::Value data) {
    gameStateManager->FireUnhandledAction(gameAction, std::move(data));
}

void BaseGameState::OnLoad(BaseGameState*, Engine::Value) {
    if (uIController) uIController->OnLoad();
}

void BaseGameState::OnUnload() {
    if (sceneController) sceneController->OnUnload();
    // Cleared so that a later OnEnter can't take a camera from a closed scene.
    sceneController = nullptr;
    if (uIController) uIController->OnUnload();
    uIController = nullptr;
    customMemoryManagement = false;
}

void BaseGameState::OpenUrl(const std::string& url, bool forceOpen) {
    // The China group shows the page inside the app without asking for a network; elsewhere
    // forceOpen skips that question.
    if (BuildStore::Group() == StoreGroup::China)
        AppPlugin::ShowNativeHtml(url);
    else if (forceOpen || AppPlugin::IsNetworkAvailable())
        Engine::OpenInBrowser(url);
    else
        ChangeState(gameStateManager->noConnectionState, std::make_shared<NoConnectionData>());
}

}
