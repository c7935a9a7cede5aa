#pragma once

#include "core/state/StateManager.h"
#include "core/util/Assert.h"
#include "core/util/Pair.h"
#include "engine/objects/SceneObject.h"

namespace Brenvik {

/// Asked before the game quits.
class IInterstitialAdManager {
public:
    virtual ~IInterstitialAdManager() = default;
    /// True: an advert takes over, and the quit doesn't happen.
    virtual bool QuitWithPostitial() = 0;
};

/// The state machine of a whole game, or of a group of screens: an entry state, a scene for a state that has one, one
/// action a frame, and no update of the current state while a change is under way.
///
/// The owner calls `Init` once, enters the first state with `ChangeState`, and then each frame `Update`, and late in it
/// `AfterUpdate` and `OnLateUpdate`.
template <class TState, class TAction> class GameStateManager : public StateManager<TState, TAction> {
    using Base = StateManager<TState, TAction>;

public:
    Engine::Wired<IInterstitialAdManager> interstitialAdManager; // set before the first change to no state

    Engine::Wired<TState> EntryState() const { return entryState; }

    /// Prepares the entry state, but doesn't enter it.
    virtual void Init() { EnterInitialState(); }
    /// A scene was loaded: the change that waits for it goes on.
    virtual void OnSceneWasLoaded([[maybe_unused]] int level) {
        if (this->stateChangedInternal) this->OnStateChanged();
    }
    /// The back key was pressed. True when it was handled.
    virtual bool OnBackPress() = 0;

    bool FireAction(TAction gameAction, Engine::Value actionData = {}) override {
        return !this->actionTriggeredInUpdate && Base::FireAction(gameAction, std::move(actionData));
    }

protected:
    virtual Pair<TState*, Engine::Value> GetEntryStateAndData() = 0;
    /// Whether the change that starts now loads a scene, and which one.
    virtual bool CanLoadLevel() = 0;
    virtual std::string LoadLevelName() = 0;

    bool BlockStateChange(TState* newState) override {
        return (!newState && interstitialAdManager->QuitWithPostitial()) || Base::BlockStateChange(newState);
    }
    void StartStateChange() override;
    void OnUpdate() override {
        Base::OnUpdate();
        if (this->currentState && !this->stateChanging) this->currentState->OnUpdate();
    }

    void EnterInitialState();

    Engine::Wired<TState> entryState;
};

template <class TState, class TAction> void GameStateManager<TState, TAction>::EnterInitialState() {
    auto [state, stateData] = GetEntryStateAndData();
    this->data = stateData;
    entryState = state;
    Assert::IsTrue(bool(entryState), "Entry state must never be null");
    this->nextState = entryState;
    if (!this->previousState) this->OnStatePreEnterEvent(this->nextState, nullptr, this->data);
}

template <class TState, class TAction> void GameStateManager<TState, TAction>::StartStateChange() {
    this->stateChanging = this->stateChangedInternal = true;
    if (!CanLoadLevel()) return Base::StartStateChange();
    try {
        Engine::Scene::Load(LoadLevelName());
    } catch (...) {
        this->stateChangedInternal = false; // nothing will come: the old state stays
        throw;
    }
}

}
