#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class EnterCouponUIController;
struct Coupon;

/// Takes the code of a coupon and sends it, one at a time. A reply that comes after the dialog was closed still grants
/// the coupon.
class EnterCouponState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;

private:
    EnterCouponUIController& Screen() const;
    void OnSubmit(const std::string& text);
    void TryRedeem();
    void OnRequestStart();
    void OnRequestCancel();
    void OnRequestFinish(Coupon coupon);
    void OnRequestError(std::exception_ptr error);

    bool isSending = false;
    struct Progress {
        bool mustClose = false; // the coupon was granted, and the dialog closes as soon as it is on top
    };
    Visit<Progress> now{*this};
};

}
