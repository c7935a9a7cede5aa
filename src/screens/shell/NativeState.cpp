/*
 * Waits while the phone shows something, and leaves when the app resumes or the phone's dialog is
 * cancelled. Both only set `triggerClose`, and the next OnUpdate changes the state; a Close action
 * does so at once.
 */
#include "screens/shell/NativeState.h"

#include "core/platform/AppPlugin.h"

namespace Brenvik::Velmora {

void NativeState::SetNextState(BaseGameState* state, Engine::Value data) {
    now->nextState = state;
    now->nextData = std::move(data);
}

void NativeState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    AppPlugin::onNativeDialogCancel.Add(this, &NativeState::OnComeback);
}

void NativeState::OnExit(BaseGameState* next, Engine::Value data) {
    BaseGameState::OnExit(next, std::move(data));
    // Without this the signal would still reach a state that has been left.
    AppPlugin::onNativeDialogCancel.Remove(this, &NativeState::OnComeback);
}

void NativeState::OnAction(GameAction gameAction, Engine::Value data) {
    // The back button matches neither branch, so it does nothing here.
    if (gameAction == GameAction::Close)
        ChangeState(now->nextState, now->nextData);
    else if (gameAction != GameAction::BackButton)
        BaseGameState::OnAction(gameAction, std::move(data));
}

void NativeState::OnUpdate() {
    // If the change is refused, the flag stays set and the next update tries again.
    if (now->triggerClose) now->triggerClose = !ChangeState(now->nextState, now->nextData);
}

void NativeState::OnAppResume() {
    BaseGameState::OnAppResume();
    now->triggerClose = true;
}

void NativeState::OnComeback() { now->canceledByNative = now->triggerClose = true; }

}
