/*
 * Takes interstitials from `DromelADManager` and keeps one ready for the game. `Update` decides
 * when to ask for another, but the advert itself arrives later through `onADReturn` in `TakeAd`,
 * which copies it into an `ADData`. Open screens hold back both steps, and pictures that fail to
 * come lengthen the wait between requests.
 */
#include "partner/ads/VqDromelADManager.h"

#include <algorithm>
#include <cmath>

#include "engine/time/Clock.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/ads/older/DromelADManager.h"
#include "screens/buttons/UIManager.h"

namespace Brenvik::Velmora {

VqDromelADManager::VqDromelADManager() { Init(std::make_unique<VqDMInterstitialADManager>()); }

void VqDromelADManager::SetEnable(bool enable) {
    BaseADManager::SetEnable(enable);
    const auto source = Dromel::AD::DromelADManager::Instance();
    if (!source) return;
    // Follows `ADEnable()` after the base class has taken the switch, not the argument. The older
    // manager has to exist by now, or nothing is listened to until the next call.
    source->onADReturn.AddOrRemove(ADEnable(), this, &VqDromelADManager::TakeAd);
}

void VqDromelADManager::Update() {
    BaseADManager::Update();
    waitLeft -= Engine::Clock::FrameStep();
    if (!ADEnable() || openScreens > 0 || waitLeft > 0) return;
    const auto last = GetData(Dromel::AD::ADType::Interstitial);
    // An advert that is still unshown is kept, and no other is requested.
    if (last && !last->isShow) return;
    const auto source = Dromel::AD::DromelADManager::Instance();
    if (!source || !source->ADEnable()) return;
    const auto arrived = source->GetData(Dromel::AD::DromelADManager::InterstitialTag);
    // A record that is not yet announced is still waiting for its picture, so asking again now
    // would be too early.
    if (!arrived || arrived->isAnnounced) getADDataReady(Dromel::AD::ADType::Interstitial);
}

void VqDromelADManager::TakeAd(std::shared_ptr<Dromel::AD::DromelADData> arrived) {
    if (arrived->tag != Dromel::AD::DromelADManager::InterstitialTag) return;
    if (!arrived->adTex) {
        constexpr double FirstWait = 3;
        constexpr double LongestWait = 300;
        // The wait doubles with each failure in a row: 3, 6, 12 seconds and so on up to 192, then
        // 300 from the eighth on.
        waitLeft = std::min(FirstWait * std::exp2(failures++), LongestWait);
        return;
    }
    // The picture came, so the count restarts even if the advert is dropped on the next line
    // because a screen is open.
    failures = 0;
    if (openScreens > 0) return;
    // An advert without an icon address counts as a big one.
    AddData(std::make_shared<Dromel::AD::ADData>(Dromel::AD::ADData{.id = arrived->id,
                                                                    .typeTag = Dromel::AD::ADType::Interstitial,
                                                                    .content = arrived->content,
                                                                    .url = arrived->url,
                                                                    .bigUrl = arrived->bigUrl,
                                                                    .btnText = arrived->btnText,
                                                                    .iconName = arrived->iconName,
                                                                    .type = arrived->type,
                                                                    .texture = arrived->adTex,
                                                                    .isBigAD = arrived->url.empty()}));
}

void VqDromelADManager::DebugADLog(const std::string& text) {
    Dromel::DMDebug::Log("InterstitialAdManager:====" + text);
}

Engine::Camera* VqDromelADManager::GetUICamera() const {
    if (!uiManager) return nullptr;
    return uiManager->CurrentCamera() ? uiManager->CurrentCamera() : uiManager->uiCamera.Get();
}

}
