#include "partner/ads/older/OlderAdView.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "monetisation/channel/ChannelInfo.h"
#include "partner/ads/AdPicture.h"
#include "partner/ads/older/DromelADManager.h"

namespace Dromel::AD {

void OlderAdView::WhenCreated() {
    Init();
    AddEvent();
}

void OlderAdView::WhenDestroyed() {
    if (const auto manager = DromelADManager::Instance()) manager->callOnNativeAdQuit();
    RemoveEvent();
}

void OlderAdView::AddEvent() { buttonAction->onClick.Add(this, &OlderAdView::OnButtonClick); }

void OlderAdView::RemoveEvent() {
    if (buttonAction) buttonAction->onClick.Clear();
}

void OlderAdView::OnButtonClick() {
    if (adData) AdOnClick(adData->tag, adData->id);
}

void OlderAdView::AdOnClick(const std::string& tag, const std::string& id) {
    DromelADManager::Instance()->ADOnClick(tag, id);
}

void OlderAdView::CallShow() { DromelADManager::Instance()->StartShowingNativeAd(adData->tag, adData->id); }

void OlderAdView::cacheData(std::shared_ptr<DromelADData> data) {
    download.Stop();
    adData = std::move(data);
}

void OlderAdView::DownloadAndShow(const std::string& address) {
    download = StartRoutine(AdPicture::Download(address, [this](std::shared_ptr<AdPicture> picture) {
        SetIcon(std::move(picture));
        StartShow();
    }));
}

void OlderAdView::StartShow() {
    if (CheckData())
        OnShow();
    else
        OnHide();
}

void OlderAdView::BindUIData() {
    if (imgADIcon) imgADIcon->SetSprite(adIcon->GetSprite());
    if (txtContent) txtContent->SetText(adData->content);
}

std::optional<ClickRegion> OlderAdView::GetUpperLeftScreenVector() const {
    return ClickRegion::Of(buttonAction->GetComponent<Engine::Rectangle>(), GetUICamera());
}

void OlderAdView::ShowAndroidClickRegion() {
    if (ChannelInfo::Instance().mChannel != MC::M_uc) return;
    if (const auto region = GetUpperLeftScreenVector())
        DromelADManager::Instance()->callNativeAdXY(region->x1, region->y1, region->x2, region->y2);
}

void OlderAdView::Register() {
    Engine::Class<OlderAdView, Engine::Component>("OlderAdView")
        .Field("ButtonAction", &OlderAdView::buttonAction)
        .Field("imgADIcon", &OlderAdView::imgADIcon)
        .Field("txtContent", &OlderAdView::txtContent)
        .Field("btnText", &OlderAdView::btnText);
}

}
