#pragma once

#include <memory>
#include <vector>

#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

/// The game's state manager with the part that knows every state's class: it makes and owns them, and chooses the
/// first.
class AllGameStates : public VqGameStateManager {
public:
    void Init() override;

protected:
    Pair<BaseGameState*, Engine::Value> GetEntryStateAndData() override;

private:
    void CreateStates();
    void DMInitState();
    template <class T> void Create(Engine::Wired<T>& field, GameStates id);

    std::vector<std::unique_ptr<BaseGameState>> ownedStates;
};

}
