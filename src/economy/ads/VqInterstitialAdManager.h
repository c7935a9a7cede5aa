#pragma once

#include "monetisation/ads/InterstitialAdManager.h"

namespace Brenvik {
class TrackingManager;
}

namespace Brenvik::Velmora {

class AdPlugin;
class VqAdManager;
class VqEventBus;
class VqEventingAppSession;
class VqGridManager;
class VqGameStateManager;

/// Knows between which screens of the game an advert may come.
class VqInterstitialAdManager : public InterstitialAdManager {
public:
    Engine::Wired<AdPlugin> adPlugin;
    Engine::Wired<VqEventBus> eventBus;
    Engine::Wired<VqGridManager> gridManager;
    Engine::Wired<VqAdManager> adManager;
    Engine::Wired<VqEventingAppSession> appSession;
    Engine::Wired<TrackingManager> trackingManager;

    Engine::Wired<VqGameStateManager> gameStateManager;
    bool ignoreAdReady = false; // for debugging: shows one at every chance

    void ApplyProperties(AdPlugin& plugin, VqEventBus& bus, VqGridManager& grid, VqAdManager& ads,
                         TrackingManager& tracking, VqGameStateManager& states, VqEventingAppSession& session) {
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
    Transitions PrepareDefaultInterstitialTransitions() const override;
    bool DoStateNamesMatch(const std::string& configStateName, const std::string& stateName) const override {
        return configStateName == "*" || configStateName == stateName;
    }
};

}
