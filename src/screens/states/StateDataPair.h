#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// A state to go to, and what to enter it with.
struct StateDataPair {
    Engine::Wired<BaseGameState> gameState;
    Engine::Value gameStateData;

    /// It was used.
    void Absorb() { *this = {}; }
};

}
