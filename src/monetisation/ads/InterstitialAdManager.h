#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/state/GameStateManager.h"

namespace Brenvik::Velmora {

/// Not built yet: adverts over the whole screen.
class InterstitialAdManager : public Engine::Object, public IInterstitialAdManager {
public:
    virtual void Init() {}
    void OnUpdate() {}
    void OnAppPause() {}
    void OnAppResume() {}
    bool QuitWithPostitial() override { return false; }

    virtual bool AdReady() const { return false; }
    virtual void ShowInterstitial([[maybe_unused]] const std::string& previousStateName,
                                  [[maybe_unused]] const std::string& currentStateName) {}
    void ShowAd() {}

protected:
    using Transitions = std::vector<std::pair<std::string, std::string>>; // names of states, from and to
    virtual Transitions PrepareDefaultInterstitialTransitions() const { return {}; }
    virtual bool DoStateNamesMatch(const std::string& configStateName, const std::string& stateName) const {
        return configStateName == stateName;
    }
};

}
