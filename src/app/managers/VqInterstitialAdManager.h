#pragma once

#include "monetisation/InterstitialAdManager.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Knows between which screens of the game an advert may come.
class VqInterstitialAdManager : public InterstitialAdManager {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    bool ignoreAdReady = false; // for debugging: shows one at every chance

    bool AdReady() const override { return InterstitialAdManager::AdReady() || ignoreAdReady; }
    void ShowInterstitial(const std::string& previousStateName, const std::string& currentStateName) override;
    Transitions PrepareDefaultInterstitialTransitions() const override;
    bool DoStateNamesMatch(const std::string& configStateName, const std::string& stateName) const override {
        return configStateName == "*" || configStateName == stateName;
    }
};

}
