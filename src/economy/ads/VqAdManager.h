#pragma once

#include <string>
#include <vector>

#include "core/config/ConfigListeners.h"
#include "monetisation/ads/AdManager.h"
#include "screens/fitting/BannerSpace.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class BaseGameState;
class VqGameStateManager;

/// Shows the banner advert in the states that allow it.
class VqAdManager : public AdManager, public UpdateGridConfigListener, public BannerSpace {
public:
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqGameStateManager> gameStateManager;

    std::vector<std::string> statesWithBannersAllowed;       // by name; "*" is every state
    std::vector<std::string> statesWithParentBannersAllowed; // these follow the state below them
    bool debugDisableBanners = false;

    void Init() override;
    void UpdateGridConfig(const Engine::Json& gridData) override;

    /// Late in every frame: decides anew after a change of state, and asks again until the banner has a height.
    void ApplyBannerState();
    void OnLateUpdate() { ApplyBannerState(); }
    float BannerHeightInPxNormalized(float containerHeight) const override {
        return AdManager::BannerHeightInPxNormalized(containerHeight);
    }
    void ForceRefreshBanners() override { previousState = nullptr; }
    bool IsBannerAllowedInState(std::string_view stateName) const;
    bool IsBannerHeightSet() const { return isBannerHeightSet; }

private:
    Engine::Wired<BaseGameState> previousState;
    bool isBannerHeightSet = false;
};

}
