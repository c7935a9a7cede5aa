/*
 * Extends the age gate manager with one click handler and the wired services around it; the
 * handler reads gameStateManager, so that must be wired first.
 */
#pragma once

#include "monetisation/gates/AgeGateManager.h"

namespace Brenvik::Velmora {

class GatePlugin;
class VqBigQueryTracker;
class VqGameStateManager;

/// Also tells analytics who reads the privacy policy.
class VqAgeGateManager : public AgeGateManager {
public:
    Engine::Wired<GatePlugin> gatePlugin;

    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void OnPrivacyPolicyClick();
};

}
