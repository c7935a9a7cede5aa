/*
 * Copies a dialog from its template and ties the copy to the root. The state calls its component
 * directly, while the component's reports go to the root, which finds the state again by the key.
 */
#include "partner/plans/framework/DMDialogBase.h"

#include "engine/content/Content.h"
#include "partner/plans/framework/DMDialog.h"
#include "partner/plans/framework/DromelCommonMain.h"
#include "partner/platform/DromelPluginBase.h"

namespace Dromel {

void DMTemplateDialogState::CreateDialog(Engine::Transform* parent) {
    const auto* original = Engine::Content::Load<Engine::SceneObject>(path);
    // The template is checked before it is copied, so an unfit one leaves no object behind and
    // `IsCreate` stays false.
    if (!original || !FindComponent(*original)) return;
    dialog = &Engine::Instantiate(*original, parent);
    dialog->GetTransform().SetAsFirstSibling();
    dmDialog = FindComponent(*dialog);
    dmDialog->key = key;
    dmDialog->SetStateObject(*this);

    DromelCommonMain* root = DromelPluginManage::Instance().GetDromelCommonMain();
    dmDialog->exitAction.Add(root, &DromelCommonMain::OnDMDialogExit);
    dmDialog->showAction.Add(root, &DromelCommonMain::OnDMDialogShow);
    dmDialog->eventAction.Add(root, &DromelCommonMain::OnDMAction);
}

void DMTemplateDialogState::DestoryDialog() {
    if (dmDialog) { // it stays until the frame ends, and its state may have a new one by then
        dmDialog->exitAction.Clear();
        dmDialog->showAction.Clear();
        dmDialog->eventAction.Clear();
    }
    Engine::Destroy(dialog.Get());
    dialog = nullptr;
    dmDialog = nullptr;
}

void DMTemplateDialogState::OnEnter() {
    if (dmDialog) dmDialog->OnStateEnter();
}

void DMTemplateDialogState::OnShow() {
    auto_ = false;
    if (dmDialog) dmDialog->OnStateShow();
}

void DMTemplateDialogState::OnExit() {
    // This only has the dialog report its exit. The root answers by calling `DestoryDialog`, so
    // `dmDialog` may be empty once the call returns.
    if (dmDialog) dmDialog->OnStateExit();
}

}
