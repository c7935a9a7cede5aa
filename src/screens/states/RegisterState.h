#pragma once

#include <memory>

#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

/// A class of states. The game makes one of each at its start.
struct StateClass {
    GameStates id;
    std::unique_ptr<BaseGameState> (*make)(VqGameStateManager&, GameStates);
};

/// In the order in which they were registered.
inline std::vector<StateClass> stateClasses;

template <class TState> void StateKey() {}

/// `RegisterState<ShopState>("Shop")`, with the state's name in `content/app/states.json`: each folder lists its own.
template <class TState> void RegisterState(const char* name) {
    stateClasses.push_back({Engine::Enumeration<GameStates>::ValueOrNew(name),
                            [](VqGameStateManager& game, GameStates id) -> std::unique_ptr<BaseGameState> {
                                auto state = std::make_unique<TState>(game, id);
                                game.Add(*state);
                                return state;
                            }});
}

}
