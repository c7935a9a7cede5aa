#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/VelmoraGame.h"
#include "economy/ads/VqInterstitialAdManager.h"
#include "engine/Register.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/Visit.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

inline std::string happened; // since the states were opened

/// Named by one letter; tells what it is told.
class LetterState : public BaseGameState {
public:
    // `data` points into this very object, so a copied state would still point at the entry of the
    // first.
    LetterState(VqGameStateManager& manager, const char* name, Modes mode) : BaseGameState(manager, GameStates::Home) {
        entry.name = name;
        entry.mode = mode;
        data = &entry;
    }
    BaseGameState* OnPreEnter(BaseGameState*, Engine::Value) override {
        Tell("pre-enter");
        return this;
    }
    void OnPreExit(BaseGameState*, Engine::Value) override { Tell("pre-exit"); }
    void OnEnter(BaseGameState*, Engine::Value) override { Tell("enter"); }
    void OnExit(BaseGameState*, Engine::Value) override { Tell("exit"); }
    void OnLoad(BaseGameState*, Engine::Value) override { Tell("load"); }
    void OnUnload() override { Tell("unload"); }
    void OnAction(GameAction gameAction, Engine::Value value) override {
        Tell("action");
        if (!handlesActions) BaseGameState::OnAction(gameAction, std::move(value));
    }

    StateData entry;
    bool handlesActions = false;
    struct Notes {
        int touches = 0;
    };
    Visit<Notes> notes{*this};
    std::map<std::string, std::function<void()>> once; // what it does in a hook, the next time that runs

private:
    void Tell(const char* what) {
        happened += (happened.empty() ? "" : ", ") + entry.name + " " + what;
        // The note is written first, so whatever the function sets off comes after it in the text.
        // `extract` takes the function out of the map before the call, so it runs once even if it
        // leads to the same hook again.
        if (auto found = once.extract(what)) found.mapped()();
    }
};

class RefusingState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;
    bool CanBeEntered() const override { return false; }
};

class Adverts : public VqInterstitialAdManager {
public:
    bool QuitWithPostitial() override { return takesOver; }
    bool takesOver = false;
};

/// The states X, Y, Z, P and D around a manager with an empty stack. U refuses to be entered.
struct LetterGame {
    LetterGame() {
        Engine::RegisterEngine();
        VelmoraGame().registerClasses();
        // The flag is static and would otherwise keep what an earlier test left in it.
        StateManager<>::SetIsActionAndUpdateBlocked(false);
        manager.screenTracker = &tracker;
        manager.interstitialAdManager = &adverts;
        manager.sceneControllerManager = &screens;
        manager.onNullStateEnter = [] { happened += ", quit"; };
    }
    ~LetterGame() { Engine::Scene::Clear(); }

    BaseGameState* Named(std::string_view name) {
        for (LetterState* state : {&x, &y, &z, &p, &d})
            if (state->entry.name == name) return state;
        return name == "U" ? &u : nullptr;
    }
    std::string Stack() const {
        std::string names;
        for (auto* state : manager.ActiveStates()) names += state->Tag();
        return names;
    }
    // "XY" changes to X and then to Y. The notes on that are dropped, so a test reads only what it
    // causes itself.
    void Open(std::string_view names) {
        for (char name : names) manager.ChangeState(Named({&name, 1}));
        happened.clear();
    }

    // The order of the members matters: the manager points at the tracker, adverts and screens,
    // and the states refer to the manager, so each is made after what it uses and destroyed before
    // it.
    VqBigQueryTracker tracker;
    Adverts adverts;
    StateControllerManager& screens = Engine::SceneObject::Create("Screens").AddComponent<StateControllerManager>();
    VqGameStateManager manager;
    LetterState x{manager, "X", Modes::Default}, y{manager, "Y", Modes::Stack}, z{manager, "Z", Modes::Stack},
        p{manager, "P", Modes::Stack}, d{manager, "D", Modes::Default};
    RefusingState u{manager, GameStates::Shop};
};

}
