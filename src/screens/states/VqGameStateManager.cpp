#include "screens/states/VqGameStateManager.h"

#include "core/logging/KvLog.h"
#include "engine/registry/Class.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/ScreenTracker.h"
#include "screens/states/StatesData.h"

namespace Brenvik::Velmora {

void VqGameStateManager::Init() {
    for (BaseGameState* state : allStates) {
        const StateData* entry = stateData ? stateData->Find(state->GameState()) : nullptr;
        if (!entry && dmStatesData) entry = dmStatesData->Find(state->GameState());
        if (!entry) KvLog::ErrorT(Tag(), "The table of states has no entry {0}", Engine::NameOf(state->GameState()));
        state->data = entry;
    }
    Base::Init();
}

void VqGameStateManager::EnterFirstState() {
    auto [state, entryData] = GetEntryStateAndData();
    ChangeState(state, entryData);
    if (firstStateChangeDone || performanceManager->MustPerformQualityCheck()) return;
    firstStateChangeDone = true;
    onFirstStateChange(state);
}

BaseGameState* VqGameStateManager::Find(void (*key)()) const {
    for (BaseGameState* state : allStates)
        if (state->key == key) return state;
    throw Engine::InvalidOperationError("the game has made no such state");
}

BaseGameState* VqGameStateManager::GetParentState() const {
    return IsOverlayPresent() ? activeStates[activeStates.size() - 2] : nullptr;
}

bool VqGameStateManager::FireAction(GameAction gameAction, Engine::Value actionData) {
    return !actionProcessing && Base::FireAction(gameAction, std::move(actionData));
}

void VqGameStateManager::HandleFireAction(GameAction gameAction, Engine::Value actionData) {
    lastAction = gameAction;
    StartAtTop(); // whatever the last action or a closed screen left behind
    activeStates[static_cast<size_t>(actionHandlingStateIndex)]->OnAction(gameAction, std::move(actionData));
}

void VqGameStateManager::FireUnhandledAction(GameAction gameAction, Engine::Value actionData) {
    if (--actionHandlingStateIndex >= 0)
        activeStates[static_cast<size_t>(actionHandlingStateIndex)]->OnAction(gameAction, std::move(actionData));
    else
        KvLog::ErrorT(Tag(), "Unhandled action {0} in {1}", Engine::NameOf(gameAction),
                      currentState ? currentState->Tag() : "");
}

bool VqGameStateManager::BlockStateChange(BaseGameState* newState) {
    if (newState && !newState->CanBeEntered()) return true;
    if (!newState && activeStates.size() == 1) return interstitialAdManager->QuitWithPostitial();
    return stateChanging;
}

bool VqGameStateManager::ChangeState(BaseGameState* newState, Engine::Value changeData) {
    if (isBetweenStates) {
        if (!newState) return false; // whoever wants to close is being closed
        return Postpone([this, newState, changeData] { ChangeState(newState, changeData); });
    }
    return Change(newState ? newState : GetParentState(), std::move(changeData));
}

bool VqGameStateManager::CloseAndChangeState(BaseGameState* newState, Engine::Value changeData) {
    if (isBetweenStates) // the top one is being closed already
        return Postpone([this, newState, changeData] { ChangeState(newState, changeData); });
    closeCurrentScene = true;
    return Change(newState, std::move(changeData));
}

bool VqGameStateManager::CloseAllAndChangeState(BaseGameState* newState, Engine::Value changeData) {
    if (isBetweenStates)
        return Postpone([this, newState, changeData] { CloseAllAndChangeState(newState, changeData); });
    if (BlockStateChange(newState)) return false;
    FirstError errors;
    isBetweenStates = true;
    while (!activeStates.empty()) errors.Try([&] { CloseTopState(); });
    if (newState && newState == currentState) forceStateReload = true; // it needs a new screen too
    bool changed = false;
    errors.Try([&] { changed = Change(newState, std::move(changeData)); });
    errors.Throw();
    return changed;
}

void VqGameStateManager::CloseAllOverlyingStates() {
    if (isBetweenStates) return void(Postpone([this] { CloseAllOverlyingStates(); }));
    FirstError errors;
    isBetweenStates = true;
    while (IsOverlayPresent()) errors.Try([&] { CloseTopState(); });
    isBetweenStates = false;
    errors.Try([&] { RunPostponed(); });
    errors.Throw();
}

bool VqGameStateManager::Change(BaseGameState* newState, Engine::Value changeData) {
    screenTracker->StartScreenChange(newState);
    FirstError errors;
    bool changed = false;
    isBetweenStates = true;
    errors.Try([&] { changed = Base::ChangeState(newState, std::move(changeData)); });
    isBetweenStates = false;
    closeCurrentScene = false; // a change that didn't happen leaves nothing for the next one
    errors.Try([&] { RunPostponed(); });
    errors.Throw();
    return changed;
}

bool VqGameStateManager::Postpone(std::function<void()> request) {
    postponed.push_back(std::move(request));
    return true;
}

void VqGameStateManager::RunPostponed() {
    FirstError errors;
    while (!postponed.empty()) {
        const auto request = std::move(postponed.front());
        postponed.pop_front();
        errors.Try(request);
    }
    errors.Throw();
}

void VqGameStateManager::CloseTopState() {
    BaseGameState* top = activeStates.back();
    activeStates.pop_back();
    sceneControllerManager->DestroyState(*top);
}

void VqGameStateManager::StartStateChange() {
    BaseGameState* next = nextState;
    const bool isOpen = activeStates.Contains(next);
    const bool closeOne = std::exchange(closeCurrentScene, false) && !isOpen;

    FirstError errors;
    if (closeOne) {
        if (!activeStates.empty()) errors.Try([&] { CloseTopState(); });
    } else if (isOpen || next->data->mode == Modes::Default) {
        while (!activeStates.empty() && activeStates.back() != next) errors.Try([&] { CloseTopState(); });
    }

    if (isOpen && next == currentState) {
        errors.Try([&] { Base::StartStateChange(); });
    } else {
        if (!isOpen) {
            activeStates.push_back(next);
            errors.Try([&] { next->BeginVisit(); });
            errors.Try([&] { sceneControllerManager->InstantiateState(*next); });
            errors.Try([&] { next->OnLoad(currentState, data); });
        }
        errors.Try([&] { OnStateChanged(); });
    }
    StartAtTop();
    errors.Throw();
}

void VqGameStateManager::OnStateChanged() {
    screenTracker->TryAddScreenEnterEvent(previousState ? previousState->Tag() : "StartUp",
                                          nextState ? nextState->Tag() : "", Engine::NameOf(lastAction));
    Base::OnStateChanged();
}

void VqGameStateManager::OnStateEnterEvent(BaseGameState* newState, BaseGameState* state, Engine::Value changeData) {
    isBetweenStates = false;
    Base::OnStateEnterEvent(newState, state, std::move(changeData));
}

void VqGameStateManager::ToNullState() {
    isBetweenStates = false;
    onNullStateEnter();
}

std::string VqGameStateManager::LoadLevelName() { return nextState->Tag(); }

bool VqGameStateManager::CanLoadGrid() const { return !currentState || currentState->CanLoadGrid(); }

void VqGameStateManager::ListenToStateEnter(Engine::Callback<> callback) {
    onStateEnter.Add([callback](BaseGameState*, Engine::Value) { callback(); });
}

}
