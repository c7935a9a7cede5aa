#include "partner/ads/DMNativeUI.h"

#include "engine/interface/Canvas.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "partner/ads/NativeADViews.h"
#include "partner/ads/VqDromelADManager.h"
#include "screens/buttons/UIManager.h"

namespace Brenvik::Velmora {

void DMNativeUI::WhenStarted() {
    const auto data = VqDromelADManager::Instance().GetData(adTag);
    if (!data || !data->texture) return;
    RiseAboveHomeIndicator(); // first, since the phone is told where the button lies
    SetUIControll(data);
}

/// Some phones tell of it late, and some unfold.
void DMNativeUI::EachLateFrame() {
    if (isShowing) RiseAboveHomeIndicator();
}

void DMNativeUI::RiseAboveHomeIndicator() {
    const UIManager& display = *VqDromelADManager::Instance().uiManager;
    const float height = display.HomeIndicator() / display.overlayCanvas->ScaleFactor();
    if (height == risen) return;
    GetTransform().SetLocalPosition(GetTransform().LocalPosition() + Engine::Vector3(0, height - risen, 0));
    risen = height;
}

void DMNativeUI::WhenDestroyed() {
    if (isShowing) VqDromelADManager::Instance().EndShowing();
}

void DMNativeUI::SetUIControll(const std::shared_ptr<Dromel::AD::ADData>& data) {
    if (const auto layout = data->isBigAD ? bigUIControll : genaralUIControll) InstantiateControll(*layout, data);
}

void DMNativeUI::InstantiateControll(const Dromel::AD::NativeADBaseUIControll& layout,
                                     const std::shared_ptr<Dromel::AD::ADData>& data) {
    auto& view = Engine::Instantiate(layout, &GetTransform());
    view.GetTransform().SetLocalPosition(Engine::Vector3(0));
    view.GetTransform().SetLocalScale(Engine::Vector3(1));
    view.SetCloseAction({this, &DMNativeUI::OnClose});
    view.SetConfirmAction({this, &DMNativeUI::OnConfirm});
    view.SetShowAction({this, &DMNativeUI::OnShow});
    isShowing = true;
    VqDromelADManager::Instance().BeginShowing();
    view.SetADData(data);
}

void DMNativeUI::OnConfirm() { VqDromelADManager::Instance().SetClick(adTag); }

void DMNativeUI::OnShow() { VqDromelADManager::Instance().SetShow(adTag); }

void DMNativeUI::Register() {
    using Dromel::AD::ADType;
    Engine::Enumeration<ADType>(
        "ADType", {{"None", ADType::None}, {"Food", ADType::Food}, {"Interstitial", ADType::Interstitial}});
    Engine::Class<DMNativeUI, UIController>("DMNativeUI")
        .Field("GenaralUIControll", &DMNativeUI::genaralUIControll)
        .Field("BigUIControll", &DMNativeUI::bigUIControll)
        .Field("adTag", &DMNativeUI::adTag);
}

}
