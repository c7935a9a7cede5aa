#pragma once

#include "monetisation/ads/InterstitialAdManager.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Knows between which screens of the game an advert may come.
class VqInterstitialAdManager : public InterstitialAdManager {
public:
    Engine::Wired<VqGameStateManager> gameStateManager;
    bool ignoreAdReady = false; // for debugging: shows one at every chance

    void ApplyProperties(AdPlugin& plugin, EventBus& bus, GridManager& grid, AdManager& ads, TrackingManager& tracking,
                         VqGameStateManager& states, AppSession& session) {
        adPlugin = &plugin;
        eventBus = &bus;
        gridManager = &grid;
        adManager = &ads;
        trackingManager = &tracking;
        gameStateManager = &states;
        appSession = &session;
    }
    bool AdReady() const override { return InterstitialAdManager::AdReady() || ignoreAdReady; }
    void ShowInterstitial(const std::string& previousStateName, const std::string& currentStateName) override;
    std::optional<Transitions> PrepareDefaultInterstitialTransitions() const override;
    bool DoStateNamesMatch(const std::string& configStateName, const std::string& stateName) const override {
        return configStateName == "*" || configStateName == stateName;
    }
};

}
