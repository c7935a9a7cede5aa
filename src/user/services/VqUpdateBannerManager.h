#pragma once

#include "monetisation/promotions/UpdateBannerManager.h"

namespace Brenvik::Velmora {

class TutorialManager;

/// The update banner with its picture ready for the screen.
class VqUpdateBannerManager : public UpdateBannerManager {
public:
    Engine::Wired<TutorialManager> tutorialManager;
    std::shared_ptr<UpdateBannerCampaign> debugCampaign; // shown once in place of the current one, and not counted
    std::shared_ptr<Engine::Texture> cachedTexture;      // the picture that `CanShow` last loaded

    std::shared_ptr<UpdateBannerCampaign> VqCampaign() const { return debugCampaign ? debugCampaign : Campaign(); }
    bool CanShow() override;
    void WasPresented(CampaignPtr shown) override;
};

}
