#pragma once

#include "monetisation/AgeGateManager.h"

namespace Brenvik::Velmora {

class VqBigQueryTracker;
class VqGameStateManager;

/// Also tells analytics who reads the privacy policy.
class VqAgeGateManager : public AgeGateManager {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void OnPrivacyPolicyClick();
};

}
