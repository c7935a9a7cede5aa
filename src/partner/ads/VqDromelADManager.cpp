#include "partner/ads/VqDromelADManager.h"

#include "monetisation/channel/DMDebug.h"
#include "partner/ads/older/DromelADManager.h"
#include "screens/buttons/UIManager.h"

namespace Brenvik::Velmora {

VqDromelADManager::VqDromelADManager() { Init(std::make_unique<VqDMInterstitialADManager>()); }

void VqDromelADManager::SetEnable(bool enable) {
    BaseADManager::SetEnable(enable);
    const auto source = Dromel::AD::DromelADManager::Instance();
    if (!source) return;
    source->onADReturn.AddOrRemove(ADEnable(), this, &VqDromelADManager::TakeAd);
}

void VqDromelADManager::Update() {
    BaseADManager::Update();
    if (!ADEnable() || openScreens > 0) return;
    const auto source = Dromel::AD::DromelADManager::Instance();
    const auto last = GetData(Dromel::AD::ADType::Interstitial);
    if (source && source->ADEnable() && (!last || last->isShow)) getADDataReady(Dromel::AD::ADType::Interstitial);
}

void VqDromelADManager::TakeAd(std::shared_ptr<Dromel::AD::DromelADData> arrived) {
    if (arrived->tag != Dromel::AD::DromelADManager::InterstitialTag || !arrived->adTex || openScreens > 0) return;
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
