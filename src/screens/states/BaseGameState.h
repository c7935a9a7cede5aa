#pragma once

#include "core/state/StateManager.h"
#include "screens/states/GameAction.h"
#include "screens/states/GameStates.h"

namespace Brenvik::Velmora {

class SceneController;
class UIController;
class VqGameStateManager;
struct StateData;

/// The key of a class of states: its address stands for the class, and `class ShopState;` is enough to name it. The
/// class that no `RegisterState` lists has none, and the program doesn't link.
template <class TState> void StateKey();

/// The base of every state of the game: a screen or a pop-up. It lives as long as the game; its screen comes and goes.
///
/// When one is opened: its `Visit` is made anew, its objects are made, `OnAwake` of both, `OnLoad`, then `OnExit` of
/// the old state and `OnEnter`. When it is closed: `OnPreExit`, `OnUnload`, `OnExit`; its objects last until the late
/// callbacks of the frame are over.
class BaseGameState : public StateManager<BaseGameState, GameAction>::State {
public:
    /// A part of the state that is replaced as a whole with each opening: see `Visit`.
    class VisitBase {
    public:
        explicit VisitBase(BaseGameState& state) { state.visits.push_back(this); }
        VisitBase(const VisitBase&) = delete;
        VisitBase& operator=(const VisitBase&) = delete;
        virtual void Begin() = 0;

    protected:
        ~VisitBase() = default;
    };

    BaseGameState(VqGameStateManager& gameStateManager, GameStates gameState);

    GameStates GameState() const { return gameState; }
    const std::string& Tag() const; // its name in the table of states

    bool isVisible = false;              // by the screen stack
    bool customMemoryManagement = false; // its objects are parked when it is closed
    bool isPreloaded = false;            // they were made ahead of time
    Engine::Wired<const StateData> data;
    Engine::Ref<SceneController> sceneController; // what is loaded now; either may be none
    Engine::Ref<UIController> uiController;

    /// Chooses the camera that draws the interface.
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState*, Engine::Value) override {}
    /// Passes the action on to the state below. A state that handles some calls this for all others.
    void OnAction(GameAction gameAction, Engine::Value data) override;

    /// Without a new state it closes the top one. False also when this one was closed before: an answer came too late.
    bool ChangeState(BaseGameState* newState, Engine::Value data = {}) override;

    /// Whether a fresh remote configuration may arrive while this state is current.
    virtual bool CanLoadGrid() const { return false; }
    void BeginVisit();
    /// The state went onto the stack, and its objects are there.
    virtual void OnLoad(BaseGameState* previousState, Engine::Value data);
    /// Its objects go.
    virtual void OnUnload();
    /// False for one that can't be entered.
    virtual bool CanBeEntered() const { return true; }

    /// In the browser; without a network the player is told so, unless it is forced open.
    void OpenUrl(const std::string& url, bool forceOpen);

    Engine::Wired<VqGameStateManager> gameStateManager;

private:
    friend class VqGameStateManager;
    template <class TState> friend bool Is(const BaseGameState* state);

    std::vector<VisitBase*> visits;
    GameStates gameState;
    void (*key)() = nullptr;
};

/// Whether it is the state of that class. None is of no class.
template <class TState> bool Is(const BaseGameState* state) { return state && state->key == &StateKey<TState>; }

}
