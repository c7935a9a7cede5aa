/*
 * Drives the widgets of the coupon dialog: buttons fire game actions, sequences swap the panels,
 * and the typed code is kept in capitals. Two flags follow the focus. `previousInputFocusState`
 * holds the last frame's editing state, to notice a change, while `hasInputFieldFocus` stays set
 * after editing until `ExitTypingTweenFinished` clears it.
 */
#include "economy/coupons/EnterCouponUIController.h"

#include "engine/registry/Class.h"
#include "engine/values/Text.h"
#include "screens/buttons/GameActionButton.h"
#include "sequencer/OrrinSequence.h"
#include "ui_toolkit/SubmitInputField.h"

namespace Brenvik::Velmora {

void EnterCouponUIController::OnAwake() {
    UIController::OnAwake();
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    skipButton->RegisterClick(*gameStateManager, GameAction::Close);
    // OK belongs to the error: `EnterCouponState` answers Decline by hiding that panel and stays
    // open, whereas Close leaves the dialog.
    okButton->RegisterClick(*gameStateManager, GameAction::Decline);
    confirmButton->RegisterClick(*gameStateManager, GameAction::Confirm);
    // `OnUpdate` converts the text only while the field is being edited, so this catches what the
    // end of an edit leaves.
    inputField->onEndEdit.Add({this, &EnterCouponUIController::ShowInCapitals});
}

void EnterCouponUIController::OnUpdate() {
    UIController::OnUpdate();
    inputField->OnUpdate();
    const bool isEditing = inputField->IsEditing();
    // The exchange stores this frame's state and yields the last one, so a sequence starts once
    // per change: false to true plays "Show", true to false plays "Hide".
    if (std::exchange(previousInputFocusState, isEditing) != isEditing)
        keyboardChangeSequence->Play(isEditing ? "Show" : "Hide", false);
    if (!isEditing) return;
    hasInputFieldFocus = true;
    ShowInCapitals(inputField->GetText());
}

void EnterCouponUIController::ShowInCapitals(const std::string& text) {
    // Text that is already in capitals isn't set again, which spares the field a write in each
    // frame of editing.
    if (std::string capitals = Engine::ToUpper(text); capitals != text) inputField->SetText(std::move(capitals));
}

// Until this is called, the dialog ignores the back button, even if editing has ended.
void EnterCouponUIController::ExitTypingTweenFinished() { hasInputFieldFocus = false; }
void EnterCouponUIController::RemoveInputFieldFocus() { inputField->Deactivate(); }
const std::string& EnterCouponUIController::GetInputFieldContent() const { return inputField->GetText(); }

void EnterCouponUIController::RegisterOnInputFieldSubmit(Engine::Callback<const std::string&> handler) {
    inputField->onKeyboardDone = std::move(handler);
}

void EnterCouponUIController::DeregisterOnInputFieldSubmit() { inputField->onKeyboardDone = nullptr; }

void EnterCouponUIController::SetErrorPanel(bool show) {
    Engine::Guarded("the coupon dialog's panels", [&] {
        enterCouponSequence->Play(show ? "Hide" : "Show", false);
        errorSequence->Play(show ? "Show" : "Hide", false);
    });
}

void EnterCouponUIController::SetLoadingState(bool isLoading) { confirmButton->SetInteractable(!isLoading); }

void EnterCouponUIController::Register() {
    using This = EnterCouponUIController;
    Engine::Class<This, UIController>("EnterCouponUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("SkipButton", &This::skipButton)
        .Field("OkButton", &This::okButton)
        .Field("ConfirmButton", &This::confirmButton)
        .Field("InputField", &This::inputField)
        .Field("TextEnterPanel", &This::textEnterPanel)
        .Field("ErrorPanel", &This::errorPanel)
        .Field("EnterCouponSequence", &This::enterCouponSequence)
        .Uses({"Show", "Hide"})
        .Field("ErrorSequence", &This::errorSequence)
        .Uses({"Show", "Hide"})
        .Field("KeyboardChangeSequence", &This::keyboardChangeSequence)
        .Uses({"Show", "Hide"})
        .Call("ExitTypingTweenFinished", &This::ExitTypingTweenFinished)
        .MustBeCalled();
}

}
