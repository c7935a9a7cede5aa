#pragma once

#include "core/state/StateManager.h"

namespace Brenvik::Velmora {

class NewsInteraction;

enum class NewsAction : int { None, Ok, Close, BackButton, Left, Right, Up, Down, NewsOpenURL };

/// Current for as long as the phone shows news.
class NewsState : public StateManager<NewsState, NewsAction>::State {
public:
    static constexpr const char* LevelName = "News";

    using State::State;

    Engine::Wired<NewsInteraction> newsInteractionRef; // what the next entry opens

    void OnEnter(NewsState* previousState, Engine::Value data) override;
    void OnExit(NewsState* nextState, Engine::Value data) override;
    /// Close and back close it. Other actions throw, except in a release.
    void OnAction(NewsAction action, Engine::Value data) override;

private:
    void Close() { ChangeState(nullptr); }
};

void RegisterNewsActions();

}
