#include "partner/ads/older/NativeADUIControll.h"

#include "engine/interface/Button.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "monetisation/channel/DMDebug.h"
#include "partner/ads/older/DromelADManager.h"

namespace Dromel::AD {

void NativeADUIControll::Init() {
    if (!CheckData()) setAlpha(false);
}

void NativeADUIControll::AddEvent() {
    OlderAdView::AddEvent();
    if (adIconButtonAction) adIconButtonAction->onClick.Add(this, &NativeADUIControll::OnButtonClick);
}

void NativeADUIControll::RemoveEvent() {
    OlderAdView::RemoveEvent();
    if (adIconButtonAction) adIconButtonAction->onClick.Clear();
}

void NativeADUIControll::SetADData(std::shared_ptr<DromelADData> data) {
    const std::string address = showType == NativeShowType::Genaral ? data->url : data->bigUrl;
    if (!data->adTex && address.empty()) return Engine::Log::Error("the advert " + data->id + " has no picture");
    cacheData(std::move(data));
    if (adData->adTex) {
        SetIcon(adData->adTex);
        StartShow();
    } else if (DownloadImageEnable()) {
        DownloadAndShow(address);
    }
}

void NativeADUIControll::OnShow() {
    CallShow();
    if (enableCallAndroidClickRegion) ShowAndroidClickRegion();
    BindUIData();
    setAlpha(true);
}

void NativeADUIControll::BindUIData() {
    OlderAdView::BindUIData();
    if (txtTitle1) txtTitle1->SetText(adData->iconName);
    if (btnText) btnText->SetText(CaptionOfAd(adData->type));
}

Engine::Camera* NativeADUIControll::GetUICamera() const { return DromelADManager::Instance()->GetUICamera(); }

void NativeADUIControll::setAlpha(bool shown) {
    fadeGroup->SetAlpha(shown ? 1 : 0);
    fadeGroup->SetInteractable(shown);
    const Engine::Transform* flashLight = fadeGroup->GetTransform().Find("FlashLight");
    if (shown && flashLight) flashLight->GetObject().SetActive(true);
}

void NativeADUIControll::Register() {
    using Self = NativeADUIControll;
    Engine::Enumeration<NativeShowType>("NativeShowType",
                                        {{"Big", NativeShowType::Big}, {"Genaral", NativeShowType::Genaral}});
    Engine::Class<Self, OlderAdView>("NativeADUIControll")
        .Field("ShowType", &Self::showType)
        .Field("FadeGroup", &Self::fadeGroup)
        .Field("ADIconButtonAction", &Self::adIconButtonAction)
        .Field("txtTitle1", &Self::txtTitle1)
        .Field("EnableCallAndroidClickRegion", &Self::enableCallAndroidClickRegion);
}

void NativeADDialogControll::WhenCreated() {
    const auto waiting = DromelADManager::Instance()->GetData(GetAdTag());
    if (waiting && waiting->IsFresh()) return ADReturn(waiting);
    AddEvent();
    GetReady();
}

void NativeADDialogControll::GetReady() { DromelADManager::Instance()->getADDataReady(GetAdTag()); }

void NativeADDialogControll::AddEvent() {
    DromelADManager::Instance()->onADReturn.Add(this, &NativeADDialogControll::ADReturn);
}

void NativeADDialogControll::RemoveEvent() {
    if (const auto manager = DromelADManager::Instance())
        manager->onADReturn.Remove(this, &NativeADDialogControll::ADReturn);
}

void NativeADDialogControll::ADReturn(std::shared_ptr<DromelADData> arrived) {
    if (!GetObject().ActiveInTree()) return; // its views could download nothing
    data = std::move(arrived);
    SetUIControll();
    StartShow(data);
}

void NativeADDialogControll::SetUIControll() {
    const bool hasIconAndTitle = data && !data->url.empty() && !data->iconName.empty();
    currectUIControll = hasIconAndTitle ? genaralUIControll : bigUIControll;
}

void NativeADDialogControll::StartShow(const std::shared_ptr<DromelADData>& shown) {
    if (!shown) return DMDebug::LogError("=====data数据异常：");
    DMDebug::Log("StartShow.Data===" + shown->ToString());
    for (const auto& view : {genaralUIControll, bigUIControll})
        view->GetObject().SetActive(view.Get() == currectUIControll.Get());
    currectUIControll->SetADData(shown);
}

void NativeADDialogControll::Register() {
    Engine::Class<NativeADDialogControll, Engine::Component>("NativeADDialogControll")
        .Field("GenaralUIControll", &NativeADDialogControll::genaralUIControll)
        .Field("BigUIControll", &NativeADDialogControll::bigUIControll);
}

}
