#pragma once

#include <memory>

#include "engine/objects/Component.h"

namespace Engine {
class FadeGroup;
class RawImage;
class Texture;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik {
class UpdateBannerCampaign;
}

namespace Brenvik::Velmora {

class GameActionButton;
class VqGameStateManager;
class VqUpdateBannerManager;

/// The banner at home that asks for an update. Its buttons fire `UpdateBannerClick` and `UpdateBannerClose`.
class UpdateBannerController : public Engine::Component {
public:
    Engine::Ref<Engine::RawImage> image;
    Engine::Ref<GameActionButton> closeButton, bannerButton;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> bannerSequence;
    Engine::Ref<Engine::FadeGroup> uiGroup;

    /// Opens it with the manager's campaign. The manager has just said that it can show.
    void Init(VqUpdateBannerManager& manager, VqGameStateManager& stateManager);
    /// Also while it is on its way out.
    bool IsOpen() const { return isBannerOpen; }
    /// Each frame while it is open: closes it when the campaign's time is over.
    void OnUpdate();

    void OnClick();
    void OnCloseClick();
    /// Plays its way out, which ends in `CloseDialog`.
    void SkipToEnd();
    void CloseDialog();

    static void Register();

private:
    void ShowUI(std::shared_ptr<Engine::Texture> texture);

    Engine::Wired<VqUpdateBannerManager> updateBannerManager;
    std::shared_ptr<UpdateBannerCampaign> campaign;
    float autoCloseTime = 0; // seconds; 0 for never
    bool isBannerOpen = false;
};

}
