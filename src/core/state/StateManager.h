#pragma once

#include "core/util/FirstError.h"
#include "engine/objects/Callbacks.h"
#include "engine/registry/Value.h"

namespace Brenvik {

template <class... Types> class StateManager;

/// What all state machines of the process share. These flags let one action a frame through, and hold further changes
/// and actions back for the rest of a frame in which a change ran.
template <> class StateManager<> : public Engine::Object {
public:
    virtual bool IsActive() const = 0;
    virtual std::string Tag() const; // the class's name

    /// Once a frame, late in it, before `OnLateUpdate`.
    static void AfterUpdate();
    static void SetIsActionAndUpdateBlocked(bool value) { isActionBlocked = isUpdateBlocked = value; }

    static inline bool actionTriggeredInUpdate = false; // an action was handled in this frame
    static inline bool stateChanging = false;           // a change ran or runs in this frame
    static inline bool stateChangedInternal = false;    // a change has started and waits to be completed
    static inline bool isUpdateBlocked = false;
    static inline bool isActionBlocked = false;

protected:
    [[noreturn]] static void ThrowFiredInside(const Engine::Value& gameAction, const Engine::Object& currentState);
    [[noreturn]] static void ThrowReroutedToNone();
};

/// One current state out of a set that the owner makes. Actions go to the current state. A change runs its hooks in
/// this order: pre-exit of the old state, pre-enter of the new one (which may name another instead), exit, enter.
///
/// An error in a hook ends that hook alone: the change runs to its end, and then the first error is thrown on.
/// Hooks may ask for the next change; what is handed to them goes by value.
template <class TState, class TAction> class StateManager<TState, TAction> : public StateManager<> {
public:
    class State;
    /// Called right after the hook of that name with what the hook got: the other state of the change and the data.
    using StateChangeEvent = Engine::CallbackList<TState*, Engine::Value>;

    StateChangeEvent onStatePreEnter, onStatePreExit, onStateExit, onStateEnter;
    bool forceStateReload = false; // lets one change to the current state through

    Engine::Wired<TState> CurrentState() const { return currentState; }
    Engine::Wired<TState> PreviousState() const { return previousState; }
    Engine::Wired<TState> NextState() const { return nextState; }
    bool IsActive() const override { return bool(currentState); }

    void Update() {
        if (!isUpdateBlocked) OnUpdate();
    }
    virtual void OnAppResume() {
        if (currentState) currentState->OnAppResume();
    }
    virtual void OnAppPause() {
        if (currentState) currentState->OnAppPause();
    }
    virtual void OnLateUpdate() {
        if (currentState) currentState->OnLateUpdate();
    }

    /// True when the action was delivered. Throws when it is fired inside an action.
    virtual bool FireAction(TAction gameAction, Engine::Value actionData = {});

    /// False when the change is refused; true also when nothing had to change. None leaves the last state. Without data
    /// the new state gets that of the action being handled.
    virtual bool ChangeState(TState* newState, Engine::Value changeData = {});

protected:
    virtual void HandleFireAction(TAction gameAction, Engine::Value actionData) {
        currentState->OnAction(gameAction, std::move(actionData));
    }
    /// True refuses the change.
    virtual bool BlockStateChange(TState* newState) { return newState && stateChanging; }
    /// Completes the change, now or later, by `OnStateChanged`.
    virtual void StartStateChange() {
        stateChangedInternal = true;
        OnStateChanged();
    }
    virtual void OnStateChanged();
    /// The end of a change to no state.
    virtual void ToNullState() = 0;
    virtual void OnUpdate() {}

    void OnStatePreExitEvent(TState* oldState, TState* state, Engine::Value changeData) {
        RunHook(oldState, &State::OnPreExit, onStatePreExit, state, changeData);
    }
    /// Asks the new state, and whichever it names instead, until one names itself: that becomes the next state.
    void OnStatePreEnterEvent(TState* newState, TState* state, Engine::Value changeData);
    virtual void OnStateExitEvent(TState* oldState, TState* state, Engine::Value changeData) {
        RunHook(oldState, &State::OnExit, onStateExit, state, changeData);
    }
    virtual void OnStateEnterEvent(TState* newState, TState* state, Engine::Value changeData) {
        RunHook(newState, &State::OnEnter, onStateEnter, state, changeData);
    }

    bool actionProcessing = false;
    Engine::Wired<TState> currentState, previousState, nextState;
    Engine::Value data; // of the change that runs

private:
    using Hook = void (State::*)(TState*, Engine::Value);
    static void RunHook(TState* state, Hook hook, const StateChangeEvent& callbacks, TState* other,
                        const Engine::Value& changeData);

    Engine::Value passForwardData; // of the action that is handled
};

/// The base of every state.
template <class TState, class TAction> class StateManager<TState, TAction>::State : public Engine::Object {
public:
    explicit State(StateManager* stateManager) : stateManager(stateManager) {}

    virtual void OnEnter(TState* previousState, Engine::Value data) = 0;
    virtual void OnExit(TState* nextState, Engine::Value data) = 0;
    virtual void OnAction(TAction gameAction, Engine::Value data) = 0;
    /// Answers the state to enter in its place, or itself.
    virtual TState* OnPreEnter(TState*, Engine::Value) { return static_cast<TState*>(this); }
    virtual void OnPreExit(TState*, Engine::Value) {}
    virtual void OnAppResume() {}
    virtual void OnAppPause() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual bool ChangeState(TState* newState, Engine::Value data = {}) {
        return stateManager->ChangeState(newState, std::move(data));
    }

protected:
    Engine::Wired<StateManager> stateManager;
};

template <class TState, class TAction>
bool StateManager<TState, TAction>::FireAction(TAction gameAction, Engine::Value actionData) {
    if (isUpdateBlocked || isActionBlocked || !currentState) return false;
    if (actionProcessing) ThrowFiredInside(gameAction, *currentState);
    if (stateChanging) return false;

    FirstError errors;
    actionProcessing = true;
    passForwardData = actionData;
    errors.Try([&] { HandleFireAction(gameAction, std::move(actionData)); });
    actionProcessing = false;
    passForwardData = {};
    actionTriggeredInUpdate = true;
    errors.Throw();
    return true;
}

template <class TState, class TAction>
bool StateManager<TState, TAction>::ChangeState(TState* newState, Engine::Value changeData) {
    if (BlockStateChange(newState)) return false;
    if (newState && newState == currentState && !forceStateReload) return true;
    forceStateReload = false; // changes that the hooks ask for are not forced
    if (changeData.IsNone()) changeData = passForwardData;

    FirstError errors;
    nextState = newState;
    if (newState) {
        data = changeData;
        previousState = currentState;
    }
    if (currentState) {
        errors.Try([&] { OnStatePreExitEvent(currentState, nextState, changeData); });
        if (!currentState) { // the hook has left for no state, which wins
            errors.Throw();
            return true;
        }
    }
    if (newState) {
        errors.Try([&] { OnStatePreEnterEvent(nextState, currentState, changeData); });
        if (!nextState) errors.Throw(); // rerouted to none: the old state stays
        errors.Try([&] { StartStateChange(); });
    } else {
        if (currentState) errors.Try([&] { OnStateExitEvent(currentState, nullptr, changeData); });
        previousState = std::exchange(currentState, nullptr);
        errors.Try([&] { ToNullState(); });
    }
    errors.Throw();
    return true;
}

template <class TState, class TAction> void StateManager<TState, TAction>::OnStateChanged() {
    FirstError errors;
    stateChangedInternal = false;
    if (previousState) errors.Try([&] { OnStateExitEvent(previousState, nextState, data); });
    currentState = nextState;
    // A hook may have left for no state.
    if (currentState) errors.Try([&] { OnStateEnterEvent(currentState, previousState, data); });
    data = {};
    errors.Throw();
}

template <class TState, class TAction>
void StateManager<TState, TAction>::OnStatePreEnterEvent(TState* newState, TState* state, Engine::Value changeData) {
    FirstError errors;
    TState* candidate = nullptr;
    while (candidate != newState) {
        candidate = newState;
        errors.Try([&] { newState = candidate->OnPreEnter(state, changeData); });
        nextState = newState;
        if (!newState) ThrowReroutedToNone();
    }
    errors.Try([&] { onStatePreEnter(state, changeData); });
    errors.Throw();
}

template <class TState, class TAction>
void StateManager<TState, TAction>::RunHook(TState* state, Hook hook, const StateChangeEvent& callbacks, TState* other,
                                            const Engine::Value& changeData) {
    FirstError errors;
    errors.Try([&] { (state->*hook)(other, changeData); });
    errors.Try([&] { callbacks(other, changeData); });
    errors.Throw();
}

}
