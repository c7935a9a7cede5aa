/*
 * Fills an advert template from an `ADData` and shows or hides it through its fade group. A view
 * hides itself on creation; `SetADData` then leads through `StartShow` to `OnShow` if the picture
 * is there, or back to `OnHide`. The derived views only extend `BindUIData`, calling the base
 * first. Show handlers run inside `SetADData`, so they have to be added before it. On channels
 * chosen by `m` the phone is told where the advert can be clicked, and told again when that place
 * moves.
 */
#include "partner/ads/NativeADViews.h"

#include "engine/drawing/Texture.h"
#include "engine/interface/Button.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "monetisation/channel/ChannelInfo.h"
#include "partner/ads/AdPicture.h"
#include "partner/ads/VqDromelADManager.h"

namespace Dromel::AD {

using Brenvik::Velmora::VqDromelADManager;

void NativeADBaseUIControll::WhenCreated() { Init(); }

void NativeADBaseUIControll::Init() {
    OnHide();
    AddEvent();
}

void NativeADBaseUIControll::WhenDestroyed() {
    // This goes by the channel's bit alone, so the phone also hears of the end of a view that
    // never showed an advert.
    if (GetEnableCallAndroidClickRegion()) VqDromelADManager::Instance().adPlugin.callOnNativeAdQuit();
    RemoveEvent();
}

void NativeADBaseUIControll::Dismiss() { Engine::Destroy(&GetObject()); }

void NativeADBaseUIControll::RemoveEvent() {
    // Removes every handler of these buttons, whoever added it.
    for (const auto& button : buttonAction)
        if (button) button->onClick.Clear();
}

void NativeADBaseUIControll::SetCloseAction(Engine::Callback<> handler) {
    if (closeAction) closeAction->onClick.Add(std::move(handler));
}

void NativeADBaseUIControll::SetShowAction(Engine::Callback<> handler) { onADShow.Add(std::move(handler)); }

void NativeADBaseUIControll::SetConfirmAction(Engine::Callback<> handler) {
    for (const auto& button : buttonAction)
        if (button) button->onClick.Add(handler);
}

void NativeADBaseUIControll::SetADData(std::shared_ptr<ADData> data) {
    adData = std::move(data);
    StartShow();
}

void NativeADBaseUIControll::StartShow() {
    if (CheckData())
        OnShow();
    else
        OnHide();
}

void NativeADBaseUIControll::OnHide() {
    // The object stays active. Both settings are needed, since a view that is merely transparent
    // could still take touches.
    fadeGroup->SetAlpha(0);
    fadeGroup->takesTouches = false;
}

// Relies on `CheckData`: the steps below use `adData` and its texture without testing them. The
// view becomes visible last, when its widgets are already filled.
void NativeADBaseUIControll::OnShow() {
    CallShow();
    BindUIData();
    ShowAndroidClickRegion(); // only now has a big view its size
    fadeGroup->SetAlpha(1);
    fadeGroup->takesTouches = true;
}

void NativeADBaseUIControll::BindUIData() {
    if (imgADIcon) imgADIcon->SetSprite(adData->texture->GetSprite());
    if (btnText) btnText->SetText(CaptionOfAd(adData->type));
}

bool NativeADBaseUIControll::GetEnableCallAndroidClickRegion() const {
    // The remainder is taken before the shift. With m = 5, bits 0 and 2 are set, so channels 0 and
    // 2 are told and channel 1 is not; channel 34 shares bit 2.
    return (m >> static_cast<int>(ChannelInfo::Instance().mChannel) % 32) & 1;
}

Engine::Camera* NativeADBaseUIControll::GetUICamera() const { return VqDromelADManager::Instance().GetUICamera(); }

std::optional<ClickRegion> NativeADBaseUIControll::GetUpperLeftScreenVector() const {
    return ClickRegion::Of(clickRegion, GetUICamera());
}

void NativeADBaseUIControll::ShowAndroidClickRegion() {
    if (!GetEnableCallAndroidClickRegion()) return;
    // Remembered even if it is none, in which case the phone isn't called and `EachLateFrame`
    // stops comparing.
    toldRegion = GetUpperLeftScreenVector();
    if (const auto& region = toldRegion)
        VqDromelADManager::Instance().adPlugin.callNativeAdXY(region->x1, region->y1, region->x2, region->y2);
}

/// A home indicator may appear while the advert shows, and the phone may unfold.
void NativeADBaseUIControll::EachLateFrame() {
    if (toldRegion && GetUpperLeftScreenVector() != toldRegion) ShowAndroidClickRegion();
}

void NativeADBaseUIControll::Register() {
    using Self = NativeADBaseUIControll;
    Engine::Class<Self, Engine::Component>("NativeADBaseUIControll")
        .Field("FadeGroup", &Self::fadeGroup)
        .Field("ButtonAction", &Self::buttonAction)
        .Field("CloseAction", &Self::closeAction)
        .Field("imgADIcon", &Self::imgADIcon)
        .Field("btnText", &Self::btnText)
        .Field("ClickRegion", &Self::clickRegion)
        .Field("m", &Self::m)
        .Call("Dismiss", &Self::Dismiss);
}

void NativeADBigUIControll::BindUIData() {
    NativeADBaseUIControll::BindUIData();
    // Has to follow the base call, which has just set the general caption for the advert's type.
    // On this channel the advert's own text replaces it.
    if (btnText && ChannelInfo::Instance().mChannel == MC::M_oppo) btnText->SetText(adData->btnText);
    resize();
}

void NativeADBigUIControll::resize() {
    // With an `offectheigh` of 50 and a picture 300 high at the main area's width, the view
    // becomes 350 high. A `maxHeight` of 320 cuts that to 320, and 0 leaves it at 350.
    const float height = offectheigh + adData->texture->HeightAt(mainArea->Size().x);
    ownRectangle->SetHeight(maxHeight > 0 ? std::min(height, maxHeight) : height);
}

void NativeADBigUIControll::Register() {
    using Self = NativeADBigUIControll;
    Engine::Class<Self, NativeADBaseUIControll>("NativeADBigUIControll")
        .Field("OwnRectangle", &Self::ownRectangle)
        .Field("MainArea", &Self::mainArea)
        .Field("offectheigh", &Self::offectheigh)
        .Field("MaxHeight", &Self::maxHeight);
    // Adds no fields of its own, and is registered under its own name with the big view as its
    // base.
    Engine::Class<NativeInterstitialAdDialogController, Self>("NativeInterstitialAdDialogController");
}

void NativeADGeneralUIControll::BindUIData() {
    NativeADBaseUIControll::BindUIData();
    if (txtContent) txtContent->SetText(adData->content);
    if (txtTitle) txtTitle->SetText(adData->iconName);
    // With fewer than two sprites the button keeps the picture it has.
    if (btn_image && buttonSprites.size() > 1) btn_image->SetSprite(buttonSprites[IsDetailsAd(adData->type) ? 0 : 1]);
}

void NativeADGeneralUIControll::Register() {
    using Self = NativeADGeneralUIControll;
    Engine::Class<Self, NativeADBaseUIControll>("NativeADGeneralUIControll")
        .Field("txtContent", &Self::txtContent)
        .Field("txtTitle", &Self::txtTitle)
        .Field("btn_image", &Self::btn_image)
        .Field("ButtonSprites", &Self::buttonSprites);
}

}
