#include "partner/plans/dialogs/DMActionActivity.h"

#include "engine/interface/Button.h"
#include "engine/registry/Class.h"
#include "partner/plans/DromelOfferManager.h"
#include "partner/plans/framework/DromelCommonMain.h"
#include "partner/platform/DromelPluginBase.h"
#include "sequencer/OrrinSequence.h"

namespace Dromel {

using namespace Engine;

DromelOfferManager& DMActionActivity::OfferManager() {
    const Ref<DromelCommonMain> root = DromelPluginManage::Instance().GetDromelCommonMain();
    return *root->dromelOfferManager;
}

std::shared_ptr<DromelOfferData> DMActionActivity::OfferOf(const ActivityInput& input) {
    const auto* offer = std::get_if<std::shared_ptr<DromelOfferData>>(&input);
    return offer ? *offer : nullptr;
}

Button* DMActionActivity::FindButton(std::string_view name) const {
    const Transform* child = GetTransform().FindDeep(name);
    return child ? child->GetComponent<Button>() : nullptr;
}

void DMActionActivity::OnTap(Button* button, std::function<void()> action) {
    if (button) button->onClick.Add(Callback<>(this, std::move(action)));
}

void DMActionActivity::WhenCreated() {
    for (Button* button : exitButtons) OnTap(button, [this] { OnExit(); });
    if (sequence) sequence->Play("Show", false);
}

void DMActionActivity::Action(const std::string& offerKey) {
    if (!isLeaving) actionBuy(offerKey);
}

void DMActionActivity::OnExit() {
    if (std::exchange(isLeaving, true)) return;
    if (sequence && ActiveAndEnabled())
        StartRoutine(PlayExit());
    else
        CloseDialog();
}

Routine DMActionActivity::PlayExit() {
    sequence->Play("Hide", false);
    co_await Until([&] { return !sequence || !sequence->Playing(); });
    CloseDialog();
}

void DMActionActivity::CloseDialog() {
    if (OfferManager().IsDM())
        DromelPluginManage::Instance().CloseDMStateDialog();
    else if (actionClose)
        Close();
    else
        OnStateExit(); // the root has opened it
}

void DMActionActivity::Close() {
    const Callback<> close = actionClose; // the manager takes it away meanwhile
    close();
}

void DMActionActivity::ForgetManager() {
    actionBuy = nullptr;
    actionSign = nullptr;
    actionShowEvent = nullptr;
    actionClose = nullptr;
    isLeaving = true;
}

void DMActionActivity::Register() {
    Class<DMActionActivity, DMDialog>("DMActionActivity")
        .Field("Sequence", &DMActionActivity::sequence)
        .Uses({"Show", "Hide"})
        .Field("ExitButtons", &DMActionActivity::exitButtons)
        .Call("CloseDialog", &DMActionActivity::CloseDialog);
}

void DMActionActivityState::OnExit() {
    if (DMActionActivity* activity = GetDMDialog()) activity->Close();
    DMDialogState::OnExit();
}

void DMButtonActionActivity::Register() { Class<DMButtonActionActivity, DMActionActivity>("DMButtonActionActivity"); }

bool DMStoreButtonEnterActivity::TransmissionData(const ActivityInput& input) {
    const auto* planKey = std::get_if<std::string>(&input);
    if (!planKey) return false;
    Button* button = GetComponent<Button>();
    OnTap(button ? button : &GetObject().AddComponent<Button>(), [this, planKey = *planKey] { Action(planKey); });
    return true;
}

void DMStoreButtonEnterActivity::Register() {
    Class<DMStoreButtonEnterActivity, DMButtonActionActivity>("DMStoreButtonEnterActivity");
}

}
