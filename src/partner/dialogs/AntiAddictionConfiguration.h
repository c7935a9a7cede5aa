#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class BaseGameState;
class VqGameStateManager;

/// Not built yet: when the notice about playing time is due.
class AntiAddictionConfiguration : public Engine::Object {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init() {}
    void CheckAntiAddictionStateTransition([[maybe_unused]] BaseGameState* previousState) {}
};

}
