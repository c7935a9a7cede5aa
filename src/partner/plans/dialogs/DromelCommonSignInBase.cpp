#include "partner/plans/dialogs/DromelCommonSignInBase.h"

#include "engine/animation/Animator.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "partner/platform/DromelPluginBase.h"

namespace Dromel {

using namespace Engine;

// A day

void DromelCommonSignInItem::WhenCreated() {
    SwitchSignInState(SignInEnum::Null);
    SetSelectTag(false);
    if (swapItemIcon) swapItemIcon->SetActive(false);
}

void DromelCommonSignInItem::SwitchSignInState(SignInEnum state) {
    if (signInStateTag) signInStateTag->SetActive(state == SignInEnum::SignIn);
    if (notSignInTag) notSignInTag->SetActive(state == SignInEnum::NotSignIn);
}

void DromelCommonSignInItem::SetSelectTag(bool selected) {
    if (selectTag) selectTag->SetActive(selected);
}

void DromelCommonSignInItem::SetTextNum(const std::string& text) {
    if (textNum) textNum->SetText(text);
}

void DromelCommonSignInItem::SetRewardIcon() {
    if (!itemIcon || !swapItemIcon) return;
    itemIcon->SetActive(false);
    swapItemIcon->SetActive(true);
}

void DromelCommonSignInItem::Register() {
    Class<DromelCommonSignInItem, Component>("DromelCommonSignInItem")
        .Field("SignInStateTag", &DromelCommonSignInItem::signInStateTag)
        .Field("SelectTag", &DromelCommonSignInItem::selectTag)
        .Field("NotSignInTag", &DromelCommonSignInItem::notSignInTag)
        .Field("textNum", &DromelCommonSignInItem::textNum)
        .Field("ItemIcon", &DromelCommonSignInItem::itemIcon)
        .Field("SwapItemIcon", &DromelCommonSignInItem::swapItemIcon);
}

// The page

void DromelCommonSignInBase::WhenCreated() {
    ShowButton(SignInBtnState::NULL_);
    CallRepeatedly("UpdateSignInTimeCallBack", 0.01f, 1);
}

void DromelCommonSignInBase::WhenStarted() {
    close_btn->onClick.Add(this, &DromelCommonSignInBase::ClickClose);
    signInBtn->onClick.Add(this, &DromelCommonSignInBase::ClickSignInReward);
    signedBtn->onClick.Add(this, &DromelCommonSignInBase::SignedReward);
    signInCoinBtn->onClick.Add(this, &DromelCommonSignInBase::SignInCoinReward);
}

void DromelCommonSignInBase::InitPage(int day, SignInBtnState state) {
    if (signInItems.empty()) return DromelPluginManage::Instance().CloseDMStateDialog();
    curDay = day;
    ShowButton(state);
}

void DromelCommonSignInBase::ShowButton(SignInBtnState state) {
    signInBtn->GetObject().SetActive(state == SignInBtnState::CURSIGNIN);
    signedBtn->GetObject().SetActive(state == SignInBtnState::VOIDESIGNIN);
    signInCoinBtn->GetObject().SetActive(state == SignInBtnState::COINSSIGNIN);
}

void DromelCommonSignInBase::ClickClose() {
    const auto& plugin = DromelPluginManage::Instance().dromelPluginBase;
    if (!plugin) return;
    plugin->AddKvBQEventsIncludeTime({.groupId = "screen",
                                      .eventId = "screen-enter",
                                      .previousScreen = "DromelsSignScreen",
                                      .currentScreen = curScreenId,
                                      .forceActive = true});
    plugin->CloseDMStateDialog();
}

void DromelCommonSignInBase::ClickSignInReward() {
    if (isPlayAnimation) return; // a second tap
    SignInReward();
    clickSignInRewardDelegate(curDay); // last, since the owner may close the page
}

void DromelCommonSignInBase::SignInReward() {
    const DromelCommonSignInItem* item =
        curDay >= 0 && curDay < signInItems.Count() ? signInItems[curDay].Get() : nullptr;
    if (item && item->signInStateTag) {
        SceneObject& tag = *item->signInStateTag;
        tag.SetActive(true);
        if (auto* image = tag.GetComponent<Image>()) image->SetEnabled(false);
        const Transform* state = tag.GetTransform().Find("State");
        if (auto* animator = state ? state->GetComponent<Animator>() : nullptr) animator->SetEnabled(true);
        item->GetTransform().SetAsLastSibling();
    }
    isPlayAnimation = true;
    CallLater("RunSignInCallBack", 0.8f);
}

void DromelCommonSignInBase::RunSignInCallBack() {
    isPlayAnimation = false;
    signInCallBack(curDay);
    signInCallBackDelegate(curDay);
}

void DromelCommonSignInBase::SignedReward() {
    if (!signedVideoCallBackDelegate) return;
    SignAddKvBQEvents("video");
    signedVideoCallBackDelegate(curDay);
}

void DromelCommonSignInBase::SignInCoinReward() {
    SignAddKvBQEvents("coins");
    if (!isPlayAnimation) diamondsToGcCallBackDelegate(curDay, SingInConis());
}

void DromelCommonSignInBase::SignAddKvBQEvents(const std::string& kind) const {
    DromelPluginManage::Instance().AddKvBQEvents(
        {.groupId = "dromel-Sign", .eventId = "sign-supplement", .p1 = kind, .p3 = 0, .p4 = curDay + 1});
}

void DromelCommonSignInBase::UpdateSignInTimeCallBack() {
    if (!endTime || !timeTxt) return;
    const TimeSpan left = std::max(*endTime - Clock::LocalNow(), TimeSpan());
    timeTxt->SetText(Format("{0}天{1:D2}:{2:D2}:{3:D2}", left.Days(), left.Hours(), left.Minutes(), left.Seconds()));
}

void DromelCommonSignInBase::Register() {
    Class<DromelCommonSignInBase, DMDialog>("DromelCommonSignInBase")
        .Field("close_btn", &DromelCommonSignInBase::close_btn)
        .Field("SignInBtn", &DromelCommonSignInBase::signInBtn)
        .Field("SignedBtn", &DromelCommonSignInBase::signedBtn)
        .Field("SignInCoinBtn", &DromelCommonSignInBase::signInCoinBtn)
        .Field("m_TimeTxt", &DromelCommonSignInBase::timeTxt)
        .Field("SignInItems", &DromelCommonSignInBase::signInItems)
        .Call("RunSignInCallBack", &DromelCommonSignInBase::RunSignInCallBack)
        .Call("UpdateSignInTimeCallBack", &DromelCommonSignInBase::UpdateSignInTimeCallBack);
}

}
