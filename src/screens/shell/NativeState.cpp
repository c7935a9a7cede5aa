#include "screens/shell/NativeState.h"

#include "core/platform/AppPlugin.h"

namespace Brenvik::Velmora {

void NativeState::SetNextState(BaseGameState* state, Engine::Value data) {
    nextState = state;
    nextData = std::move(data);
}

void NativeState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    canceledByNative = triggerClose = false;
    AppPlugin::onNativeDialogCancel.Add(this, &NativeState::OnComeback);
}

void NativeState::OnExit(BaseGameState* next, Engine::Value data) {
    BaseGameState::OnExit(next, std::move(data));
    SetNextState(nullptr, {});
    AppPlugin::onNativeDialogCancel.Remove(this, &NativeState::OnComeback);
}

void NativeState::OnAction(GameAction gameAction, Engine::Value data) {
    if (gameAction == GameAction::Close)
        ChangeState(nextState, nextData);
    else if (gameAction != GameAction::BackButton)
        BaseGameState::OnAction(gameAction, std::move(data));
}

void NativeState::OnUpdate() {
    if (triggerClose) triggerClose = !ChangeState(nextState, nextData);
}

void NativeState::OnAppResume() {
    BaseGameState::OnAppResume();
    triggerClose = true;
}

void NativeState::OnComeback() { canceledByNative = triggerClose = true; }

}
