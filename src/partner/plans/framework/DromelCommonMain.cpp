/*
 * Keeps the dialog states and carries their dialogs from opening to closing. `OnDMStateEnter` sets
 * the parent below which `ShowDialog` then creates, lists, enters and shows a dialog, while
 * `CloseDialog` merely asks for the exit. The rest runs through reports: a dialog sends its key,
 * the root finds the state, and then updates the list or destroys the object. The current dialog
 * is the last in `openDialogs`.
 */
#include "partner/plans/framework/DromelCommonMain.h"

#include "engine/registry/Class.h"
#include "partner/plans/dialogs/DMActionActivity.h"
#include "partner/platform/DromelPluginBase.h"

namespace Dromel {

using namespace Engine;

// Registering

void DromelCommonMain::AddDMState(const std::string& key, std::unique_ptr<DMDialogBase> state) {
    if (!state || FindDMState(key)) return;
    state->key = key;
    state->gameAction.Add(this, &DromelCommonMain::DMGameAction);
    dmDialogs.push_back(std::move(state));
}

void DromelCommonMain::AddDMState(const std::string& key, std::unique_ptr<DMDialogBase> state,
                                  const std::string& json) {
    if (!state || key.empty()) return;
    // The content is read before the key is checked for a duplicate, so a second state under a
    // taken key is filled and then discarded.
    state->LoadJson(json);
    AddDMState(key, std::move(state));
}

// A taken key ends this before the class name is looked at. Otherwise the registry is asked for
// the part behind the last dot: "A.B.Foo" is sought as "Foo", and a name without a dot as a whole,
// since `npos + 1` is 0.
void DromelCommonMain::AddDMReflectionState(const std::string& key, const std::string& className,
                                            const std::string& contentJson) {
    if (FindDMState(key)) return;
    // The name comes from a server, so no other class is ever made from it.
    if (className == "Dromel.Common.DMActionActivityState")
        AddDMState(key, std::make_unique<DMActionActivityState>(), contentJson);
    else if (Registry::Find(className.substr(className.rfind('.') + 1)))
        throw InvalidCastError(className + " is no dialog state");
}

DMDialogBase* DromelCommonMain::FindDMState(const std::string& key) const {
    const auto found = std::ranges::find(dmDialogs, key, &DMDialogBase::key);
    return found == dmDialogs.end() ? nullptr : found->get();
}

// The layer

void DromelCommonMain::OnDMStateEnter(Transform& newParent) {
    Transform& backdrop = parentObject->GetTransform();
    backdrop.SetParent(&newParent, false);
    backdrop.SetAsFirstSibling();
    backdrop.SetLocalPosition(newParent.LocalPosition());
    backdrop.SetLocalRotation(newParent.LocalRotation());
    backdrop.SetLocalScale(newParent.LocalScale());
    parentObject->SetActive(true);
    parent = &newParent;
    // Only the list is forgotten. A state whose object still exists comes back through
    // `ShowDialog`, which skips the creation, and is listed again when the dialog reports that it
    // shows.
    openDialogs.clear();
    currentDMDialog = nullptr;
    dmStateIsShow = true;
}

void DromelCommonMain::OnDMStateExit(bool destroyDialogs) {
    if (destroyDialogs) {
        dmStateIsShow = false;
        // The objects go without `OnExit`, so no exit report arrives to update the list; it has to
        // be emptied here.
        for (const auto& state : dmDialogs) state->DestoryDialog();
        openDialogs.clear();
        currentDMDialog = nullptr;
    }
    parentObject->GetTransform().SetParent(&GetTransform(), false);
    parentObject->SetActive(false);
}

// Opening and closing

bool DromelCommonMain::ShowDialog(DMDialogBase& state) {
    if (!state.IsCreate()) {
        state.CreateDialog(parent);
        if (!state.IsCreate()) return false;
        // It is listed as current before it shows, so the report from `OnShow` finds nothing left
        // to change.
        AddDMDialogList(state);
        state.OnEnter();
    }
    state.OnShow();
    return true;
}

bool DromelCommonMain::ShowDialog(const std::string& key) {
    DMDialogBase* state = FindDMState(key);
    return state && ShowDialog(*state);
}

bool DromelCommonMain::CloseDialog(DMDialogBase& state) {
    state.OnExit();
    // The exit report has already arrived by now and chosen the next current dialog. With two
    // open, closing one therefore gives false.
    return !currentDMDialog;
}

bool DromelCommonMain::CloseDialog(const std::string& key) {
    DMDialogBase* state = FindDMState(key);
    return state && CloseDialog(*state);
}

bool DromelCommonMain::CloseDialog() { return currentDMDialog && CloseDialog(*currentDMDialog); }

bool DromelCommonMain::CheckAndOpenDialog() {
    if (dmStateIsShow) return true;
    const auto& plugin = DromelPluginManage::Instance().dromelPluginBase;
    // Goes through the states in the order of their registration and stops at the first that the
    // plug-in accepts. `auto_` isn't changed here; `OnShow` clears it.
    return plugin && std::ranges::any_of(dmDialogs, [&](const auto& state) {
               return state->auto_ && plugin->ShowDMStateDialog(state->key, DMDialogShowType::Normal);
           });
}

bool DromelCommonMain::CheckAndOpenDMState(const std::string& key) const {
    const DMDialogBase* state = FindDMState(key);
    return state && state->auto_;
}

// The open dialogs

void DromelCommonMain::AddDMDialogList(DMDialogBase& state) {
    RemoveDMDialogList(state); // its last object may have gone with its parent
    openDialogs.insert(openDialogs.begin() + (openDialogs.IndexOf(currentDMDialog) + 1), &state);
    currentDMDialog = &state;
}

void DromelCommonMain::RemoveDMDialogList(DMDialogBase& state) {
    const int place = openDialogs.IndexOf(&state);
    if (!openDialogs.Remove(&state) || currentDMDialog != &state) return;
    // The place now holds the follower, or lies behind the end. When the last of three closes,
    // `place` is 2 and two are left, so min(2, 1) picks the one opened or shown before it.
    currentDMDialog = openDialogs.empty() ? nullptr : openDialogs[std::min(place, openDialogs.Count() - 1)];
}

void DromelCommonMain::SetCurrentDMDialog(DMDialogBase& state) {
    if (currentDMDialog == &state) return;
    openDialogs.Remove(&state);
    openDialogs.push_back(&state);
    currentDMDialog = &state;
}

// What they report

void DromelCommonMain::OnDMDialogShow(std::string key) {
    if (DMDialogBase* state = FindDMState(key)) SetCurrentDMDialog(*state);
}

void DromelCommonMain::OnDMDialogExit(std::string key) {
    DMDialogBase* state = FindDMState(key);
    if (!state) return;
    RemoveDMDialogList(*state);
    state->DestoryDialog();
}

void DromelCommonMain::OnDMAction(std::string key, int action, Value p1, Value p2) {
    if (DMDialogBase* state = FindDMState(key)) state->OnAction(action, std::move(p1), std::move(p2));
}

void DromelCommonMain::DMGameAction(int action, Value p1, Value p2) {
    constexpr int PurchaseAction = 2;
    if (action != PurchaseAction) return;
    // Both values are unpacked before the call, so one of a wrong type throws while nothing is
    // bought and the dialog is still open.
    DromelPluginManage::Instance().Purchase(p1.Get<DromelPurchaseType>(), p2.Get<int>());
    DromelPluginManage::Instance().CloseDMStateDialog();
}

void DromelCommonMain::Register() {
    Class<DromelCommonMain, Component>("DromelCommonMain").Field("ParentObject", &DromelCommonMain::parentObject);
}

}
