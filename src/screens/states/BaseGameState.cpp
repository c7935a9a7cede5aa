/*
 * What a state does by default when the stack loads, enters, acts on, closes or unloads it. It
 * reaches its screen and scene through the two controllers, which may each be null, and hands the
 * rest to its state manager.
 */
#include "screens/states/BaseGameState.h"

#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "screens/buttons/UIManager.h"
#include "screens/stack/SceneController.h"
#include "screens/stack/UIController.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

class NoConnectionState;

BaseGameState::BaseGameState(VqGameStateManager& gameStateManager, GameStates gameState)
    : State(&gameStateManager), gameStateManager(&gameStateManager), gameState(gameState) {}

const std::string& BaseGameState::Tag() const { return data->name; }

void BaseGameState::OnEnter(BaseGameState*, Engine::Value) {
    UIManager& uiManager = *gameStateManager->uiManager;
    if (sceneController && sceneController->stateCamera)
        uiManager.SetMainCamera(sceneController->stateCamera, sceneController->StateCameraDepth());
    else
        uiManager.EnableUICamera();
}

void BaseGameState::OnAction(GameAction gameAction, Engine::Value data) {
    gameStateManager->FireUnhandledAction(gameAction, std::move(data));
}

// Without the check, a late call with no new state would close whichever state is on top by then.
// A call that names a new state is not checked.
bool BaseGameState::ChangeState(BaseGameState* newState, Engine::Value changeData) {
    if (!newState && !gameStateManager->ActiveStates().Contains(this)) return false;
    return State::ChangeState(newState, std::move(changeData));
}

void BaseGameState::BeginVisit() {
    for (VisitBase* visit : visits) visit->Begin();
}

void BaseGameState::OnLoad(BaseGameState*, Engine::Value) {
    if (uiController) uiController->OnLoad();
}

void BaseGameState::OnUnload() {
    FirstError errors;
    if (sceneController) errors.Try([&] { sceneController->OnUnload(); });
    sceneController = nullptr;
    if (uiController) errors.Try([&] { uiController->OnUnload(); });
    // The leaving screen may live on to play its sequence, but the state lets go of it here, so a
    // new opening can set its own.
    uiController = nullptr;
    customMemoryManagement = false;
    errors.Throw();
}

void BaseGameState::OpenUrl(const std::string& url, bool forceOpen) {
    // This group comes first: neither the network nor forceOpen matters to it. Elsewhere, without
    // a network and without forceOpen, the address is dropped and the notice opens instead.
    if (BuildStore::Group() == StoreGroup::China)
        AppPlugin::ShowNativeHtml(url);
    else if (forceOpen || AppPlugin::IsNetworkAvailable())
        AppPlugin::ResolveAndOpenUrl(url);
    else
        gameStateManager->Open<NoConnectionState>();
}

}
