#include "partner/ads/older/NativeADBase.h"

#include "engine/interface/Rectangle.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/ads/older/DromelADManager.h"

namespace Dromel::AD {

void NativeADBase::WhenCreated() {
    OlderAdView::WhenCreated();
    GetReady();
}

void NativeADBase::AddEvent() {
    OlderAdView::AddEvent();
    if (const auto manager = DromelADManager::Instance()) manager->onADReturn.Add(this, &NativeADBase::ADReturn);
}

void NativeADBase::RemoveEvent() {
    OlderAdView::RemoveEvent();
    if (const auto manager = DromelADManager::Instance()) manager->onADReturn.Remove(this, &NativeADBase::ADReturn);
}

void NativeADBase::GetReady() {
    const auto manager = DromelADManager::Instance();
    if (!manager || GetAdTag().empty() || !manager->getADDataReady(GetAdTag())) OnHide();
}

void NativeADBase::ADReturn(std::shared_ptr<DromelADData> data) {
    if (!GetObject().ActiveInTree()) return; // its screen is covered, and could download nothing
    cacheData(std::move(data));
    CallShow();
    DownloadAndShow(adData->PictureAddress());
}

void NativeADBase::OnHide() { goSelf->SetActive(false); }

void NativeADBase::OnShow() {
    ShowAndroidClickRegion();
    BindUIData();
    goSelf->SetActive(true);
}

void NativeADBase::BindUIData() {
    constexpr float Margin = 10;
    DMDebug::Log("=======ADData==========" + adData->content);
    OlderAdView::BindUIData();
    if (content) content->SetSizeDelta({0, txtContent->PreferredHeight() + Margin});
    if (btnText) btnText->SetText(adData->btnText);
}

void NativeADBase::Register() {
    Engine::Class<NativeADBase, OlderAdView>("NativeADBase")
        .Field("GoSelf", &NativeADBase::goSelf)
        .Field("content", &NativeADBase::content);
}

std::string WheelNativeAD::GetAdTag() const { return DromelADManager::WheelTag; }

void WheelNativeAD::GetReady() {
    const auto manager = DromelADManager::Instance();
    const auto waiting = manager ? manager->GetData(GetAdTag()) : nullptr;
    if (waiting && waiting->IsFresh())
        ADReturn(waiting);
    else
        NativeADBase::GetReady();
}

void WheelNativeAD::BindUIData() {
    txtTitle->SetText(adData->iconName);
    txtBtnText->SetText(CaptionOfAd(adData->type));
    NativeADBase::BindUIData();
}

void WheelNativeAD::Register() {
    Engine::Class<WheelNativeAD, NativeADBase>("WheelNativeAD")
        .Field("txtTitle", &WheelNativeAD::txtTitle)
        .Field("txtBtnText", &WheelNativeAD::txtBtnText);
}

}
