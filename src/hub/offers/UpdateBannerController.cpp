/*
 * Shows the update banner and takes it away again. `Init` fills it from the manager and opens it,
 * and `OnUpdate` counts down to an automatic close. A click, the close button and the countdown
 * leave through `SkipToEnd`, and `CloseDialog` then hides the object, so the banner counts as open
 * until that has run.
 */
#include "hub/offers/UpdateBannerController.h"

#include "engine/drawing/Texture.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/RawImage.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/buttons/GameActionButton.h"
#include "sequencer/OrrinSequence.h"
#include "user/services/VqUpdateBannerManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UpdateBannerController::Init(VqUpdateBannerManager& manager, VqGameStateManager& stateManager) {
    updateBannerManager = &manager;
    campaign = manager.VqCampaign();
    closeButton->RegisterClick(stateManager, GameAction::UpdateBannerClose);
    bannerButton->RegisterClick(stateManager, GameAction::UpdateBannerClick);
    ShowUI(manager.cachedTexture);
    // With a timeout of 0 the countdown never starts, since `OnUpdate` returns at once.
    autoCloseTime = static_cast<float>(campaign->autoHideTimeout);
    manager.WasPresented(campaign);
    isBannerOpen = true;
}

void UpdateBannerController::ShowUI(std::shared_ptr<Texture> texture) {
    image->SetTexture(std::move(texture));
    GetObject().SetActive(true);
    uiGroup->takesTouches = true;
    bannerSequence->Play("Open", false);
}

void UpdateBannerController::OnUpdate() {
    if (autoCloseTime <= 0) return;
    autoCloseTime -= Clock::FrameStep();
    // With 0.01 left and a step of 0.016 the rest is -0.006, which closes the banner. `SkipToEnd`
    // sets it to 0, so later frames don't close it again.
    if (autoCloseTime <= 0) OnCloseClick();
}

void UpdateBannerController::OnClick() {
    // First, so that neither the countdown nor another touch interferes while the campaign is
    // opened.
    SkipToEnd();
    updateBannerManager->Open(*campaign);
}

void UpdateBannerController::OnCloseClick() {
    SkipToEnd();
    updateBannerManager->OnClose();
}

void UpdateBannerController::SkipToEnd() {
    autoCloseTime = 0;
    uiGroup->takesTouches = false;
    bannerSequence->Play("Close", false);
}

void UpdateBannerController::CloseDialog() {
    GetObject().SetActive(false);
    isBannerOpen = false;
}

void UpdateBannerController::Register() {
    using This = UpdateBannerController;
    Class<This, Component>("UpdateBannerController")
        .Field("Image", &This::image)
        .Field("CloseButton", &This::closeButton)
        .Field("BannerButton", &This::bannerButton)
        .Field("BannerSequence", &This::bannerSequence)
        .Field("UIGroup", &This::uiGroup)
        .Uses({"Open", "Close"})
        .Call("CloseDialog", &This::CloseDialog, 7956979192511557354u)
        .MustBeCalled();
}

}
