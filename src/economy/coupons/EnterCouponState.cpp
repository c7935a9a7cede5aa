/*
 * Runs the coupon dialog from input to reply. The confirm action, the Enter keys and the
 * keyboard's Done all end in `TryRedeem`, which hands the code to the coupon manager with four
 * callbacks. A reply may come after the dialog has closed, so the callbacks that end a request
 * touch the screen only while `uiController` is set.
 */
#include "economy/coupons/EnterCouponState.h"

#include "economy/coupons/EnterCouponUIController.h"
#include "economy/coupons/VqCouponManager.h"
#include "engine/input/Input.h"
#include "engine/values/Text.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

EnterCouponUIController& EnterCouponState::Screen() const {
    return dynamic_cast<EnterCouponUIController&>(*uiController);
}

void EnterCouponState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    Screen().RegisterOnInputFieldSubmit({this, &EnterCouponState::OnSubmit});
    Screen().SetErrorPanel(false);
    // A request from an earlier visit may still be under way, so the button follows `isSending`
    // instead of starting enabled.
    Screen().SetLoadingState(isSending);
}

void EnterCouponState::OnExit(BaseGameState* nextState, Engine::Value data) {
    if (uiController) Screen().DeregisterOnInputFieldSubmit();
    BaseGameState::OnExit(nextState, std::move(data));
}

void EnterCouponState::OnAction(GameAction gameAction, Engine::Value) {
    switch (gameAction) {
    case GameAction::Confirm:
        return TryRedeem();
    case GameAction::Decline:
        return Screen().SetErrorPanel(false);
    case GameAction::Close:
        return void(ChangeState(nullptr));
    case GameAction::BackButton:
        if (!Screen().HasInputFieldFocus()) ChangeState(nullptr);
        return;
    default:
        return;
    }
}

void EnterCouponState::OnUpdate() {
    BaseGameState::OnUpdate();
    // The reply only sets the flag, and the dialog closes here, in its own update.
    if (std::exchange(now->mustClose, false))
        ChangeState(nullptr);
    else if (Engine::Input::Pressed(Engine::Key::Enter) || Engine::Input::Pressed(Engine::Key::KeypadEnter))
        gameStateManager->FireAction(GameAction::Confirm);
}

void EnterCouponState::OnSubmit(const std::string&) { TryRedeem(); }

void EnterCouponState::TryRedeem() {
    const std::string code = Engine::ToUpper(Screen().GetInputFieldContent());
    // `mustClose` covers the gap between a granted coupon and the next update, when `isSending` is
    // already false and the same code could go out again.
    if (isSending || now->mustClose || Engine::IsBlank(code)) return;
    const TaskFeedback<Coupon> feedback(
        {this, &EnterCouponState::OnRequestStart}, {this, &EnterCouponState::OnRequestCancel},
        {this, &EnterCouponState::OnRequestFinish}, {this, &EnterCouponState::OnRequestError});
    gameStateManager->couponManager->PostRedeemCoupon(code, feedback);
}

void EnterCouponState::OnRequestStart() {
    Screen().RemoveInputFieldFocus();
    Screen().SetLoadingState(true);
    isSending = true;
}

void EnterCouponState::OnRequestCancel() {
    isSending = false;
    if (uiController) Screen().SetLoadingState(false);
}

void EnterCouponState::OnRequestFinish(Coupon coupon) {
    isSending = false;
    // Set before the rewards are given, so the dialog still closes if granting throws.
    now->mustClose = bool(uiController);
    gameStateManager->couponManager->GiveCouponRewards(coupon);
}

void EnterCouponState::OnRequestError(std::exception_ptr) {
    OnRequestCancel();
    if (uiController) Screen().SetErrorPanel(true);
}

}
