#pragma once

#include "monetisation/gates/AgeGateManager.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Tells analytics the name of the game's own age gate.
class VqAgeGateManager : public AgeGateManager {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;

    void OnPrivacyPolicyClick() override;
};

}
