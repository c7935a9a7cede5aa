#pragma once

#include "engine/registry/Value.h"
#include "monetisation/gates/AntiAddictionManager.h"

namespace Brenvik::Velmora {

class BaseGameState;
class VqGameStateManager;

/// Names the changes of state at which a phone that limits playing time may interrupt, and reports each change to it.
class AntiAddictionConfiguration : public Engine::Object {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init();
    /// Reports the change into the current state. The first state has no previous one.
    void CheckAntiAddictionStateTransition(BaseGameState* previousState, Engine::Value data = {});

private:
    AntiAddictionManager antiAddictionManager;
};

}
